import { calendarDay } from '@/shared/dates/dayOf';
import { listen } from '../dom/listen';
import { ObservableValue } from '../ObservableValue';
import type { Scope } from '../Scope';

const TICK = 10_000;

const time$ = new ObservableValue(Date.now());
const day$ = new ObservableValue(calendarDay(Date.now(), true)!);

/** The time, at most ten seconds old: for texts and marks that age while they are shown. */
export const now$ = time$.readOnly();

/** The device's day as "YYYY-MM-DD". It changes at midnight, or when the device wakes on another day. */
export const today$ = day$.readOnly();

/** Runs the app's one clock. */
export function startClock(scope: Scope): void {
  let timer: ReturnType<typeof setTimeout>;
  function tick() {
    const now = Date.now();
    clearTimeout(timer);
    // Ticks fall on multiples of the interval, so that one comes at each full minute, when alarms and midnight are due.
    timer = setTimeout(tick, TICK - (now % TICK));
    time$.setValue(now);
    day$.setValue(calendarDay(now, true)!);
  }
  tick();
  scope.add(() => clearTimeout(timer));
  // Timers stand still while the device sleeps or the app is paused.
  scope.add(listen(document, 'visibilitychange', tick));
}
