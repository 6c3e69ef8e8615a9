import { debounce } from 'es-toolkit';
import { ChangeCallbackMixin } from '@/shared/ChangeCallbackMixin';
import { eventBus } from '@/shared/eventBus';
import type { MinNotification, Notification } from '@/shared/records/activity';
import type { NotificationMarks } from '@/shared/requests/activityRequests';
import type { Push } from '@/shared/requests/socketMessages';
import { globals } from '@/shell/globals';
import { loader } from '@/shell/loader';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { ApiRestClient, AuthenticationService, CollectionService, VoxnikStore } from '@/shell/services';
import { afterStart } from '@/shell/timing/afterStart';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { deliveriesOf } from './deliveriesOf';
import { arrival, isSelected, marking, newestFirst, update } from './heldNotifications';
import type { Change, Held, NotificationSelection } from './heldNotifications';

const loadAnnouncer = loader(() => import('./createAnnouncer'));

const PAGE = 15;
const FOLLOW_LIST_AFTER = 600;

const read = { isRead: true, isNew: false };
const places = ['notificationId', 'workspaceId', 'listId', 'listEntryId'] as const;
const noPlace = 'You have to specify either a specific notificationId or a workspaceId/listId/listEntryId';
const noPlaceOrType =
  'You have to specify either a specific notificationId, the activityType or a workspaceId/listId/listEntryId';

/** The server takes an empty selection for "all". */
function required(where: NotificationSelection, keys: readonly (keyof NotificationSelection)[], message: string) {
  if (keys.every(key => where?.[key] == null)) throw new Error(message);
  return where;
}

interface Filter {
  isRead?: false;
  listId?: number;
}

/**
 * The user's notifications: the pages that the list shows, and all new ones, from which every count is taken. Called in
 * markup, the getters follow them. Marking some as read or seen shows at once, and is undone if the server refuses.
 */
