/*
 * Drives reminders from end to end through a test server whose clock the tests move by hand. setUp
 * registers Ann, opens her list Home and returns helpers that write and read as her client would.
 * The tests then check answers, pushes, mails and notifications for ringing, snoozing, templates,
 * moves, series, deleted fields and large lists. Times in them are best read against the start set
 * in setUp.
 */
import { expect, test } from 'vitest';
import { DAY, HOUR, MINUTE } from '@/shared/dates/zonedTime';
import { type SavedEntry, valueKey } from '@/shared/records/entry';
import type { Reminder } from '@/shared/records/schedule';
import type { NewReminder } from '@/shared/requests/activityRequests';
import { kill, largeList, taskCount, until } from '../entries/testing/largeList';
import { openList } from '../entries/testing/openList';
import { TestClock } from '../testing/TestClock';
import { useTestServer } from '../testing/useTestServer';

/** It is 2 March 2026, 09:00 UTC. */
async function setUp() {
  const clock = new TestClock();
  const server = await useTestServer({ clock });
  const ann = await server.register('Ann');
  const home = await openList(ann, 'Home');
  const due = home.tagged('dueDate');
  // hasTime is set so that offsets in hours count from an exact time of day.
  const dueAt = (date: string | null) => ({ [valueKey(due, 'date')]: date, [valueKey(due, 'hasTime')]: true });
  // Sends a list of one reminder and unwraps the one that was made.
  const remind = async (entry: SavedEntry, values: Partial<NewReminder>) =>
    (
      await ann.call('POST users/me/reminders', {
        body: { reminders: [{ listId: entry.listId, entryId: entry.id, ...values }] },
      })
    )[0]!;
  const all = async () => (await ann.call('GET users/me/reminders')) as Reminder[];
  // The limit of 1 leaves something for remainingReminderCount to count.
  const overdue = () => ann.call('GET users/me/reminders', { query: { overdue: true, limit: 1 } });
  const rung = async () => (await ann.call('GET users/me/notifications')).notifications.map(each => each.reminderTitle);
  return { clock, server, ann, home, due, dueAt, remind, all, overdue, rung };
}

test('a reminder rings once at its time, again after a snooze, and is made up for after a stop', async () => {
  const { clock, server, ann, home, remind, overdue, rung } = await setUp();
  const listener = ann.listen();
  const [tea, cake, done] = [await home.add('Tea'), await home.add('Cake'), await home.add('Done', home.done)];
  // One minute before the clock's time, so it is refused.
  await expect(remind(tea, { alarmDate: '2026-03-02T08:59:00Z' })).rejects.toMatchObject({ code: 'REM1' });
  // 11:00 at +01:00 is 10:00 UTC, one hour after the start.
  const { uuid } = await remind(tea, { alarmDate: '2026-03-02T11:00:00+01:00' });
  // The finished task gets a reminder as well, which must show up neither among the notifications
  // nor among the overdue ones below.
  for (const entry of [cake, done]) await remind(entry, { alarmDate: '2026-03-03T09:00:00Z' });
  // The listener also hears of reminders being created and updated, so just the activations are
  // kept.
  const activated = () =>
    listener.takePushes('reminders').flatMap(({ action, data }) => (action === 'activate' ? [data] : []));

  // One millisecond short of the hour nothing may ring; the next step completes it.
  clock.advance(HOUR - 1);
  expect(activated()).toEqual([]);
  clock.advance(1);
  expect(activated()).toMatchObject([{ uuid, title: 'Tea', appTypes: ['todos'], listEntryShortId: tea.shortId }]);
  expect(server.mails().at(-1)).toMatchObject({
    subject: expect.stringMatching(/^Tea is due on .*11:00/),
    link: `/i/${home.list.shortId}/${tea.shortId}`,
  });
  // Tea rang at 10:00, so it rings again at 10:08.
  await ann.call('PUT reminders/:uuid', { params: { uuid }, body: { timeToPostpone: '8 minute' } });
  clock.advance(8 * MINUTE);
  expect(activated()).toMatchObject([{ uuid, isPostponement: true }]);

  // Cake falls due on 3 March at 09:00, while the server is down, and has to ring on the start.
  await server.restart(() => (clock.time += 2 * DAY));
  // A second start must not ring anything again: Tea stays at two notifications, the first and the
  // snoozed one, and Cake at one.
  await server.restart();
  expect(await rung()).toEqual(['Cake', 'Tea', 'Tea']);
  // Cake has the later alarm and comes first; Tea is the one that remains.
  expect(await overdue()).toMatchObject({ reminders: [{ title: 'Cake' }], remainingReminderCount: 1 });
  expect(await (await server.register('Bob')).outcome('DELETE reminders/:uuid', { params: { uuid } })).toBe('C2');
  await ann.call('PUT users/me/reminders', { body: { markAsDone: true } });
  expect(await overdue()).toEqual({ reminders: [], remainingReminderCount: 0 });
  const { notifications } = await ann.call('GET users/me/notifications');
  // Marking reminders as done also marks their notifications as read.
  expect(notifications.filter(each => !each.isRead && each.reminderTitle === 'Cake')).toEqual([]);
});

