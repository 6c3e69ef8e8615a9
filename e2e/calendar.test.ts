/*
 * Drives a calendar view in real browser screens against a freshly started server and checks what
 * is drawn, moved and stored. Accounts and sample lists are put straight into the server, then
 * screens are opened on the list's path and read through the locators that calendarOf builds. In
 * the first test two people share one list, so a change made on one screen is awaited on the
 * other. The later tests fix the browser's clock, so that dates, titles and positions can be
 * written out as constants.
 */
import type { Locator } from 'playwright-core';
import { expect, test } from 'vitest';
import { dayjs } from '@/shared/dates/dayjs';
import { calendarDay } from '@/shared/dates/dayOf';
import { addTime } from '@/shared/dates/zonedTime';
import { valueKey } from '@/shared/records/entry';
import { addGeneralSample } from '../server/sample/addGeneralSample';
import { addSampleCalendar } from '../server/sample/addSampleCalendar';
import type { Screen } from './testing/screenOf';
import { startApp } from './testing/startApp';

const zone = 'Europe/Berlin';
/**
 * Gives the key of a calendar cell, counted in days from now: day(3) is the date in Berlin three
 * days ahead, day(0) is today there. Bo's cells are looked up with the same keys, although his
 * browser runs in another zone.
 */
const day = (fromToday: number) => calendarDay(addTime(Date.now(), fromToday, 'day', zone), true, zone)!;

/**
 * The locators are lazy: nothing is searched until one is used, so they stay valid while the
 * calendar scrolls or redraws. A piece is looked up inside the cell of a date, so finding it also
 * proves the day it stands on.
 */
function calendarOf({ page, named }: Screen) {
  const cell = (date: string) => page.locator(`[voxnik-calendar-view-date="${date}"]`);
  return {
    cell,
    header: page.locator('.voxnik-calendar-view-header'),
    dateButton: (date: string) => cell(date).locator('button.voxnik-calendar-view-date'),
    piece: (date: string, title: string) => cell(date).locator('.voxnik-calendar-time-span', { hasText: title }),
    title: (text: string) => named('heading', text).waitFor(),
  };
}

