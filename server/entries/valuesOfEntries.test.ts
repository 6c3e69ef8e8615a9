/*
 * Checks that listing overdue reminders and followed entries reads little from the database, even
 * when the entries behind them hold notes of a million characters.
 */
import { sumBy } from 'es-toolkit';
import { expect, test, vi } from 'vitest';
import { DAY } from '@/shared/dates/zonedTime';
import { valueKey } from '@/shared/records/entry';
import { lengthInJson } from '../core/lengthInJson';
import { TestClock } from '../testing/TestClock';
import { useTestServer } from '../testing/useTestServer';
import { openList } from './testing/openList';

test('due reminders and followed tasks are listed without reading long notes', async () => {
  const clock = new TestClock();
  const server = await useTestServer({ clock });
  const ann = await server.register('Ann');
  const home = await openList(ann, 'Home');
  const due = home.tagged('dueDate');
  const dueDate = '2026-03-02T12:00:00.000Z';
  const values = {
    [valueKey(home.tagged('notes'), 'text')]: 'Note '.repeat(200_000),
    [valueKey(due, 'date')]: dueDate,
    [valueKey(due, 'hasTime')]: true,
  };
  for (const [title, state] of [['"Tea"', home.open] as const, ['Done', home.done] as const]) {
    const entry = await home.add(title, { ...values, ...state });
    const reminder = { listId: home.list.id, entryId: entry.id, elementId: due.id, offset: '1 hour' };
    // Five equal reminders for each task, so that the limit of 2 below leaves some over.
    await ann.call('POST users/me/reminders', { body: { reminders: Array(5).fill(reminder) } });
    await ann.call('POST users/me/subscriptions/lists/:listAllId/entries/:entryAllId', { params: home.at(entry) });
  }
  clock.advance(DAY);

  // Watched only from here on, so that the reads made while adding the tasks are not counted.
  const read = vi.spyOn(server.context.db, 'all');
  const overdue = await ann.call('GET users/me/reminders', { query: { overdue: true, limit: 2 } });
  const followed = await ann.call('GET users/me/subscriptions');
  // One note has 200,000 times 5 characters, so reading even one of the entries whole would go
  // over this bound.
  expect(sumBy(read.mock.results, ({ value }) => lengthInJson(value))).toBeLessThan(200_000);
  const reminder = { title: '"Tea"', date: dueDate, listShortId: home.list.shortId };
  // Of the five reminders of the open task, 2 are listed and 3 remain. Those of the done task do
  // not count.
  expect(overdue).toMatchObject({ reminders: [reminder, reminder], remainingReminderCount: 3 });
  expect(followed.map(each => each.listEntry?.displayString)).toEqual(['"Tea"', 'Done']);
});
