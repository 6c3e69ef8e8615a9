import { expect, onTestFinished, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { Scope } from '@/shell/Scope';
import { goOnTicking, isTicking$, TICKING_PAUSE, watchTicking } from './ticking';

test('no row moves while somebody writes in a cell of one that was just ticked', async () => {
  const scope = new Scope();
  const cell = document.createElement('div');
  onTestFinished(() => (scope.destroy(), cell.remove()));
  watchTicking(scope);
  cell.role = 'gridcell';
  cell.innerHTML = '<input>';
  document.body.append(cell);
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  onTestFinished(() => void vi.useRealTimers());

  goOnTicking();
  cell.querySelector('input')!.focus();
  await userEvent.keyboard('Milk');
  await vi.advanceTimersByTimeAsync(3 * TICKING_PAUSE);
  expect(isTicking$.getValue()).toBe(true);
  cell.querySelector('input')!.blur();
  await vi.advanceTimersByTimeAsync(TICKING_PAUSE);
  expect(isTicking$.getValue()).toBe(false);
});