test('a template gives tasks a reminder that follows their date and nothing else', async () => {
  const { ann, home, due, dueAt, all } = await setUp();
  // Two hours before 1 January 12:00 has long passed, so this task's reminder is created as done
  // already.
  await home.add('Old', dueAt('2026-01-01T12:00:00.000Z'));
  const reminderTemplate = { listId: home.list.id, elementId: due.id, offset: '2 hours' };
  await ann.call('POST users/me/reminders/templates', { body: { reminderTemplate, createReminderForExisting: true } });
  // A task without a date still gets its reminder, with no alarm until a date is set.
  const task = await home.add('New');
  expect(await all()).toMatchObject([{ checked_at: expect.any(String) }, { alarmDate: null, offset: '2 hour' }]);

  await home.update(task, dueAt('2026-03-05T12:00:00.000Z'));
  const { uuid, alarmDate } = (await all())[1]!;
  // 12:00 less two hours.
  expect(alarmDate).toBe('2026-03-05T10:00:00.000Z');
  await ann.call('PUT reminders/:uuid', { params: { uuid }, body: { timeToPostpone: 'forever' } });
  // The due date is the same, so the endless snooze has to survive the renaming.
  await home.update(task, { [home.titleKey]: 'Renamed' });
  expect((await all())[1]).toMatchObject({ alarmDate: null, isPostponement: true });
  // A new date does end the snooze: the alarm is 10:00 on the new day.
  await home.update(task, dueAt('2026-03-06T12:00:00.000Z'));
  expect((await all())[1]).toMatchObject({ alarmDate: '2026-03-06T10:00:00.000Z', isPostponement: false });
});

test('a default reminder never joins one that the person has for that date, nor on the next of a series', async () => {
  const { ann, home, due, dueAt, remind, all } = await setUp();
  const dateTimeStart = '2026-03-28T11:00:00.000Z';
  const [weekly, done, without] = [
    await home.add('Weekly', dueAt(dateTimeStart)),
    await home.add('Reminder done', dueAt(dateTimeStart)),
    await home.add('None', dueAt(dateTimeStart)),
  ];
  // The offset differs from the template's one day, so the list at the end shows where each
  // reminder came from.
  const own = { elementId: due.id, offset: '1 hour' };
  await remind(weekly, own);
  const { uuid } = await remind(done, own);
  const checked_at = '2026-03-02T09:00:00.000Z';
  // Done reminders count as present too, so this task must get none from the template.
  await ann.call('PUT reminders/:uuid', { params: { uuid }, body: { reminder: { checked_at } } });
  const reminderTemplate = { listId: home.list.id, elementId: due.id, offset: '1 day' };
  await ann.call('POST users/me/reminders/templates', { body: { reminderTemplate, createReminderForExisting: true } });

  await ann.call('POST lists/:listAllId/elements/:elementAllId/entries/:entryAllId/recurrence/rules', {
    params: { ...home.at(weekly), elementAllId: due.id },
    body: { interval: 1, frequency: 'WEEKLY', type: 'task', timezone: 'Europe/Berlin', dateTimeStart },
  });
  // Finishing the task creates the next of the series, which is read as the last entry below.
  await home.update(weekly, home.done);
  const next = (await home.entries({ orderBy: [] })).at(-1)!;
  // Only the task without a reminder of its own gets the template's one day. The next of the
  // series takes over one hour and gets no second reminder.
  expect((await all()).map(({ entryId, offset }) => [entryId, offset])).toEqual([
    [weekly.id, '1 hour'],
    [done.id, '1 hour'],
    [without.id, '1 day'],
    [next.id, '1 hour'],
  ]);
});

test('a person has one template for a field, and their devices hear of each change', async () => {
  const { ann, home, due } = await setUp();
  const listener = ann.listen();
  const withOffset = (offset: string) => ({ reminderTemplate: { listId: home.list.id, elementId: due.id, offset } });
  await ann.call('POST users/me/reminders/templates', { body: withOffset('1 day') });
  // The second template for the same field replaces the first, which is why one is listed below.
  const { uuid } = await ann.call('POST users/me/reminders/templates', { body: withOffset('2 day') });
  await ann.call('PUT reminders/templates/:uuid', { params: { uuid }, body: withOffset('3 day') });
  expect(await ann.call('GET users/me/reminders/templates')).toMatchObject([{ uuid, offset: '3 day' }]);
  await ann.call('DELETE reminders/templates/:uuid', { params: { uuid } });
  // Two posts, one put and one delete make four pushes.
  expect(listener.takePushes('remindertemplates')).toHaveLength(4);
});

