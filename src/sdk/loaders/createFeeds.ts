/*
 * Loads the activity feeds. A feed across lists is either the server's answer or built from the
 * copy, whereas the feed of a list or an entry combines the two: the answer is merged into the
 * host, its comments are then shown as the host has them, and unsaved ones are put in front. As
 * the copy holds comments alone, it gives an empty feed for filters that leave them out. The
 * organization's feed has no copy to fall back on.
 */
import { uniqBy } from 'es-toolkit';
import { authorOf } from '@/shared/activities/authorOf';
import { activityTypes } from '@/shared/constants/activityTypes';
import { ascending } from '@/shared/entries/entryOrder';
import { getValidationForActivityLoader } from '@/shared/getValidationForActivityLoader';
import type { Activity, ActivityFeed } from '@/shared/records/activity';
import type { FeedPage } from '@/shared/requests/activityRequests';
import { validateParameters } from '@/shared/validateParameters';
import type { HostContext } from '../core/HostContext';
import type { LoadParams } from '../core/protocol/loads';
import type { ById, ByUuidInList } from '../core/protocol/resources';
import { listsOfWorkspace } from '../core/resources/workspacesWithLists';
import { asAnswer, fromEither, notFound, storeInBackground } from './fallbacks';

type Params = LoadParams<'LIST', 'loadActivities'>;
type Page = Required<FeedPage>;
type Ask = (query: Page) => Promise<ActivityFeed>;
type Test = (comment: Activity) => boolean;

export type Feeds = ReturnType<typeof createFeeds>;

const { FILTER, TYPE } = activityTypes;
/**
 * No filter at all includes the comments too.
 */
const showsComments = ({ filter }: Page) => filter === FILTER.NONE || filter === FILTER.COMMENTS;
const timeOf = (activity: Activity) => activity.origin_created_at ?? activity.created_at;
/**
 * The swapped arguments put the later time first. At equal times the higher id wins, and `|| 0`
 * makes a tie of the NaN that a missing id would give.
 */
const newestFirst = (a: Activity, b: Activity) => ascending(timeOf(b), timeOf(a)) || b.id - a.id || 0;
const everyComment: Test = () => true;

function readParams(params: Params) {
  const { loadFromCache, filter, skip, limit } = validateParameters(params ?? {}, getValidationForActivityLoader());
  return { loadFromCache, query: { filter, skip, limit } };
}

/** The server ends a page early where its activities are long. */
async function askForAll(ask: Ask, query: Page): Promise<ActivityFeed> {
  const { activities, total } = await ask(query);
  // Asked for 100 from 0 and given 60 of 250, the next request asks for 40 from 60.
  const [skip, limit] = [query.skip + activities.length, query.limit - activities.length];
  // The test for an empty page is what guarantees an end: without it, a total larger than what the
  // server hands out would repeat the same request forever.
  if (!activities.length || limit <= 0 || skip >= total) return { activities, total };
  const further = await askForAll(ask, { ...query, skip, limit });
  // An activity written between two requests shifts the later ones, so the next page may repeat
  // one; the first is kept. The total comes from the last answer.
  return { ...further, activities: uniqBy([...activities, ...further.activities], ({ uuid }) => uuid) };
}