test('colleagues in two zones see the same days, and what one of them drags, adds or changes there', async () => {
  const { server, open } = await startApp();
  const [annsAccount, bosAccount] = [
    await server.register('Ann', { appType: 'base' }),
    await server.register('Bo', { appType: 'base' }),
  ];
  const { folder } = addGeneralSample(server.context, annsAccount.user.id, [bosAccount.user.id]);
  const { list } = addSampleCalendar(server.context, annsAccount.user.id, folder.id);
  const path = `/c/${list.shortId}`;
  const ann = await open({ site: 'base', as: annsAccount, path });
  // Los Angeles is many hours behind Berlin, so an entry placed by the browser's own zone could
  // land in a neighbouring cell here.
  const bo = await open({ site: 'base', as: bosAccount, path, timezoneId: 'America/Los_Angeles' });
  const [anns, bos] = [calendarOf(ann), calendarOf(bo)];
  await bos.piece(day(3), 'Open day').waitFor();
  await bos.piece(day(5), 'Check-in').waitFor();

  // The day that is grabbed lands under the pointer, and the others come along.
  await ann.drag(anns.piece(day(3), 'Open day'), anns.cell(day(1)));
  await bos.piece(day(1), 'Open day').waitFor();
  await bos.piece(day(1), 'Open day').getByRole('link').focus();
  // Two steps to the right take the entry from day 1 back to day 3. The focus has to travel with
  // it, or the second key press would have nothing to move.
  await bo.keys('Alt+ArrowRight', 'Alt+ArrowRight');
  await anns.piece(day(3), 'Open day').waitFor();
  await bo.hasFocusOn(bos.piece(day(3), 'Open day').locator('.voxnik-badge'));

  await anns.dateButton(day(3)).click();
  await ann.choose('Add Task');
  await ann.field('Title').fill('Balloons');
  await ann.press('Create');
  await bos.piece(day(3), 'Balloons').waitFor();
  await expect.poll(() => bos.cell(day(3)).locator('header').innerText()).toContain('2');

  // The calendar has no end, and the Tab key leads through what it shows and out again.
  const month = await anns.header.innerText();
  // The month in the header was read before the focus moved. Tabbing into the days and back must
  // not scroll the calendar to another month, so the same text is expected afterwards.
  await ann.named('button', 'Next month').focus();
  await ann.keys('Tab');
  await ann.hasFocusOn(ann.page.locator('button.voxnik-calendar-view-date'));
  await ann.keys('Shift+Tab');
  await ann.hasFocusOn(ann.named('button', 'Next month'));
  expect(await anns.header.innerText()).toBe(month);

  // None begins on that day, and two reach into it.
  await anns.dateButton(day(9)).click();
  await ann.choose('Bulk action');
  await ann.named('heading', 'Change Values of 2 Tasks').waitFor();
  await ann.keys('Escape');
  await ann.hasNoDialog();

  // The repetition goes on for years, as far as somebody looks.
  const later = dayjs.utc(day(0)).add(2, 'year');
  await ann
    .named('heading', dayjs.utc(day(0)).format('MMMM YYYY'))
    .getByRole('button')
    .click();
  // Two presses match the two years added to the date above; the month is then picked by its full
  // name.
  await ann.press('Next year');
  await ann.press('Next year');
  await ann.press(later.format('MMMM YYYY'));
  await ann.keys('Escape');
  await anns.title(later.format('MMMM YYYY'));
  await ann.page.locator('.voxnik-calendar-time-span--virtual', { hasText: 'Check-in' }).first().waitFor();

  // Without a connection it says so, and what it shows can still be moved.
  await ann.press('Today');
  // The entry has to be back on screen before the connection is cut, since the offline part works
  // with what is already shown.
  await anns.piece(day(3), 'Balloons').waitFor();
  await ann.goOffline();
  await ann.sees(/not available offline/);
  await anns.piece(day(3), 'Balloons').getByRole('link').focus();
  await ann.keys('Alt+ArrowLeft');
  await anns.piece(day(2), 'Balloons').waitFor();
  await ann.goOnline();
  // The move was made on Ann's screen while she was offline; it reaches Bo after she is connected
  // again.
  await bos.piece(day(2), 'Balloons').waitFor();
});

test('a month goes to the chosen day and keeps it, however tall the weeks before it are', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const account = await server.register('Ann', { appType: 'base' });
  const { folder } = addGeneralSample(server.context, account.user.id, []);
  const { list, fields } = addSampleCalendar(server.context, account.user.id, folder.id);
  // Nine entries on each of three dates make 27, titled Errand 0 to Errand 26. Those on the 9th
  // and the 16th stretch the weeks above the 27th, so a scroll position worked out from equal week
  // heights would miss it.
  const crowded = ['2026-12-09', '2026-12-16', '2026-12-27'].flatMap(date => Array<string>(9).fill(date));
  for (const [at, date] of crowded.entries())
    await account.call('POST lists/:listAllId/entries', {
      params: { listAllId: list.id },
      body: {
        [valueKey(fields.title, 'text')]: `Errand ${at}`,
        [valueKey(fields.date, 'date')]: `${date}T11:00:00.000Z`,
      },
    });
  const ann = await open({
    site: 'base',
    as: account,
    path: `/c/${list.shortId}`,
    // Today is fixed before the page is used: 27 December 2026, a Sunday in the last days of the
    // month. Timers go on running under a fixed time.
    prepare: ({ clock }) => clock.setFixedTime('2026-12-27T12:00:00.000Z'),
  });
  const { cell, title } = calendarOf(ann);
  const isAtTop = async (date: string) => {
    // A cell without a box gives NaN, which is never less than 3, so the poll goes on until the
    // cell is laid out and has come to rest within three pixels of the scroller's top.
    const topOf = async (box: Locator) => (await box.boundingBox())?.y ?? NaN;
    const scroller = ann.page.locator('.voxnik-calendar-view-month-scroller');
    await expect.poll(async () => Math.abs((await topOf(cell(date))) - (await topOf(scroller)))).toBeLessThan(3);
  };

  await isAtTop('2026-12-27');
  await title('December 2026');
  await ann.press('Previous month');
  await isAtTop('2026-11-01');
  await title('November 2026');
  await ann.press('Today');
  await isAtTop('2026-12-27');
  await title('December 2026');
  // These presses follow one another without waiting for the scrolling to end. The week that opens
  // must still be that of the 27th, not one in November that was passed on the way.
  await ann.press('Previous month');
  await ann.press('Today');
  await ann.press('Week');
  await title('27. December - 02. January');
});

