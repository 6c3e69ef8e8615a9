import { DialogClosed } from '@/ui/dialogs/DialogClosed';

/** False for a question that a change of route has swept away: the person is already going elsewhere. */
export const wasAnsweredNo = (closed: unknown) => closed instanceof DialogClosed && closed.reason !== 'stateChange';
