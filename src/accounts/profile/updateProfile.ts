import type { ProfileChanges } from '@/shared/requests/accountRequests';
import { VoxnikStore } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';

/** Goes through the queue, so it works offline. Never fails: the person is told instead. */
export const updateProfile = (changes: ProfileChanges): Promise<unknown> =>
  dispatchAndExplain(VoxnikStore().currentUser().update(changes)).catch(reportDialogFailure);