test('a day tells when its entries begin, and a span over several days is one bar with room for its title', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const account = await server.register('Ann', { appType: 'base' });
  const { folder } = addGeneralSample(server.context, account.user.id, []);
  const { list, fields } = addSampleCalendar(server.context, account.user.id, folder.id);
  // The times are in UTC and the screen shows them two hours later: 08:00 becomes 10:00 AM, and
  // 20:00 becomes 10:00 PM. The fair runs from 6 to 8 May, across three days.
  const plan = [
    ['Meeting with the printers', '2030-05-07T08:00:00.000Z', '2030-05-07T10:30:00.000Z'],
    ['Night shift at the office', '2030-05-08T20:00:00.000Z', '2030-05-09T00:00:00.000Z'],
    ['A fair with a rather long name', '2030-05-06T10:00:00.000Z', '2030-05-08T10:00:00.000Z'],
  ] as const;
  for (const [title, date, endDate] of plan)
    await account.call('POST lists/:listAllId/entries', {
      params: { listAllId: list.id },
      body: {
        [valueKey(fields.title, 'text')]: title,
        [valueKey(fields.date, 'date')]: date,
        [valueKey(fields.date, 'endDate')]: endDate,
        [valueKey(fields.date, 'hasTime')]: true,
      },
    });
  const ann = await open({
    site: 'base',
    as: account,
    path: `/c/${list.shortId}`,
    prepare: ({ clock }) => clock.setFixedTime('2030-05-06T12:00:00.000Z'),
  });
  const { cell, piece } = calendarOf(ann);
  const boxOf = async (target: Locator) => (await target.boundingBox())!;

  for (const [date, title, time] of [
    ['2030-05-07', 'Meeting', '10:00 AM'],
    ['2030-05-08', 'Night', '10:00 PM'],
  ] as const) {
    const card = piece(date, title);
    // The time label's lower and right edges are compared with those of its card, because text
    // that is cut off by its container still counts as visible.
    const [outer, inner] = [await boxOf(card), await boxOf(card.getByText(time, { exact: true }))];
    expect(inner.y + inner.height, `${time} is not cut off`).toBeLessThanOrEqual(outer.y + outer.height);
    expect(inner.x + inner.width, `${time} is not cut off`).toBeLessThanOrEqual(outer.x + outer.width);
  }

  const fair = piece('2030-05-06', 'A fair');
  expect(await fair.getByRole('link').evaluate(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth)).toBe(0);

  // Taken by its last day, it is dropped with that day.
  const [bar, end] = [await boxOf(fair), await boxOf(cell('2030-05-10'))];
  // The bar is grabbed 20 pixels from its right end, which is on 8 May, its last day. That is why
  // the mouse is moved by hand here.
  await ann.page.mouse.move(bar.x + bar.width - 20, bar.y + bar.height / 2);
  await ann.page.mouse.down();
  // The way is split into 12 moves, so that the page gets a run of move events as from a real
  // drag. The button is released once the target day is marked as hovered.
  await ann.page.mouse.move(end.x + 40, end.y + end.height - 10, { steps: 12 });
  await ann.page.locator('.gu-mirror', { hasText: 'A fair with a rather long name' }).waitFor();
  await expect.poll(() => cell('2030-05-10').getAttribute('class')).toContain('hovered');
  await ann.page.mouse.up();
  // Dropped on 10 May by its last day, the span moves two days and so begins on 8 May.
  await piece('2030-05-08', 'A fair').and(ann.page.locator('.voxnik-calendar-time-span--first')).waitFor();
});
