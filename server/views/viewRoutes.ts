/*
 * Answers requests about views, both those of a list and the personal ones that belong to an
 * account and to no list. The list routes look a view up among those the caller sees, so a hidden
 * one counts as not found. An edit then passes `changesAsAllowed`, `makerAfter` and `withinSight`
 * before `updateView` stores and announces it. Personal views are looked up by their owner
 * instead, and pushed to that person alone. The table `preferredViews` keeps what each member used
 * last, which the choice of a preferred view reads and then renews.
 */
import { isEqual, pick } from 'es-toolkit';
import { userViewModi, viewTypes } from '@/shared/constants/viewTypes';
import { viewChangesToStore } from '@/shared/edits/changesToStore';
import type { Edit } from '@/shared/edits/Edit';
import { homeTextPermission } from '@/shared/edits/homeTextPermission';
import type { List } from '@/shared/records/list';
import type { UserView, View } from '@/shared/records/view';
import type { ViewChanges } from '@/shared/requests/listRequests';
import type { Change, UserChange } from '../core/change';
import { userChanges } from '../core/changeTimes';
import { Refusal } from '../core/Refusal';
import { allId, flag, mergeBaseOf, nullable, oneOf, optional, record, text, uuid } from '../core/shapes';
import { stamp } from '../core/stamp';
import { withinSize } from '../core/withinSize';
import { openRoute, route } from '../http/route';
import { onRepeatedAnswer } from '../http/savedOnce';
import { lists, views } from '../lists/tables';
import { pushToUsers } from '../live/pushes';
import { mayInList, roleInList } from '../sharing/rights';
import { allSeen, isSeenBy, makerAfter, oneSeen, withinSight } from './ownOrShared';
import { createView, listViews, updateView } from './viewChanges';

const personalTypes: number[] = Object.values(userViewModi);
const listTypes: number[] = Object.values(viewTypes).filter(type => !personalTypes.includes(type));

const viewShape = { name: optional(text(255)), settings: optional(record), isPublic: optional(flag) };
const mergeBase = mergeBaseOf('settings');

const seenViews = (c: Change & { list: List }) => allSeen<View>(c, listViews(c));
const seenView = (c: Change & { list: List }, viewAllId: string | number) => oneSeen<View>(c, listViews(c), viewAllId);

/**
 * The values go in by position, so they have to keep the order of the table's columns.
 */
function remember(c: Change, userId: number, view: View) {
  c.db.run('INSERT OR REPLACE INTO preferredViews VALUES (?, ?, ?)', [userId, view.listId, view.id]);
}

const withoutList = ({ listId: _, ...view }: UserView & { listId: number | null }): UserView => view;

/** Every account has one of each type from its start. */
const personalView = (c: UserChange, type: number) =>
  withoutList(views(c).first({ userId: c.user.id, listId: null, type })!);

/** The text of a wiki's home page stays as it is for those who may not write it, also if they leave it out. */
function changesAsAllowed(
  c: UserChange & { list: List },
  view: View,
  edit: Edit<ViewChanges, 'settings'>,
): ViewChanges {
  const changes = viewChangesToStore(view, edit);
  const permission = homeTextPermission(view);
  if (!changes.settings || mayInList(c, c.user.id, c.list, permission)) return changes;
  const held = view.settings.mainTextData ?? null;
  // If the caller sent a text, the merged result is compared and not the sent one: an outdated
  // text that the caller did not change merges into the held one and passes. Null and a missing
  // text count as equal.
  const written = 'mainTextData' in edit.settings! ? (changes.settings.mainTextData ?? null) : held;
  if (!isEqual(written, held)) throw new Refusal('MISSING_PERMISSIONS');
  // `pick` adds no key when the view holds no text, and restores the text when the caller left it
  // out.
  return { ...changes, settings: { ...changes.settings, ...pick(view.settings, ['mainTextData']) } };
}

/**
 * The handlers under `openRoute` have to allow for a missing `c.user`; those under `route` rely on
 * it.
 */