test('others are served while all tasks of a large list get a reminder or lose it, and a kill leaves none out', async () => {
  const { server, ann } = await setUp();
  const { list, tagged } = await largeList(server, ann);
  const elementId = tagged('dueDate').id;
  const count = () => server.context.db.column<number>('SELECT count(*) FROM reminders')[0]!;
  const body = {
    reminderTemplate: { listId: list.id, elementId, offset: '1 day' },
    createReminderForExisting: true,
  };
  // Not awaited, so that the test can look in while the portions are being written.
  const adding = ann.send('POST users/me/reminders/templates', { body });
  await until(() => count() > 0);
  // Some reminders exist and some are still to come, which shows that the work is not done in one
  // go.
  expect(count()).toBeLessThan(taskCount);
  await kill(server);
  // The client's request fails with the kill, yet the work itself is carried on afterwards.
  expect((await adding).ok).toBe(false);
  // An empty longChanges table is the sign that the interrupted work has finished.
  await until(() => !server.context.db.column('SELECT 1 FROM longChanges').length);
  expect(count()).toBe(taskCount);

  const listener = ann.listen();
  const deleting = ann.call('DELETE users/me/reminders', { query: { elementId } });
  await until(() => count() < taskCount);
  expect(count()).toBeGreaterThan(0);
  await deleting;
  expect(count()).toBe(0);
  // So many deletions exceed the limit on single pushes, so the devices get one request to read
  // everything again.
  expect(listener.takePushes('reminders')).toMatchObject([{ action: 'update', data: null }]);
});

test('a snooze that waited for a connection counts from the click', async () => {
  const { clock, ann, home, remind } = await setUp();
  const { uuid } = await remind(await home.add('Tea'), { alarmDate: '2026-03-02T10:00:00Z' });
  // It is now 14:00. An hour from the click at 10:01 gives 11:01, which has passed by now but must
  // still be accepted.
  clock.advance(5 * HOUR);
  const body = { timeToPostpone: '1 hour', set_at: '2026-03-02T10:01:00.000Z' };
  const snoozed = await ann.call('PUT reminders/:uuid', { params: { uuid }, body });
  expect(snoozed.alarmDate).toBe('2026-03-02T11:01:00.000Z');
});

test('reminders and the star go along with a move, and on to the next of a series', async () => {
  const { ann, home, due, dueAt, remind, all } = await setUp();
  // A second list with a due date field of its own, so the move has to translate the field's id.
  const work = await openList(ann, 'Work');
  const dateTimeStart = '2026-03-28T11:00:00.000Z';
  const task = await home.add('Water', dueAt(dateTimeStart));
  const [star] = (await ann.call('GET users/me/tags-and-assignments')).tags;
  await ann.call('POST users/me/lists/:listAllId/entries/:entryAllId/tags/:tagAllId', {
    params: { ...home.at(task), tagAllId: star!.id },
  });
  // One reminder of each kind: relative to the date, at 10:00 UTC, and fixed at 07:00 UTC, which
  // is 08:00 in Berlin.
  await remind(task, { elementId: due.id, offset: '1 hour' });
  await remind(task, { alarmDate: '2026-03-28T07:00:00.000Z' });
  await ann.call('POST lists/:listAllId/elements/:elementAllId/entries/:entryAllId/recurrence/rules', {
    params: { ...home.at(task), elementAllId: due.id },
    body: { interval: 1, frequency: 'DAILY', type: 'task', timezone: 'Europe/Berlin', dateTimeStart },
  });

  const moved = await home.move(task, work);
  // Done after the move, so the next task takes its reminders from the moved one.
  await work.update(moved, work.done);
  const next = (await work.entries({ orderBy: [] })).at(-1)!;
  const elementId = work.tagged('dueDate').id;
  // The next task is due on 29 March at 12:00 in Berlin, by then 10:00 UTC. One hour before is
  // 09:00 UTC, and the fixed reminder stays at 08:00 local time, now 06:00 UTC.
  expect(await all()).toMatchObject([
    { entryId: moved.id, listId: work.list.id, elementId, alarmDate: '2026-03-28T10:00:00.000Z' },
    { entryId: moved.id, alarmDate: '2026-03-28T07:00:00.000Z' },
    { entryId: next.id, elementId, alarmDate: '2026-03-29T09:00:00.000Z' },
    { entryId: next.id, alarmDate: '2026-03-29T06:00:00.000Z' },
  ]);
  const { tagAssignments } = await ann.call('GET users/me/tags-and-assignments');
  expect(tagAssignments.filter(each => each.tagIds.length).map(each => each.listEntryId)).toEqual([moved.id, next.id]);
});

test('a deleted date field takes its reminders and templates along', async () => {
  const { clock, ann, home, due, dueAt, remind, all, rung } = await setUp();
  const relative = { elementId: due.id, offset: '1 hour' };
  // Would ring at 11:00 UTC if the field stayed.
  await remind(await home.add('Call', dueAt('2026-03-02T12:00:00.000Z')), relative);
  await ann.call('POST users/me/reminders/templates', {
    body: { reminderTemplate: { ...relative, listId: home.list.id } },
  });
  await ann.call('DELETE lists/:listAllId/elements/:elementAllId', { params: home.atField(due) });
  // A whole day passes the alarm, so a reminder left behind would have rung.
  clock.advance(DAY);
  expect([await rung(), await all(), await ann.call('GET users/me/reminders/templates')]).toEqual([[], [], []]);
});
