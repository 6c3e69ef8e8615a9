import { isError } from '@/shared/constants/errorCodes';
import { rooms } from '@/shared/requests/socketMessages';
import type { HostContext } from '../../core/HostContext';

/**
 * Pushes are never repeated. So whenever the host begins to hear the user's changes, however short the gap was, it
 * asks what it has missed; if that fails, again after each probe that finds the server.
 */
export function catchUpAfterGaps(host: HostContext): void {
  const { socket, connection, serverData } = host;
  let isOwed = false;

  async function catchUp() {
    isOwed = false;
    if (!serverData.currentUser.get() || !serverData.accessToken.get()) return;
    host.publish({ resource: 'REMINDERS', identifiers: {}, changes: { reloadNeeded: true } });
    await Promise.all([host.userResources.syncAll(), host.synchronization.synchronizeAll()]).catch((error: unknown) => {
      isOwed ||= !isError(error, 'NO_SESSION');
    });
  }

  socket.onJoined(joining => {
    const user = serverData.currentUser.get();
    if (!user) return;
    const ownRooms = [rooms.user, rooms.userEntries, rooms.userActivities].map(roomOf => roomOf(user.id));
    if (!joining.isOpening && !joining.rooms.some(room => ownRooms.includes(room))) return;
    isOwed = true;
    // The socket may be back before the next probe.
    void (connection.isOnline() ? catchUp() : connection.checkConnection());
  });
  connection.onConnectionChanged(({ onLine }) => {
    if (onLine && isOwed) void catchUp();
  });
}
