/*
 * Follows two people on two screens through one personal calendar, and reads the server's records
 * once where the screen alone can't show an owner. Ann gathers two lists, a launch plan and a
 * general list, and narrows them by person and by list; Bo keeps the launch plan open beside her.
 * Steps build on one another: the task dragged on Ann's screen is the one Bo moves on, and the
 * list hidden halfway must still be hidden after the last reload. Days are named by dates counted
 * from today, so the sample data and the cells have to agree on what today is.
 */
import { expect, test } from 'vitest';
import { calendarDay } from '@/shared/dates/dayOf';
import { addTime } from '@/shared/dates/zonedTime';
import { valueOf } from '@/shared/records/entry';
import { entriesOf } from '../server/entries/HeldEntries';
import { addGeneralSample } from '../server/sample/addGeneralSample';
import { addSampleCalendar } from '../server/sample/addSampleCalendar';
import { startApp } from './testing/startApp';

const zone = 'Europe/Berlin';
/**
 * Counts from now in the Berlin zone, so `day(0)` is today there and `day(1)` tomorrow, whatever
 * zone the machine running the tests is in.
 */
const day = (fromToday: number) => calendarDay(addTime(Date.now(), fromToday, 'day', zone), true, zone)!;

test('one calendar gathers lists by colour and person, and what has no date is dragged onto a day and back', async () => {
  const { server, open } = await startApp();
  const [annsAccount, bosAccount] = [
    await server.register('Ann', { appType: 'base' }),
    await server.register('Bo', { appType: 'base' }),
  ];
  const {
    folder,
    list: relaunch,
    fields,
  } = addGeneralSample(server.context, annsAccount.user.id, [bosAccount.user.id]);
  const { list: launch } = addSampleCalendar(server.context, annsAccount.user.id, folder.id);
  const ann = await open({ site: 'base', as: annsAccount, path: '/calendar' });
  // Bo's browser runs in another time zone, yet his cells are looked up by the same Berlin dates
  // as Ann's. A task without a time must therefore keep its day wherever it is viewed.
  const bo = await open({
    site: 'base',
    as: bosAccount,
    path: `/c/${launch.shortId}`,
    timezoneId: 'America/Los_Angeles',
  });
  // Cells are found by their date attribute and not by their position, so the lookup holds when
  // the view is switched to a month.
  const cellOf = ({ page }: typeof ann, date: string) => page.locator(`[voxnik-calendar-view-date="${date}"]`);
  const piece = (screen: typeof ann, date: string, title: string) =>
    cellOf(screen, date).locator('.voxnik-calendar-time-span', { hasText: title });

  await ann.named('heading', '0 Calendars').waitFor();
  for (const name of ['Launch plan', 'Relaunch']) {
    await ann.press('Add calendar');
    await ann.named('button', name, ann.dialog).click();
    await ann.hasNoDialog();
  }
  await ann.named('heading', '2 Calendars').waitFor();
  await ann.press('Month');
  await piece(ann, day(0), 'Captions').waitFor();
  await piece(ann, day(0), 'Design the new home page').waitFor();

  // The launch plan names nobody. A new task is made to fit.
  await ann.press('All');
  // With the filter on Ann, Captions has to go, as nobody is named in it.
  await ann.named('button', /^Me/, ann.dialog).click();
  await ann.press('Close');
  await piece(ann, day(0), 'Captions').waitFor({ state: 'detached' });
  await cellOf(ann, day(0)).locator('button.voxnik-calendar-view-date').click();
  await ann.press(/^List/);
  await ann.named('option', 'Relaunch').click();
  await ann.field('Title').fill('Choose a font');
  await ann.press('Create');
  await piece(ann, day(0), 'Choose a font').waitFor();
  // Looks the task up afresh at each call. Until the server has it, `made()` is undefined and the
  // poll below goes on; then the owner must be Ann, which the filter gave the task though she
  // never chose a person.
  const made = () =>
    entriesOf(server.context, relaunch.id)
      .all()
      .find(entry => entry.displayString === 'Choose a font');
  await expect.poll(() => made() && valueOf(made()!, fields.Owner, 'persons')).toEqual([annsAccount.user.id]);
  await ann.press('Me');
  await ann.named('button', 'All', ann.dialog).click();
  await ann.press('Close');
  await piece(ann, day(0), 'Captions').waitFor();

  const row = ann.page.locator('.voxnik-calendar-view-source', { hasText: 'Relaunch' });
  // The pointer goes to the row first, since the button for hiding is reached through it.
  await row.hover();
  await row.getByRole('button', { name: 'Hide calendar' }).click();
  // One of two calendars is still shown. The hidden one stays in the count, and its task leaves
  // the day.
  await ann.named('heading', '1/2 Calendars').waitFor();
  await piece(ann, day(0), 'Choose a font').waitFor({ state: 'detached' });

  await ann.press(/^Launch plan/);
  await ann.named('heading', 'Unscheduled').waitFor();
  await ann.drag(ann.page.locator('.voxnik-badge', { hasText: 'Choose a favicon' }), cellOf(ann, day(0)));
  // The task Ann has just dropped must reach Bo before he can focus it. His key moves it from
  // `day(0)` to `day(1)`, and Ann's screen has to follow.
  await piece(bo, day(0), 'Choose a favicon').getByRole('link').focus();
  await bo.keys('Alt+ArrowRight');
  await piece(ann, day(1), 'Choose a favicon').waitFor();
  // The way back: a task dropped on the panel loses its day, so it appears in the panel and
  // disappears from the cell on Bo's screen too.
  const panel = ann.page.locator('.voxnik-calendar-view-undated-entries-dropzone');
  await ann.drag(piece(ann, day(0), 'Call Tilda'), panel);
  await panel.getByText('Call Tilda').waitFor();
  await piece(bo, day(0), 'Call Tilda').waitFor({ state: 'detached' });

  // The details open over the calendar, which comes back as it was left.
  await piece(ann, day(0), 'Captions').getByRole('link').click();
  await ann.address().toMatch(/^\/calendar\/i\//);
  // After the reload neither the hidden list nor the moved task can come from the page's memory.
  await ann.page.reload();
  await ann.named('heading', '1/2 Calendars').waitFor();
  await piece(ann, day(1), 'Choose a favicon').waitFor();
});
