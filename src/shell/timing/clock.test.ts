import { expect, onTestFinished, test, vi } from 'vitest';
import { toInstant } from '@/shared/dates/zonedTime';
import { Scope } from '../Scope';
import { startClock, today$ } from './clock';

test('today changes at midnight sharp, and at once after a sleep', () => {
  vi.useFakeTimers({ now: toInstant('2027-03-27T23:59:56') });
  vi.stubGlobal('document', new EventTarget());
  const scope = new Scope();
  onTestFinished(() => {
    scope.destroy();
    vi.useRealTimers().unstubAllGlobals();
  });
  startClock(scope);
  const days: string[] = [];
  scope.add(today$.stream(day => days.push(day)));

  vi.advanceTimersByTime(4000);
  expect(days).toEqual(['2027-03-27', '2027-03-28']);
  vi.setSystemTime(toInstant('2027-03-30T08:00'));
  document.dispatchEvent(new Event('visibilitychange'));
  expect(days).toEqual(['2027-03-27', '2027-03-28', '2027-03-30']);
});
