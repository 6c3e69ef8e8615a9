import { isError } from '@/shared/constants/errorCodes';
import type { ListChangeTimes } from '@/shared/requests/entryAnswers';
import { rooms } from '@/shared/requests/socketMessages';
import type { ListSetName } from '../../core/engine/createListSets';
import { isRefusal } from '../../core/engine/savingOnce';
import type { HostContext } from '../../core/HostContext';
import { askForReport } from '../sync/synchronizeList';
import { updateRecentlyChanged } from '../sync/updateRecentlyChanged';
import type { Joining } from './SocketService';

/** A connection that dies silently is noticed this much later at the most. */
const DELAY_OF_NOTICE = 90_000;

/** What a list's recent changes leave out. */
const wholeSets = ['views', 'filters', 'listAccesses', 'categorySortOrders', 'recurrenceRules'] satisfies (ListSetName &
  keyof ListChangeTimes)[];

/**
 * Pushes are never repeated. So whenever the host begins to hear the user's changes, however short the gap was, it
 * asks what it has missed; if that fails, again after each probe that finds the server.
 */
export function catchUpAfterGaps(host: HostContext) {
  const { socket, connection, serverData } = host;
  const { clock } = host.environment;
  /** The beginning of the oldest gap whose changes have not been fetched yet. */
  let owedSince: number | undefined;
  const owe = (since: number) => void (owedSince = Math.min(since, owedSince ?? since));

  let reader: number | null | undefined = null;
  /** Since the last opening. Then the screens have read what was on the device, or nothing. */
  let wasOffline = !connection.isOnline();
  /** False after a start or a sign-in with a connection: reading everything twice would slow both. */
  let hasReopened = false;
  const tellScreens = () => hasReopened && host.emit({ name: 'legacyEvent', args: ['voxnik-pushes-missed'] });

  const listsWithoutCopy = () =>
    serverData.lists.all().filter(({ id }) => !host.isListAvailableOffline(id) && serverData.elements(id).isKnown);

  async function catchUp(since: number) {
    owedSince = undefined;
    if (!serverData.currentUser.get() || !serverData.accessToken.get()) return;
    host.publish({ resource: 'REMINDERS', identifiers: {}, changes: { reloadNeeded: true } });
    host.emit({ name: 'legacyEvent', args: ['voxnik-activities-outdated'] });
    await Promise.all([
      host.userResources.syncAll(),
      host.synchronization.synchronizeAll(),
      ...listsWithoutCopy().map(({ id }) => catchUpByTime(id, since)),
    ]).catch((error: unknown) => isError(error, 'NO_SESSION') || owe(since));
    tellScreens();
  }

  /** For a list that has been read, but has no watermarks. The device's clock only tells how long the gap was. */
  async function catchUpByTime(listId: number, since: number) {
    try {
      const { times, serverTime = clock.now() } = await askForReport(host, listId);
      const from = serverTime - (clock.now() - since) - DELAY_OF_NOTICE;
      const changed = wholeSets.filter(
        name => serverData[name](listId).isKnown && Date.parse(times[name] ?? '') >= from,
      );
      await Promise.all([
        updateRecentlyChanged(host, { listId, fromDate: new Date(from).toISOString() }),
        ...changed.map(async name => (await host.listSet(name, listId).afresh()).stored),
      ]);
    } catch (error) {
      if (!isRefusal(error)) throw error;
    }
  }

  /** A screen reads its list before it has joined the list's room. This fetches what has changed in between. */
  function catchUpOnOpenedLists({ rooms: joined, since }: Joining) {
    for (const { id } of listsWithoutCopy())
      if (joined.includes(rooms.listEntries(id))) catchUpByTime(id, since).catch(() => owe(since));
  }

  socket.onJoined(joining => {
    const user = serverData.currentUser.get();
    if (joining.isOpening) {
      hasReopened = wasOffline || user?.id === reader;
      wasOffline = false;
      reader = user?.id;
    }
    if (!user) return void (joining.isOpening && tellScreens());
    const ownRooms = [rooms.user, rooms.userEntries, rooms.userActivities].map(roomOf => roomOf(user.id));
    if (!joining.isOpening && !joining.rooms.some(room => ownRooms.includes(room)))
      return catchUpOnOpenedLists(joining);
    owe(joining.since);
    // The socket may be back before a probe has found the server. Then a probe is sent, and catching up follows it.
    void (connection.isOnline() ? catchUp(owedSince!) : connection.checkConnection());
  });
  host.onChange(({ cause }) => {
    // The offline copy was lost or found damaged while the user stays signed in, so everything has to be fetched again.
    if (cause === 'reset' && serverData.currentUser.get()) owe(clock.now());
  });
  connection.onConnectionChanged(({ onLine }) => {
    wasOffline ||= !onLine;
    if (onLine && owedSince !== undefined) void catchUp(owedSince);
  });

  return {
    /** For changes that have not come by push. They are fetched with the next gap, or after the next probe. */
    owe,
  };
}
