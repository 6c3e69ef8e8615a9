import { expect, onTestFinished, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { createDialog } from './createDialog';
import { dropLatePresses } from './dropLatePresses';
import { openDialogContainers$ } from './openDialogContainers';
import { mountWithDialogs } from './testing/mountWithDialogs';

test('a press that was meant for a button does nothing once others have removed it', async () => {
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  dropLatePresses(scope);
  const hasComment$ = new ObservableValue(true);
  const edit = vi.fn();
  const Comment = () => (hasComment$.getValue() ? <button onClick={edit}>Edit</button> : null);
  await mountWithDialogs(null);
  const answer = createDialog({ title: 'Comments', body: () => <Comment /> }).open();
  await expect.element(page.getByRole('dialog')).toHaveFocus();
  await userEvent.keyboard('{Shift>}{Tab}{/Shift}');
  await expect.element(page.getByRole('button', { name: 'Edit' })).toHaveFocus();

  hasComment$.setValue(false);
  await expect.poll(() => document.activeElement).toBe(document.body);
  await userEvent.keyboard('{Enter} {Enter}');
  expect(openDialogContainers$.getValue()).toHaveLength(1);
  await userEvent.keyboard('{ArrowDown}{Enter}');
  await answer;
  expect(edit).not.toHaveBeenCalled();
});