export const viewRoutes = [
  openRoute('GET users/me/lists/:listAllId/views', seenViews),

  openRoute('GET users/me/lists/:listAllId/views/preferred', c => {
    const { viewType, similarViewAllId, autoCreatePreferredViewType } = c.query({
      viewType: nullable(oneOf([...listTypes, 'any'])),
      similarViewAllId: nullable(allId),
      autoCreatePreferredViewType: nullable(flag),
    });
    // Somebody with an account but no role in the list counts as a visitor, for whom nothing is
    // created or remembered.
    const member = c.user && roleInList(c, c.user.id, c.list) ? c.user : null;
    const sql = 'SELECT viewId FROM preferredViews WHERE userId = ? AND listId = ?';
    // For a visitor the user is null, and `userId = NULL` matches no row in SQL.
    const [lastUsedId] = c.db.column<number>(sql, [member?.id ?? null, c.list.id]);
    const similarId = similarViewAllId == null ? undefined : views(c).find(similarViewAllId)?.id;
    // Each weight exceeds the sum of those below it, so a matching type (8) beats similarity, last
    // use and default type together (4 + 2 + 1 = 7). Equal ranks keep the list's own order, as the
    // sort is stable.
    const rank = ({ id, type }: View) =>
      (type === viewType ? 8 : 0) +
      (id === similarId ? 4 : 0) +
      (id === lastUsedId ? 2 : 0) +
      (type === c.list.defaultViewModus ? 1 : 0);
    let [view] = seenViews(c).sort((a, b) => rank(b) - rank(a));
    if (!member) {
      if (!view) throw new Refusal('NO_PUBLIC_VIEW_FOUND');
      return view;
    }
    const wanted = typeof viewType === 'number' ? viewType : null;
    // With no type wanted, rank 0 means that the best view is neither similar, nor last used, nor
    // of the default type, and one of that type is made. A wanted type is made only on request,
    // unless the member sees no view at all.
    const isMissing = (best: View) =>
      wanted === null
        ? rank(best) === 0 && listTypes.includes(c.list.defaultViewModus)
        : autoCreatePreferredViewType && best.type !== wanted;
    if (!view || isMissing(view)) {
      const isPublic = mayInList(c, member.id, c.list, 'createListViews');
      view = createView({ ...c, user: member }, { type: wanted ?? c.list.defaultViewModus, isPublic });
    }
    // Nobody is kept from a list because this cannot be stored.
    if (view.id !== lastUsedId) c.afterCommit(() => remember(c, member.id, view));
    return view;
  }),

  route('PUT users/me/lists/:listAllId/views/preferred', c =>
    remember(c, c.user.id, seenView(c, c.body({ viewId: allId }).viewId)),
  ),

  route('POST users/me/lists/:listAllId/views', c => {
    const values = withinSize(c.body({ ...viewShape, uuid: optional(uuid), type: oneOf(listTypes) }));
    return withinSight(c, 'views', true, () => createView(c, values));
  }),

  route('PUT lists/:listAllId/views/:viewAllId', c => {
    const view = seenView(c, c.params.viewAllId);
    const changes = withinSize(changesAsAllowed(c, view, c.body({ ...viewShape, mergeBase })), view);
    // A changed flag makes the caller the maker, so whoever takes a view from the team still sees
    // it.
    const userId = makerAfter(c, view, changes.isPublic, 'deprecateListViews');
    const isOpened = !view.isPublic && !!changes.isPublic;
    return withinSight(c, 'views', isOpened, () => updateView(c, view, { ...changes, userId }));
  }),

  route('PUT lists/:listAllId/views/sort', c => {
    const { toSortAllId, beforeAnchorAllId } = c.body({ toSortAllId: allId, beforeAnchorAllId: nullable(allId) });
    const moved = seenView(c, toSortAllId);
    const isAnchor = ({ id, uuid, shortId }: View) => [`${id}`, uuid, shortId].includes(`${beforeAnchorAllId}`);
    // The moved view is taken out of `others`, so as its own anchor it would not be found and
    // would jump to the front.
    if (isAnchor(moved)) return seenViews(c);
    // Moving A behind C in A, B, C leaves B, C; C is at 1, so A goes in at 2. Places are then
    // numbered from 0, and only views whose number changes are stored and pushed.
    const others = seenViews(c).filter(view => view.id !== moved.id);
    // If somebody has deleted the anchor meanwhile, the moved view comes first.
    return others
      .toSpliced(others.findIndex(isAnchor) + 1, 0, moved)
      .map((view, sortOrder) => (view.sortOrder === sortOrder ? view : updateView(c, view, { sortOrder })));
  }),

  route('DELETE lists/:listAllId/views/:viewAllId', c =>
    updateView(c, seenView(c, c.params.viewAllId), { deprecated_at: stamp(c) }),
  ),

  route('GET users/me/views', c => views(c).all({ userId: c.user.id, listId: null }, 'sortOrder').map(withoutList)),
  route('GET users/me/views/preferred', c => personalView(c, c.query({ viewType: oneOf(personalTypes) }).viewType)),
  route('GET users/me/calendar/preferred', c => personalView(c, userViewModi.USER_CALENDAR)),
  route('GET users/me/views/tags/preferred', c => personalView(c, userViewModi.USER_TAGS)),
  route('GET users/me/views/user-assignments/preferred', c => personalView(c, userViewModi.USER_ASSIGNMENTS)),

  route('PUT users/me/views/:viewAllId/', c => {
    const held = views(c).get(c.params.viewAllId, { userId: c.user.id, listId: null });
    const edit = c.body({ name: viewShape.name, settings: viewShape.settings, mergeBase });
    const view = views(c).update(held.id, withinSize(viewChangesToStore(held, edit), held));
    userChanges.mark(c, c.user.id, 'userViews', view.updated_at);
    pushToUsers(c, [c.user.id], { modelName: 'user-views', action: 'update', data: withoutList(view) });
    return withoutList(view);
  }),

  onRepeatedAnswer((c, { uuid }) => {
    const view = views(c).find(uuid);
    // A team view passes `isSeenBy` for anybody, so for a view of a list the right to read that
    // list is checked as well.
    if (!view || !isSeenBy(view, c.user.id)) return undefined;
    if (view.listId === null) return withoutList(view);
    return mayInList(c, c.user.id, lists(c).get(view.listId), 'getListViews') ? view : undefined;
  }),
];
