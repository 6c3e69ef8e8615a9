import { expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { scriptedFacade } from '@/sdk/core/facade/testing/scriptedFacade';
import type { ActionFailedError, ActionFailedEvent } from '@/sdk/core/protocol/events';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { refusalInWords } from '@/shared/constants/refusalInWords';
import { ToastService, VoxnikStore } from '@/shell/services';
import { mountWithDialogs } from '@/ui/dialogs/testing/mountWithDialogs';
import { askAboutFailedActions } from './askAboutFailedActions';
import { reportHostFailures } from './reportHostFailures';

const question = page.getByRole('alertdialog');

const failed = (error: ActionFailedError = {}) =>
  ({
    name: 'actionFailed',
    error: { message: 'Not saved.', ...error },
    actionIsAvailableOffline: false,
  }) as ActionFailedEvent;

async function start() {
  const sent: string[] = [];
  const commands = { retryAction: () => void sent.push('retry'), dropAction: () => void sent.push('drop') };
  const facade = await scriptedFacade({ commands });
  VoxnikStore.provide(() => facade.voxnik);
  const { scope } = await mountWithDialogs(null);
  askAboutFailedActions(scope);
  reportHostFailures(scope);
  return { ...facade, sent };
}

const { FORBIDDEN, UNKNOWN_ERROR } = VoxnikErrorCodes;
const serverSideErrorMessage = 'Too long.';

test.each<[boolean, ActionFailedError, string]>([
  [true, { translateId: 'TABLE_VIEW.ERRORS.UNKNOWN_ERROR' }, 'This change could not be saved.'],
  [
    true,
    {
      translateId: 'LIST_ENTRIES.ERRORS.RESTORING_ONE_ENTRY_FAILED',
      translateValues: { entryName: 'LIST_ENTRIES.DEFAULT_ENTRY_NAME_SINGULAR', displayString: 'Hotel' },
    },
    'Hotel\nTask could not be restored. Please try again.',
  ],
  [true, { code: UNKNOWN_ERROR.code, serverSideErrorMessage }, 'Not saved.'],
  [
    true,
    { code: FORBIDDEN.code, serverSideErrorMessage },
    "Not saved.\nIt seems like you don't have permission to perform this action.",
  ],
  [
    true,
    {
      code: FORBIDDEN.code,
      serverSideErrorMessage,
      serverSideError: refusalInWords('FORBIDDEN', 'REFUSALS.ORGANIZATION_FORBIDS'),
    },
    'Not saved.\nYour organization does not allow this.',
  ],
  [
    true,
    {
      translateId: 'TABLE_VIEW.ERRORS.UNKNOWN_ERROR',
      serverSideError: refusalInWords('BAD_REQUEST', 'REFUSALS.TOO_MANY_TAGS', { count: 1000 }),
    },
    'This change could not be saved.\nYou can have at most 1000 tags.',
  ],
  [
    true,
    { code: 'X', serverSideErrorMessage },
    'Not saved.\nThe following error was returned from the server:\nToo long.',
  ],
  [
    false,
    { serverSideErrorMessage },
    'This feature is not available offline. Please connect to the internet and try again.',
  ],
])('online: %s, the words for %o', async (onLine, error, text) => {
  const { emit } = await start();
  await emit({ name: 'onlineStatusChanged', onLine, status: onLine ? 200 : -1 }, failed(error));
  await expect.poll(() => question.element().querySelector('p')?.textContent).toBe(text);
});

test('one dialog lists the changes that a person has no right to, under the lists they were made in', async () => {
  const { emit } = await start();
  const forbidden = (translateValues: ActionFailedError['translateValues'], list: Partial<ActionFailedEvent>) => ({
    ...failed({ translateValues, code: FORBIDDEN.code, serverSideErrorMessage }),
    ...list,
  });
  const [trip, home] = [{ listName: 'Trip' }, { listName: 'Home', isListLost: true }];
  const alike = [forbidden({ displayString: 'Roof' }, home), forbidden({ file: 'map.pdf' }, trip)];
  await emit({ ...forbidden({ displayString: 'Hotel', value: 'Hostel' }, trip), alike });
  await expect
    .poll(() => question.element().querySelector('p')?.textContent)
    .toBe(
      `It seems like you don't have permission to perform this action.
"Home" was archived or is no longer shared with you.

These changes in "Trip" were not saved:
Hotel: Hostel
Not saved.

These changes in "Home" were not saved:
Roof`,
    );
});

test('each question is put once and answered once, unless another window answers it', async () => {
  const { emit, sent, roundTrip } = await start();
  for (const answer of ['Retry', 'Cancel']) {
    await emit(failed(), failed(), failed());
    await page.getByRole('button', { name: answer }).click();
    await expect.element(question).not.toBeInTheDocument();
  }
  for (const name of ['actionDropped', 'actionRetrySucceeded'] as const) {
    await emit(failed());
    await expect.element(question).toBeVisible();
    await emit({ name });
    await expect.element(question).not.toBeInTheDocument();
  }
  await roundTrip();
  expect(sent).toEqual(['retry', 'drop']);
});

test('whoever gives up a change with an unknown outcome hears that it may still happen', async () => {
  const { emit, sent } = await start();
  const lost = { ...failed(), isOutcomeUnknown: true };
  await emit({ name: 'onlineStatusChanged', onLine: false, status: -1 }, lost);
  await expect.element(question).toHaveTextContent('It is not known yet whether this change was made.');
  await userEvent.keyboard('{Escape}');
  await page.getByRole('button', { name: 'Cancel' }).click();
  const messages = () =>
    ToastService()
      .getAll()
      .map(toast => toast.content$.getValue().message);
  await expect.poll(messages).toEqual(['This change may still happen.']);
  expect(sent).toEqual(['drop']);
});

test('no stray key drops a change from the queue', async () => {
  const { emit, sent, roundTrip } = await start();
  await emit({ ...failed(), actionIsAvailableOffline: true });
  await expect.element(question).toBeVisible();
  await userEvent.keyboard('{Escape}a b{Enter}');
  await expect.element(question).not.toBeInTheDocument();
  await roundTrip();
  expect(sent).toEqual(['retry']);
});

test('a full disk is told once, and each failure of the socket', async () => {
  const { emit } = await start();
  const quota = { name: 'workerError', error: { type: 'QUOTA_EXCEEDED' } } as const;
  const socket = { name: 'workerError', error: { type: 'SOCKET_ERROR', name: 'Closed', message: '' } } as const;
  await emit(quota, quota, socket, socket);
  expect(
    ToastService()
      .getAll()
      .map(toast => toast.content$.getValue().title),
  ).toEqual([undefined, 'Closed', 'Closed']);
});
