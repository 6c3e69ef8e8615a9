/*
 * Checks rooms when sessions end, and sends waiting pushes before the server stops.
 */
import { sessionsEnded } from '../accounts/sessions';
import { onStop } from '../core/lifetime';
import { outgoing } from './Outgoing';
import { checkRooms } from './pushes';

export const liveParts = [sessionsEnded.on(checkRooms), onStop(c => outgoing(c).stop())];
