import { expect, onTestFinished, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { ToastService, VoxnikConfirmService } from '@/shell/services';
import { mountWithDialogs } from '../dialogs/testing/mountWithDialogs';
import { Toasts, type ToastOptions } from './Toasts';

const button = (name: string) => page.getByRole('button', { name });

test('the stack keeps its order, one toast for each key, and those that refuse to go', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const toasts = new Toasts();
  const shown = () => toasts.getAll().map(toast => toast.content$.getValue().message);

  const keyed = toasts.create({ message: 'keyed', uniqueKey: 'a', timeout: 2000 });
  expect(toasts.create({ message: 'twin', uniqueKey: 'a', timeout: 1 })).toBe(keyed);
  toasts.create({ message: 'stubborn', timeout: 10, onClose: () => false });
  toasts.create({ message: 'top', renderOnTop: true });
  vi.advanceTimersByTime(1999);
  expect(shown()).toEqual(['top', 'keyed', 'stubborn']);

  vi.advanceTimersByTime(1);
  toasts.create({ message: 'again', uniqueKey: 'a' });
  expect(shown()).toEqual(['top', 'stubborn', 'again']);
});

test('a spinner goes with its work, and hands a failure on', async () => {
  const toasts = new Toasts();
  const outcome = toasts.createSpinner(Promise.reject(new Error('no')));
  expect(toasts.getAll()).toHaveLength(1);
  await expect(outcome).rejects.toThrow('no');
  expect(toasts.getAll()).toEqual([]);
});

test.each<[string, ToastOptions, string, boolean]>([
  ['the text', {}, 'Saved', true],
  ['the okay button', { showOkayButton: true }, 'Okay', true],
  ['a button of its own', { showCustomButton: true, customButtonText: 'Undo' }, 'Undo', true],
  ['a button that prevents it', { showOkayButton: true, onOkayButtonClicked: e => e.preventDefault() }, 'Okay', false],
  ['a toast that takes no click', { showCustomButton: true, customButtonText: 'Undo', onClick: false }, 'Undo', false],
])('whether a click dismisses: %s', async (_, options, name, isDismissed) => {
  await mountWithDialogs(null);
  const onClose = vi.fn();
  const toast = ToastService().create({ message: 'Saved', onClose, ...options });
  await button(name).click();
  expect([toast.isDismissed, onClose.mock.calls.length]).toEqual([isDismissed, Number(isDismissed)]);
});

test('a toast follows its changes, and its menu works above an open question', async () => {
  await mountWithDialogs(null);
  void VoxnikConfirmService().confirm({ title: 'Sure?' });
  const snooze = vi.fn();
  const customDropdown = { title: 'Snooze', iconClass: 'vx vx-time', options: [{ text: 'Later', onClick: snooze }] };
  const toast = ToastService().create({ message: 'One', customDropdown });
  toast.update({ message: '<b>Two</b>' });
  await expect.element(page.getByText('<b>Two</b>')).toBeVisible();

  await button('Snooze').click();
  await expect.element(page.getByRole('menuitem')).toHaveFocus();
  await userEvent.keyboard('{Enter}');
  expect(snooze).toHaveBeenCalledOnce();
  expect(toast.isDismissed).toBe(false);
  await expect.element(page.getByRole('alertdialog')).toBeVisible();
});

test.each([
  ['phone', 844 / 3],
  ['desktop', 800 - 52],
] as const)(
  'on a %s the stack leaves room, shows the newest toast whole and scrolls to the oldest',
  async (kind, most) => {
    await mountWithDialogs(null, kind);
    const longText = 'A toast is as high as what it says. '.repeat(20);
    for (let index = 1; index <= 9; index++) ToastService().create({ title: `No. ${index}`, message: longText });
    const newest = page.getByText('No. 9');
    const stack = (await newest.findElement()).closest('.voxnik-ui-toasts-container')!.getBoundingClientRect();
    expect(stack.height).toBeLessThanOrEqual(Math.ceil(most));

    const isWhole = (title: string) => {
      const toast = page.getByText(title).element().closest('.voxnik-ui-toast')!.getBoundingClientRect();
      return toast.top >= stack.top && toast.bottom <= stack.bottom;
    };
    await expect.poll(() => isWhole('No. 9')).toBe(true);
    await userEvent.wheel(newest, { delta: { y: -5000 } });
    await expect.poll(() => isWhole('No. 1')).toBe(true);
  },
);
