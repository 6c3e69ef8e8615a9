import { activityTypes } from '@/shared/constants/activityTypes';
import { eventBus } from '@/shared/eventBus';
import type { Activity, ActivityFeed } from '@/shared/records/activity';
import { rooms } from '@/shared/requests/socketMessages';
import { appConfig } from '@/shell/appConfig';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { filterInForce, passesFilter, unstoredFilters$, type ActivityFilter } from './activityFilters';
import { isOnLaterPage, withActivity, withArchived, withoutActivity } from './feedPage';
import { belongsTo, type FeedTarget } from './FeedTarget';

export type FeedInput = FeedTarget & {
  /** Those that the tabs above the feed offer. */
  filters?: readonly ActivityFilter[];
};

type Change = (page: ActivityFeed) => ActivityFeed;

const FIRST_PAGE = 40;
const NEXT_PAGE = 20;

function sourceOf(target: FeedTarget) {
  const voxnik = VoxnikStore();
  if (target.modus === 'USER') return voxnik.currentUser();
  if (target.modus === 'WORKSPACE') return voxnik.workspace(target.workspace);
  return target.listEntry ? voxnik.entry(target.listEntry) : voxnik.list(target.list);
}

/** The local copy holds comments only. */
const isAnsweredByCopy = async ({ list }: FeedTarget, filter: ActivityFilter) =>
  filter === activityTypes.FILTER.COMMENTS &&
  appConfig.get('offlineFirst') &&
  (!list || VoxnikStore().isListAvailableOffline({ listId: list.id }));

const isIn = ({ activities }: ActivityFeed, { uuid }: Activity) => activities.some(shown => shown.uuid === uuid);

function holdRoom(scope: Scope, { list }: FeedTarget) {
  const user = AuthenticationService().currentUser$.getValue();
  if (!user) return;
  const room = list ? rooms.listActivities(list.id) : rooms.userActivities(user.id);
  const voxnik = VoxnikStore();
  voxnik.requestSocketRoom(room).catch(console.warn);
  scope.add(() => void voxnik.releaseSocketRoom(room).catch(console.warn));
}

/**
 * The newest activities of one target, live. An answer that arrives late never undoes changes made since its request.
 */
export function createFeed(scope: Scope, input: FeedInput) {
  const page$ = new ObservableValue<ActivityFeed>({ activities: [], total: 0 });
  const isLoading$ = new ObservableValue(true);
  const error$ = new ObservableValue<unknown>(null);
  const filter$ = scope.ComputedObservableValue([AuthenticationService().currentUser$, unstoredFilters$], () =>
    filterInForce(input.modus, input.filters),
  );
  const begin = scope.newestOnly();
  let limit = FIRST_PAGE;
  let sinceAsked: Change[] = [];

  async function reloadActivities() {
    const isNewest = begin();
    const filter = filter$.getValue();
    sinceAsked = [];
    isLoading$.setValue(true);
    error$.setValue(null);
    try {
      const loadFromCache = await isAnsweredByCopy(input, filter);
      const answer = await sourceOf(input).loadActivities({ skip: 0, limit, filter, loadFromCache });
      if (isNewest()) page$.setValue(sinceAsked.reduce((page, change) => change(page), answer));
    } catch (error) {
      if (isNewest()) error$.setValue(error);
    }
    if (isNewest()) isLoading$.setValue(false);
  }

  function apply(change: Change) {
    if (isLoading$.getValue()) sinceAsked.push(change);
    page$.setValue(change(page$.getValue()));
  }

  const held$ = new ObservableValue<readonly Activity[]>([]);
  const pageWithHeld$ = scope.ComputedObservableValue([page$, held$], (page, held) =>
    held.filter(activity => !isIn(page, activity)).reduce(withActivity, page),
  );

  const isShown = (activity: Activity) => isIn(page$.getValue(), activity);
  const concernsFeed = (activity: Activity) =>
    belongsTo(input, activity) && (passesFilter(filter$.getValue(), activity) || isShown(activity));

  const hear = (change: typeof withActivity) => (activities: Activity[]) => {
    const own = activities.filter(concernsFeed);
    const hearOne: typeof change = (page, activity) => (isOnLaterPage(page, activity) ? page : change(page, activity));
    if (own.length > 0) apply(page => own.reduce(hearOne, page));
  };

  scope.add(eventBus.on('voxnik-activities-added', hear(withActivity)));
  scope.add(eventBus.on('voxnik-activities-added', added => apply(page => withArchived(page, added))));
  scope.add(eventBus.on('voxnik-activities-changed', hear(withActivity)));
  scope.add(eventBus.on('voxnik-activities-removed', hear(withoutActivity)));
  scope.add(eventBus.on('voxnik-activities-outdated', () => void reloadActivities()));
  scope.add(
    filter$.stream(filter => {
      const activities = page$.getValue().activities.filter(activity => passesFilter(filter, activity));
      page$.setValue({ activities, total: activities.length });
      void reloadActivities();
    }),
  );
  holdRoom(scope, input);

  return {
    page$: pageWithHeld$,
    filter$,
    isLoading$: isLoading$.readOnly(),
    error$: error$.readOnly(),
    reloadActivities,

    loadMoreActivities() {
      limit += NEXT_PAGE;
      return reloadActivities();
    },

    /** While somebody answers or edits an activity, it is shown even if it was deleted. Gives what ends that. */
    hold(activity: Activity) {
      held$.setValue([...held$.getValue(), activity]);
      return () => held$.setValue(held$.getValue().filter(held => held !== activity));
    },

    /** The person sees what they have just written, whatever the filter. */
    showOwnComment(comment: Activity) {
      if (belongsTo(input, comment) && !isShown(comment)) apply(page => withActivity(page, comment));
    },
  };
}
