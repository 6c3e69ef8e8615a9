/*
 * Presses checkboxes in two small grid rows under fake time and checks how long isTicking$ stays
 * true. The state behind it lives at module level and outlasts a single test, so setup adds fresh
 * rows and listeners, and cleanup lets the pending time run out.
 */
import { afterAll, beforeAll, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { Scope } from '@/shell/Scope';
import { isTicking$, TICKING_PAUSE, watchTicking } from './ticking';

const cell = (content: string) => `<div role="gridcell">${content}</div>`;
const row = (uuid: string) => `
  <div role="row" list-entry-uuid="${uuid}">
    ${cell('<button class="voxnik-entry-cell-content__checkbox"></button>')}${cell('<input>')}
  </div>`;

const inRow = <Found extends HTMLElement>(uuid: string, selector: string) =>
  document.querySelector<Found>(`[list-entry-uuid=${uuid}] ${selector}`)!;
const point = (type: string, target: Element, pointerType: string) =>
  target.dispatchEvent(new PointerEvent(type, { pointerType, bubbles: true }));
const tick = (uuid: string, pointerType = 'mouse') => point('pointerdown', inRow(uuid, 'button'), pointerType);

// The clock is faked along with the timers, because timeLeft compares performance.now() with the
// last tick and the last mouse move.
beforeAll(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] }));
afterAll(() => void vi.useRealTimers());
beforeEach(() => {
  const scope = new Scope();
  const table = document.createElement('div');
  watchTicking(scope);
  table.innerHTML = row('milk') + row('tea');
  document.body.append(table);
  onTestFinished(() => {
    // Lets the pending timeout end the ticking, and makes the last mouse move too old to hold the
    // rows in the next test.
    vi.advanceTimersByTime(10 * TICKING_PAUSE);
    scope.destroy();
    table.remove();
  });
});

test.each([
  ['milk', true],
  ['tea', false],
])('after a tick of "milk", writing in "%s" keeps all rows in their places: %s', (written, isHeld) => {
  tick('milk');
  const input = inRow(written, 'input');
  input.focus();
  input.dispatchEvent(new KeyboardEvent('keydown', { key: 'a', bubbles: true }));
  expect(isTicking$.getValue()).toBe(true);
  // With "milk" the timeout is renewed at 1000, 2000 and 3000 ms, so after the blur the one due at
  // 4000 ms ends it.
  vi.advanceTimersByTime(3 * TICKING_PAUSE);
  expect(isTicking$.getValue()).toBe(isHeld);
  input.blur();
  vi.advanceTimersByTime(TICKING_PAUSE);
  expect(isTicking$.getValue()).toBe(false);
});

/** After a tick, moves from one time to the other, and returns when the rows were free to move. */
function endAfterMoving(pointerType: string, from: number, to: number) {
  tick('milk', pointerType);
  for (let time = 0; ; time += 50) {
    if (!isTicking$.getValue()) return time;
    if (time >= from && time <= to) point('pointermove', document.body, pointerType);
    vi.advanceTimersByTime(50);
  }
}

// In the second case the timeout at 1000 ms finds a move at 950 and waits until 1250, then 1500,
// 1750 and, after the last move at 1600, 1900.
test.each([
  ['mouse', 0, 500, 1000],
  ['mouse', 900, 1600, 1900],
  ['mouse', 900, 9000, 3000],
  ['touch', 900, 9000, 1000],
])('with a %s that moves from %i to %i ms after a tick, rows stay for %i ms', (pointerType, from, to, end) => {
  expect(endAfterMoving(pointerType, from, to)).toBe(end);
});
