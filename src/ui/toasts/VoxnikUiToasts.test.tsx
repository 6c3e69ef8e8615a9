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
