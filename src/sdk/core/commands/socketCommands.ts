import { validateParameters } from '@/shared/validateParameters';
import type { HostContext } from '../HostContext';
import type { Commands } from '../protocol/commands';

const checkedName = (room: string) => validateParameters({ room }, { room: { type: 'string' } }).room;

export function socketCommands({ socket }: HostContext) {
  return {
    requestSocketRoom: room => socket.requestRoomByName(checkedName(room)),
    releaseSocketRoom: room => socket.releaseRoomByName(checkedName(room)),
    isSocketRoomActive: room => socket.isRoomActive(room),
    reconnect: () => socket.reconnect(),
    disconnect: () => socket.close(),
  } satisfies Partial<Commands>;
}
