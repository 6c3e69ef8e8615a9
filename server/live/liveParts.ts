import { sessionsEnded } from '../accounts/sessions';
import { onStop } from '../core/lifetime';
import { collectChangedEntries } from '../http/savedOnce';
import { outgoing } from './Outgoing';
import { checkRooms } from './pushes';

export const liveParts = [sessionsEnded.on(checkRooms), collectChangedEntries, onStop(c => outgoing(c).stop())];
