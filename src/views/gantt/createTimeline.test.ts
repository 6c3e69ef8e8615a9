/*
 * Tests createTimeline with a fixed clock and a stubbed view. The dayAt helper tells which day
 * lies a number of px from the left edge of the window, so dayAt(400) is the middle of the 800 px
 * that open sets. The tests after the first change the scale, the week, the width or the range,
 * and check that the day in the middle stays.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import type { ViewModel } from '@/collection/viewModel/ViewModel';
import type { GanttViewSettings } from '@/collection/viewModel/viewSettings';
import { signInWith } from '@/localization/testing/signInWith';
import { startOfTheWeekValues } from '@/shared/constants/formats';
import { dayNumberOf, dayOfNumber } from '@/shared/dates/daySpan';
import { Scope } from '@/shell/Scope';
import { createTimeline } from './createTimeline';
import type { TimelineUnit } from './Timeline';

function open(settings: GanttViewSettings = {}) {
  // The clock is set before createTimeline runs, because the range is laid around today: a
  // Wednesday, in the week from Monday, 15 March.
  vi.useFakeTimers({ now: new Date('2027-03-17T15:00:00Z') });
  const scope = new Scope();
  onTestFinished(() => {
    scope.destroy();
    vi.useRealTimers();
  });
  const updateSettings = signInWith({ startOfTheWeek: startOfTheWeekValues.MONDAY });
  const view = { settings, extendSettings: vi.fn(), save: vi.fn(async () => {}) };
  const timeline = createTimeline(scope, view as unknown as ViewModel<GanttViewSettings>);
  timeline.setWidth(800);
  const dayAt = (x: number) => dayOfNumber(Math.floor(timeline.timeline$.getValue().dayAt(timeline.scrollLeft() + x)));
  return { view, timeline, dayAt, updateSettings };
}

// The first unit lies ten units before today's: ten weeks from 4 January lead to 15 March. Widths
// rest on a nominal length, so a month of 31 days gets 31 * 500 / 30, about 517 px.
test.each<[unit: TimelineUnit, first: string, days: number[], widthPerDay: number]>([
  ['day', '2027-03-07', [1, 1], 500],
  ['week', '2027-01-04', [7, 7], 500 / 7],
  ['month', '2026-05-01', [31, 30], 500 / 30],
  ['quarter', '2024-07-01', [92, 92], 500 / 90],
  ['year', '2017-01-01', [365, 365], 500 / 365],
])('by %s, the timeline has twenty units around today', (unit, first, days, widthPerDay) => {
  const { timeline } = open({ unit });
  const { sections, widthPerDay: actual, width, start, end } = timeline.timeline$.getValue();
  expect(sections.slice(0, 2)).toEqual([
    { start: dayNumberOf(first), days: days[0] },
    { start: dayNumberOf(first) + days[0]!, days: days[1] },
  ]);
  expect(sections).toHaveLength(20);
  expect(actual).toBeCloseTo(widthPerDay);
  expect(width).toBeCloseTo((end - start) * widthPerDay);
});

test('the day in the middle stays there through every scale, and both are saved once', () => {
  // A zoom of 3 is lowered to 1, and an unknown unit becomes the week.
  const { view, timeline, dayAt } = open({ zoomFactor: 3, unit: 'century' as TimelineUnit });
  expect([timeline.zoom$.getValue(), timeline.unit$.getValue()]).toEqual([1, 'week']);
  timeline.zoom$.setValue(0.1);
  expect(timeline.zoom$.getValue()).toBe(0.2);
  for (const unit of ['day', 'year', 'month', 'quarter', 'week'] as const) {
    timeline.unit$.setValue(unit);
    expect(dayAt(400)).toBe('2027-03-17');
  }
  // Saving is delayed, so one change of zoom and five of the unit end in a single save.
  vi.advanceTimersByTime(500);
  expect(view.save).toHaveBeenCalledOnce();
  expect(view.extendSettings).toHaveBeenLastCalledWith({ zoomFactor: 0.2, unit: 'week' });
});

test('an open timeline follows the first day of the week', async () => {
  const { timeline, dayAt, updateSettings } = open();
  await updateSettings({ startOfTheWeek: startOfTheWeekValues.SUNDAY });
  // The range now starts a day earlier, so the scroll position must grow by one day's width to
  // keep the middle.
  expect(dayOfNumber(timeline.timeline$.getValue().start)).toBe('2027-01-03');
  expect(dayAt(400)).toBe('2027-03-17');
});

test('a docked panel makes the window narrower around the day to which somebody has scrolled', () => {
  const { timeline, dayAt } = open();
  // At 500 / 7 px a day, 500 px are seven days, which takes the middle from 17 to 24 March.
  timeline.window$.setValue({ left: timeline.scrollLeft() + 500, width: 800 });
  timeline.setWidth(400);
  expect(dayAt(200)).toBe('2027-03-24');
});

test('time goes on at both ends, and what is in sight stays where it is', () => {
  const { timeline, dayAt } = open({ unit: 'month' });
  for (const direction of [-1, 1]) {
    for (let scrolls = 0; scrolls < 40; scrolls++) {
      const { width } = timeline.timeline$.getValue();
      const left = direction < 0 ? 0 : width - 800;
      // Read before the range grows, since the same px can mean another day afterwards.
      const day = dayOfNumber(Math.floor(timeline.timeline$.getValue().dayAt(left + 400)));
      timeline.window$.setValue({ left, width: 800 });
      timeline.extendAtEdge();
      expect(dayAt(400)).toBe(day);
      expect(timeline.scrollLeft()).toBeGreaterThan(500);
    }
    const year = Number(dayAt(400).slice(0, 4));
    expect(direction < 0 ? year < 2000 : year > 2020).toBe(true);
  }
});
