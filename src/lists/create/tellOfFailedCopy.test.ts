import { expect, test } from 'vitest';
import { loadLaterTexts } from '@/localization/textTables';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { ToastService } from '@/shell/services';
import { Toasts } from '@/ui/toasts/Toasts';
import { tellOfFailedCopy } from './tellOfFailedCopy';

test.each<[string, unknown, RegExp]>([
  ['a refused copy has failed', VoxnikErrorCodes.FORBIDDEN, /^Cloning the list did not work/],
  ['without an answer it may come', new TypeError('Failed to fetch'), /^This change may still happen/],
  ['so it may after the connection was lost', VoxnikErrorCodes.NOT_AVAILABLE_OFFLINE, /^This change may still happen/],
])('%s', async (_, error, message) => {
  await loadLaterTexts();
  const toasts = new Toasts();
  ToastService.provide(() => toasts);
  tellOfFailedCopy(error, 'CLONE_LIST_DIALOG.ERROR_MESSAGES.CLONE_LIST_FAILED');
  expect(toasts.getAll().map(toast => toast.content$.getValue().message)).toEqual([expect.stringMatching(message)]);
});