export function createNotifications(scope: Scope) {
  const { currentUser$ } = AuthenticationService();
  const { onChange, triggerChange } = ChangeCallbackMixin();
  const notifications$ = new ObservableValue<Notification[]>([]);
  const newNotifications$ = new ObservableValue<MinNotification[]>([]);
  const areCountsKnown$ = new ObservableValue(false);
  const status$ = new ObservableValue({
    filter: {} as Filter,
    isLoading: false,
    hasMore: false,
    failure: null as unknown,
  });

  let held: Held = { loaded: [], unseen: [] };
  const unsavedMarks = new Set<Change>();
  /** Arrivals that the user does not want in the list. They are held all the same, since the server's pages count them. */
  const unlisted = new Set<number>();
  /** For each running request, the changes since it was sent, which its answer may not contain yet. */
  const crossings = new Set<Change[]>();
  const beginFirstPage = scope.newestOnly();
  const beginNewSet = scope.newestOnly();
  let isCurrentPage = () => true;
  let saving: Promise<unknown> = Promise.resolve();
  let seenChangeTime: string | null | undefined;
  let announce: ((notification: Notification) => void) | undefined;

  const getFilter = () => status$.getValue().filter;
  const getListId = () => CollectionService().getList()?.id;

  function publish(status: Partial<ReturnType<typeof status$.getValue>> = {}) {
    const { loaded, unseen } = [...unsavedMarks].reduce((shown, mark) => mark(shown), held);
    status$.setValue({ ...status$.getValue(), ...status });
    notifications$.setValue(loaded.filter(({ id }) => !unlisted.has(id)));
    if (unseen !== newNotifications$.getValue()) newNotifications$.setValue(unseen);
    triggerChange();
  }

  function apply(change: Change) {
    held = change(held);
    for (const crossed of crossings) crossed.push(change);
    publish();
  }

  /**
   * Gives the answer and the function `hold`, which stores it and then repeats the changes made since the request was
   * sent.
   */
  async function ask<Answer>(request: Promise<Answer>) {
    const crossed: Change[] = [];
    crossings.add(crossed);
    const answer = await request.finally(() => crossings.delete(crossed));
    const hold = (part: Partial<Held>) => (held = crossed.reduce((all, change) => change(all), { ...held, ...part }));
    return { answer, hold };
  }

  const askForPage = (skip?: number) =>
    ask(ApiRestClient()('GET users/me/notifications', { query: { limit: PAGE, skip, ...getFilter() } }));

  function fail(failure: unknown) {
    seenChangeTime = undefined;
    publish({ isLoading: false, failure });
  }

  async function loadFirstPage() {
    const isNewest = (isCurrentPage = beginFirstPage());
    if (!currentUser$.getValue()) return publish({ isLoading: false });
    try {
      const unlistedBefore = [...unlisted];
      const { answer, hold } = await askForPage();
      if (!isNewest()) return;
      for (const id of unlistedBefore) unlisted.delete(id);
      hold({ loaded: answer.notifications });
      publish({ isLoading: false, hasMore: answer.thereAreMoreResults });
    } catch (error) {
      if (isNewest()) fail(error);
    }
  }

  async function loadNewSet() {
    const isNewest = beginNewSet();
    if (!currentUser$.getValue()) return;
    try {
      const { answer, hold } = await ask(ApiRestClient()('GET users/me/new-notifications-in-minimal-format'));
      if (!isNewest()) return;
      hold({ unseen: answer });
      publish();
      areCountsKnown$.setValue(true);
    } catch (error) {
      if (isNewest()) fail(error);
    }
  }

  /** Where there is nothing to show meanwhile, the list shows that it is loading. */
  async function reload(): Promise<void> {
    publish({ failure: null, isLoading: status$.getValue().isLoading || held.loaded.length === 0 });
    await Promise.all([loadNewSet(), loadFirstPage()]);
  }

  function setFilter(filter: Filter) {
    const hadFailed = !!status$.getValue().failure;
    publish({ filter, isLoading: true });
    void (hadFailed ? reload() : loadFirstPage());
  }

  function setListFilter(listId?: number | null): void {
    if ((listId ?? undefined) !== getFilter().listId) setFilter({ ...getFilter(), listId: listId ?? undefined });
  }

  /** One at a time: "read" must not overtake the "unread" before it. */
  async function mark(marks: NotificationMarks['update'], where?: NotificationSelection): Promise<void> {
    requireConnection();
    const selected = [...held.loaded, ...held.unseen].filter(each => isSelected(each, where ?? {}));
    const change = marking(new Set(selected.map(({ id }) => id)), marks);
    unsavedMarks.add(change);
    publish();
    const saved = saving.then(() => ApiRestClient()('PUT users/me/notifications', { body: { update: marks, where } }));
    saving = saved.catch(() => {});
    try {
      const changed = update(await saved.finally(() => unsavedMarks.delete(change)));
      apply(all => changed(change(all)));
    } catch (error) {
      publish();
      throw error;
    }
  }

  function receive(pushed: Notification[]) {
    const known = new Set([...held.loaded, ...held.unseen].map(({ id }) => id));
    const arrived = pushed.filter(({ id }) => !known.has(id));
    for (const each of arrived) if (!deliveriesOf(each).inList) unlisted.add(each.id);
    // A reload makes two requests, and only one of the answers may contain the new notification already.
    apply(arrival(pushed, getFilter));
    // Thousands of rows would take seconds to draw, so many that come at once are read page by page like older ones.
    if (arrived.length > PAGE) void loadFirstPage();
    for (const each of arrived) {
      const { toast, desktop } = deliveriesOf(each);
      if (!toast && !desktop) continue;
      loadAnnouncer.quietly().then(({ createAnnouncer }) => (announce ??= createAnnouncer(scope))(each), console.warn);
    }
  }

  function onPush({ action, data }: Push<'notifications'>) {
    if (data === null) return void reload();
    const userId = currentUser$.getValue()?.id;
    const own = data.filter(each => each.receiverId === userId && each.appTypes.includes(globals.appType));
    if (own.length === 0) return;
    if (action === 'create') receive(own);
    else if (action === 'update') apply(update(own));
  }

  function onChangeTime(time: string | null) {
    if (time === seenChangeTime) return;
    seenChangeTime = time;
    void reload();
  }

  const followOpenList = debounce(() => getFilter().listId && setListFilter(getListId()), FOLLOW_LIST_AFTER);
  scope.add(followOpenList.cancel);
  scope.add(CollectionService().onSelectedListChanged(followOpenList));
  scope.add(eventBus.on('socket::push::notifications', onPush));
  scope.add(eventBus.on('voxnik-notifications-updated-at', onChangeTime));
  scope.add(VoxnikStore().onConnectionChanged(({ onLine }) => void (onLine && status$.getValue().failure && reload())));
  afterStart(scope, () => scope.add(ObservableValue.when(currentUser$, () => void reload())));

  function getNewNotifications(where?: Partial<MinNotification>): MinNotification[] {
    const all = newNotifications$.getValue();
    const terms = Object.entries(where ?? {}).filter(([, value]) => value != null);
    return all.filter(each => terms.every(([key, value]) => each[key as keyof MinNotification] === value));
  }

  return {
    onChange,
    triggerChange,
    newNotifications$: newNotifications$.readOnly(),
    areCountsKnown$: areCountsKnown$.readOnly(),
    getNewNotifications,
    getNewNotificationsCount: (where?: Partial<MinNotification>) => getNewNotifications(where).length,

    getNotifications: () => notifications$.getValue(),
    getLoadingStatus: () => status$.getValue().isLoading,
    areThereMoreResults: () => status$.getValue().hasMore,
    /** Why the last load failed. What is held is then from before. */
    getFailure: () => status$.getValue().failure,
    reload,

    async loadMore(): Promise<Notification[]> {
      const isCurrent = isCurrentPage;
      // Under "Unread", a row that has been read stays on the screen, but is no longer in the server's pages.
      await saving;
      const { answer, hold } = await askForPage(held.loaded.filter(each => isSelected(each, getFilter())).length);
      if (!isCurrent()) return [];
      hold({ loaded: newestFirst(answer.notifications, held.loaded) });
      publish({ hasMore: answer.thereAreMoreResults });
      return answer.notifications;
    },

    getFilter,
    getListId,
    setListFilter,
    changeReadFilter: (isRead?: false) => setFilter({ ...getFilter(), isRead }),
    loadCurrentListUnreadNotifications: () => setFilter({ listId: getListId(), isRead: false }),

    markAsNotNew: (where: NotificationSelection) => mark({ isNew: false }, required(where, places, noPlace)),
    markAllAsNotNew: () => mark({ isNew: false }),
    markAsRead: (where: NotificationSelection) =>
      mark(read, required(where, [...places, 'activityType', 'reminderId'], noPlaceOrType)),
    markAllAsRead: () => mark(read, getFilter()),

    /** Does nothing unless one of them is in the list. */
    markAsUnread(where: NotificationSelection): Promise<void> {
      if (!where) throw new Error('filterParams is required');
      required(where, places, noPlace);
      const isLoaded = held.loaded.some(each => isSelected(each, where));
      return isLoaded ? mark({ isRead: false, isNew: true }, where) : Promise.resolve();
    },
  };
}

export type Notifications = ReturnType<typeof createNotifications>;
