import { expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { VoxnikConfirmService } from '@/shell/services';
import { closeDialogsForRouteChange, openDialogContainers$ } from '../dialogs/openDialogContainers';
import { mountWithDialogs } from '../dialogs/testing/mountWithDialogs';

const question = page.getByRole('alertdialog');
const click = (name: string) => () => page.getByRole('button', { name }).click();
const press = (keys: string) => () => userEvent.keyboard(keys);
const outcomeOf = (promise: Promise<unknown>) => promise.catch(error => `rejected: ${error.message}`);

const confirm = () => VoxnikConfirmService().confirm({ title: 'Sure?' });
const prompt = () => VoxnikConfirmService().prompt({ title: 'Name' });
const unsaved = () => VoxnikConfirmService().confirmUnsavedChanges();

test.each([
  ['Enter confirms', confirm, press('{Enter}'), true],
  ['Enter on Cancel cancels', confirm, press('{Tab}{Enter}'), 'rejected: cancelButtonClicked'],
  ['a prompt gives its text', prompt, press('Milk{Enter}'), 'Milk'],
  ['an empty prompt gives an empty text', prompt, click('OK'), ''],
  ['Esc leaves a prompt', prompt, press('Milk{Escape}'), 'rejected: escKeyPress'],
  ['changes are saved', unsaved, click('Save'), 'save'],
  ['changes are discarded', unsaved, click('Discard'), 'discard'],
  ['Esc keeps the changes', unsaved, press('{Escape}'), 'stay'],
])('%s', async (_, ask, answer, expected) => {
  await mountWithDialogs(null);
  const outcome = outcomeOf(ask());
  await expect.element(question).toBeVisible();
  await answer();
  expect(await outcome).toBe(expected);
});

test('a prompt stays open with what is wrong, until something else is typed and accepted', async () => {
  await mountWithDialogs(null);
  const findProblem = async (typed: string) => (typed === 'Milk' ? undefined : `No ${typed}`);
  const outcome = VoxnikConfirmService().prompt({ title: 'Name', findProblem });
  await expect.element(question).toBeVisible();
  await press('Mil{Enter}')();
  await expect.element(page.getByRole('alert')).toHaveTextContent('No Mil');
  await press('k')();
  await expect.element(page.getByRole('alert')).not.toBeInTheDocument();
  await press('{Enter}')();
  expect(await outcome).toBe('Milk');
});

test('a question is spoken with its text, and outlasts a click beside it and a change of route', async () => {
  await mountWithDialogs(null);
  const outcome = VoxnikConfirmService().confirmDeprecateList({ name: '<i>Work</i>' });
  await expect.element(question).toHaveAccessibleName('Archive <i>Work</i>');
  await expect.element(question).toHaveAccessibleDescription(/Do you want to archive "<i>Work/);
  await openDialogContainers$.getValue()[0]!.closeBase('cancel', 'clickOutside');
  closeDialogsForRouteChange();
  await click('Archive')();
  expect(await outcome).toBe(true);
});

test('a spinner shows only for slow work, and ends with the work or a cancel, not with Enter', async () => {
  await mountWithDialogs(null);
  const wait = (promise: Promise<string>, minTime?: number) =>
    outcomeOf(VoxnikConfirmService().cancelableSpinner({ title: 'Working', promise, minTime }));
  expect(await wait(Promise.resolve('quick'), 50)).toBe('quick');

  let fail!: (error: Error) => void;
  const slow = wait(new Promise((_, reject) => (fail = reject)), 100);
  await expect.element(question).toBeVisible();
  await userEvent.keyboard('{Enter}');
  expect(openDialogContainers$.getValue()).toHaveLength(1);
  fail(new Error('broken'));
  expect(await slow).toBe('rejected: broken');
  await expect.element(question).not.toBeInTheDocument();

  const endless = wait(new Promise(() => {}));
  await click('Cancel')();
  expect(await endless).toBe('rejected: cancelButtonClicked');
});