/** The activity feeds. They come from the server; without it, from the comments, which are all that the copy holds. */
export function createFeeds(host: HostContext) {
  const { data, serverData, rest } = host;

  /** No feed of a list tells that a comment has gone along with its entry into another list, but the entry does. */
  function hasMovedAway({ listId, listEntryUUID }: Activity): boolean {
    if (!listId || !listEntryUUID) return false;
    const entry = data.entries(listId).get(listEntryUUID);
    // A trashed entry that has no comments left has lost them to another list. An unknown entry
    // tells something only if the list's copy is complete; otherwise it may just not be loaded,
    // and the comment stays.
    return entry ? Boolean(entry.deprecated_at) && !entry.comment_count : host.isListAvailableOffline(listId);
  }

  const commentsOf = (listIds: number[], belongs: Test) =>
    listIds
      .flatMap(listId => data.activities(listId).all())
      .filter(comment => !comment.deprecated_at && belongs(comment) && !hasMovedAway(comment))
      .sort(newestFirst);

  /** The copies keep the names of their time, and whether the entry lay in the trash then. */
  function asOfNow(comment: Activity): Activity {
    const user = data.currentUser.get();
    // The person's own record comes first, so a comment of theirs carries their present name.
    // `NaN` stands for a missing author and is nobody's id.
    const author = user?.id === comment.userId ? user : data.users.get(comment.userId ?? NaN);
    const entry = data.entries(comment.listId!).get(comment.listEntryUUID ?? '');
    // Spreading undefined adds nothing, so where the author or the entry is unknown, the stored
    // values stay.
    return {
      ...comment,
      ...(author && authorOf(author)),
      ...(entry && { listEntryDeprecated_at: entry.deprecated_at }),
    };
  }

  async function fromCopy(listIds: number[], page: Page, belongs = everyComment): Promise<ActivityFeed> {
    if (!showsComments(page)) return { total: 0, activities: [] };
    await host.ensureListStateIsLoaded(...listIds);
    const comments = commentsOf(listIds, belongs);
    // Paging comes after filtering and sorting, and the total counts what was there before it: 45
    // comments with `skip` 20 and `limit` 10 give the 21st to the 30th and a total of 45.
    const shown = comments.slice(page.skip, page.skip + page.limit).map(asOfNow);
    return { total: comments.length, activities: shown };
  }

  function acrossLists(lists: ById[], params: Params, ask: Ask) {
    const { loadFromCache, query } = readParams(params);
    const listIds = lists.map(list => list.id);
    const copy = () => fromCopy(listIds, query);
    return loadFromCache ? copy() : fromEither('server', { server: () => askForAll(ask, query), copy });
  }

  /** Comments that wait to be saved are shown as written, edited or deleted. */
  async function takeIn(listId: number, page: Page, belongs: Test, answer: ActivityFeed): Promise<ActivityFeed> {
    // Taken before the wait and called after it, so that an answer fetched in one session is not
    // merged into the next.
    const assertSession = host.guardSession();
    await host.ensureListStateIsLoaded(listId);
    assertSession();
    // Comes before the comments are read from `data` below, so that they are looked up with the
    // answer already merged.
    storeInBackground(host.merges.onListActivitiesArrived({ listId, listActivities: answer.activities, ...asAnswer }));
    // A comment from the server is replaced by the host's version and drops out if it is deleted
    // there. The state of its entry still comes from the answer. Other activities pass unchanged.
    const saved = answer.activities.flatMap(activity => {
      if (activity.type !== TYPE.COMMENT) return activity;
      const shown = data.activities(listId).get(activity.uuid);
      return shown && !shown.deprecated_at ? { ...shown, listEntryDeprecated_at: activity.listEntryDeprecated_at } : [];
    });
    // Known to the host but not among what the server has confirmed, so it is still waiting.
    const isUnsaved: Test = comment => !serverData.activities(listId).get(comment.uuid) && belongs(comment);
    const unsaved = showsComments(page) ? commentsOf([listId], isUnsaved) : [];
    // With a total of 50, a page of 10 of which one is deleted here, and 2 unsaved comments, this
    // gives 50 + 2 + 9 - 10 = 51. The unsaved ones count on every page but are listed only on the
    // first, so that paging does not repeat them.
    return {
      total: answer.total + unsaved.length + saved.length - answer.activities.length,
      activities: page.skip === 0 ? [...unsaved, ...saved] : saved,
    };
  }

  function inList(listId: number, params: Params, belongs: Test, ask: Ask) {
    const { loadFromCache, query } = readParams(params);
    async function copy() {
      const feed = await fromCopy([listId], query, belongs);
      // An empty feed may be shown only if something is known about the list: its copy is complete
      // or some activities are held. Otherwise "nothing there" would be a guess, and the answer is
      // not found.
      const isHeld = host.isListAvailableOffline(listId) || data.activities(listId).size > 0;
      return isHeld || !showsComments(query) ? feed : notFound();
    }
    if (loadFromCache) return copy();
    // The second handler covers a failed request only, not an error from `takeIn`. If the copy
    // cannot help either, the caller gets the error of the request, which tells more than the
    // copy's.
    return askForAll(ask, query).then(
      answer => takeIn(listId, query, belongs, answer),
      (error: unknown) => copy().catch(() => Promise.reject(error)),
    );
  }

  return {
    ofUser: (_: unknown, params: Params) =>
      acrossLists(data.lists.all(), params, query => rest('GET users/me/activities', { query })),
    ofWorkspace: ({ id }: ById, params: Params) =>
      acrossLists(listsOfWorkspace(data, id), params, query =>
        rest('GET workspaces/:workspaceAllId/activities', { params: { workspaceAllId: id }, query }),
      ),
    ofList: ({ id }: ById, params: Params) =>
      inList(id, params, everyComment, query =>
        rest('GET lists/:listAllId/activities', { params: { listAllId: id }, query }),
      ),
    ofEntry: ({ listId, uuid }: ByUuidInList, params: Params) =>
      inList(
        listId,
        params,
        comment => comment.listEntryUUID === uuid,
        query =>
          rest('GET lists/:listAllId/entries/:entryAllId/activities', {
            params: { listAllId: listId, entryAllId: uuid },
            query,
          }),
      ),
    ofOrganization: ({ id }: ById, params: Params) =>
      askForAll(
        query => rest('GET organizations/:organizationId/activities', { params: { organizationId: id }, query }),
        readParams(params).query,
      ),
  };
}
