import { beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { ViewModel } from '@/collection/viewModel/ViewModel';
import { signInWith } from '@/localization/testing/signInWith';
import { loadLaterTexts } from '@/localization/textTables';
import { openAccount } from '@/sdk/actions/testing/openAccount';
import { userViewModi } from '@/shared/constants/viewTypes';
import { DAY } from '@/shared/dates/zonedTime';
import { isVirtualOccurrence } from '@/shared/entries/isVirtualOccurrence';
import type { FilterTree, UserView } from '@/shared/records/view';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { today$ } from '@/shell/timing/clock';
import { dayKeyOf, dayOfKey, firstDayOfWeek, instantAt, weekOf } from './calendarDays';
import type { CalendarMode } from './calendarModes';
import type { CalendarSource } from './CalendarSource';
import { weekdayOf } from './calendarTitles';
import { createCalendar } from './createCalendar';

beforeAll(() => loadLaterTexts());

const today = dayOfKey(today$.getValue());

async function openCalendar() {
  const account = await openAccount();
  const { voxnik, work, data } = account;
  VoxnikStore.provide(() => voxnik);
  const updateSettings = signInWith(account.ada.user.settings);
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  const { listId } = work;
  const dateElement = work.field('dueDate');
  const listElements = data.elements(listId).all();
  const sourceWith = (filter: FilterTree | null): CalendarSource[] => [
    { list: data.lists.get(listId)!, listElements, dateElement, filter },
  ];
  const sources$ = new ObservableValue(sourceWith(null));
  const onFailure = vi.fn();
  const start = (mode: CalendarMode = 'month') =>
    createCalendar(scope, {
      sources$,
      mode$: new ObservableValue(mode),
      view: new ViewModel({ uuid: 'v', type: userViewModi.USER_CALENDAR, name: '', settings: {} } as UserView),
      day: {} as never,
      onFailure,
    });
  const on = (days: number) => ({
    [`${dateElement.uuid}_date`]: new Date(instantAt(today + days * DAY)).toISOString(),
    [`${dateElement.uuid}_hasTime`]: false,
  });
  return { ...account, updateSettings, start, sources$, sourceWith, on, onFailure, dateElement };
}

type Calendar = ReturnType<typeof createCalendar>;

/** Each entry with the days from today to its first, and the counts of today and tomorrow. */
const shows = (calendar: Calendar, text: string) =>
  expect
    .poll(() => {
      const { spans, counts } = calendar.content$.getValue() ?? { spans: new Map(), counts: new Map() };
      const shown = [...spans.values()].map(
        ({ entry, first }) =>
          `${entry.displayString}${isVirtualOccurrence(entry) ? '?' : ''} ${Math.round((first - today) / DAY)}`,
      );
      const countOn = (day: number) => counts.get(dayKeyOf(today + day * DAY))?.total ?? 0;
      return `${shown.sort().join(', ')}: ${countOn(0)} ${countOn(1)}`;
    })
    .toBe(text);

test('changes show at once, also those that no answer can know of, and the counts follow when they are saved', async () => {
  const { start, work, on, voxnik, goOffline, goOnline } = await openCalendar();
  const milk = await work.add('Milk', on(0));
  await work.add('Someday');
  const calendar = start();
  await shows(calendar, 'Milk 0: 1 0');

  await goOffline();
  await calendar.move(calendar.content$.getValue()!.spans.get(milk.uuid)!, { days: 1 });
  await work.add('Bread', on(1));
  await shows(calendar, 'Bread 1, Milk 1: 1 0');
  await goOnline();
  await shows(calendar, 'Bread 1, Milk 1: 0 2');

  await voxnik.dispatch(voxnik.entry(milk).deprecate());
  await shows(calendar, 'Bread 1: 0 1');
});

test('a repetition shows what is to come, once, also after it has been asked for again', async () => {
  const { start, work, on, voxnik, context, dateElement } = await openCalendar();
  const calendar = start();
  const { uuid } = await work.add('Plants', on(0));
  await context.flush();
  const plants = context.data.entries(work.listId).get(uuid)!;
  const rule = {
    type: 'auto',
    frequency: 'DAILY',
    interval: 1,
    count: 3,
    dateTimeStart: new Date(instantAt(today)).toISOString(),
    timezone: 'Europe/Berlin',
  } as const;
  await voxnik.dispatch(
    voxnik.recurrenceRules(plants).create({ entryId: plants.id!, elementId: dateElement.id, rule }),
  );
  await shows(calendar, 'Plants 0, Plants? 1, Plants? 2: 1 0');
  await voxnik.dispatch(voxnik.entry(plants).update(work.titled('Water the plants')));
  await shows(calendar, 'Plants? 1, Plants? 2, Water the plants 0: 1 0');
});

test('another first day of the week shifts the weeks, and each day keeps what it shows', async () => {
  const { start, work, on, updateSettings } = await openCalendar();
  await work.add('Milk', on(0));
  const calendar = start('week');
  await shows(calendar, 'Milk 0: 1 0');
  for (const [startOfTheWeek, first] of [
    ['sunday', 'Sun'],
    ['monday', 'Mon'],
  ] as const) {
    await updateSettings({ startOfTheWeek });
    expect(weekdayOf(firstDayOfWeek(0, calendar.weekStart))).toBe(first);
    await expect.poll(() => calendar.content$.getValue()!.isLoaded(weekOf(today, calendar.weekStart))).toBe(true);
    await shows(calendar, 'Milk 0: 1 0');
  }
});

test('years away it asks only for what is there, and comes back to today', async () => {
  const { start, work, on } = await openCalendar();
  await work.add('Now', on(0));
  await work.add('Later', on(5 * 365));
  const calendar = start();
  await shows(calendar, 'Now 0: 1 0');
  calendar.showDate(today + 5 * 365 * DAY);
  const week = weekOf(calendar.date$.getValue(), calendar.weekStart);
  calendar.want({ first: week, last: week + 4 });
  await shows(calendar, `Later ${5 * 365}: 0 0`);
  const thisWeek = weekOf(today, calendar.weekStart);
  calendar.want({ first: thisWeek, last: thisWeek + 4 });
  await shows(calendar, 'Now 0: 1 0');
});

test('what moves to a week that has been seen before is counted there', async () => {
  const { start, work, on } = await openCalendar();
  const milk = await work.add('Milk', on(0));
  const calendar = start('week');
  await shows(calendar, 'Milk 0: 1 0');
  const countNextWeek = () => calendar.content$.getValue()!.counts.get(dayKeyOf(today + 7 * DAY))?.total;
  await work.add('Bread', on(7));
  calendar.turn(1);
  await expect.poll(countNextWeek).toBe(1);
  calendar.turn(-1);
  await calendar.move(calendar.content$.getValue()!.spans.get(milk.uuid)!, { days: 7 });
  await shows(calendar, 'Bread 7, Milk 7: 0 0');
  calendar.turn(1);
  await expect.poll(countNextWeek).toBe(2);
});

test('the chosen day stays until its week is scrolled out of view, and a turn begins at its month', async () => {
  const calendar = (await openCalendar()).start();
  const week = (key: string) => weekOf(dayOfKey(key), calendar.weekStart);
  const scrollTo = (first: string, last: string) =>
    calendar.onScrolled({ first: week(first), last: week(last) }, week(first));
  const chosen = () => dayKeyOf(calendar.date$.getValue());

  calendar.showDate(dayOfKey('2026-12-27'));
  scrollTo('2026-12-23', '2027-01-20');
  expect(chosen()).toBe('2026-12-27');
  scrollTo('2026-11-23', '2026-12-23');
  expect(chosen()).toBe('2026-12-27');
  calendar.turn(-1);
  expect(chosen()).toBe('2026-11-01');
  scrollTo('2027-01-27', '2027-02-24');
  expect(chosen()).toBe('2027-02-01');
  // What scrolling has led to does not hold it back.
  scrollTo('2027-01-06', '2027-02-03');
  expect(chosen()).toBe('2027-01-01');
});

test('other entries bring the chosen day back into view, but not a person who has scrolled on', async () => {
  const { start, work, on, sources$, sourceWith } = await openCalendar();
  await work.add('Milk', on(0));
  const calendar = start();
  await shows(calendar, 'Milk 0: 1 0');
  const first = calendar.target$.getValue();
  sources$.setValue([]);
  await shows(calendar, ': 0 0');
  const second = calendar.target$.getValue();
  expect(second).not.toBe(first);
  expect(second).toEqual(first);

  const later = calendar.weeks.last;
  calendar.onScrolled({ first: later - 4, last: later }, later - 4);
  sources$.setValue(sourceWith(null));
  await shows(calendar, 'Milk 0: 1 0');
  expect(calendar.target$.getValue()).toBe(second);
});
