import { expect, test } from 'vitest';
import { HOUR } from '@/shared/dates/zonedTime';
import { openAccount } from '../actions/testing/openAccount';
import { loadDueReminders } from './loadDueReminders';
import { loadReminders } from './loadReminders';

test("the server describes the tasks of a list without a copy, and another app's reminders are not due", async () => {
  const { context, ada, inbox, work, shown } = await openAccount();
  const tasks = [await inbox.add('Tea'), await work.add('Report'), await work.add('Done', work.ticked)];
  await context.flush();
  const reminders = tasks.map((task, index) => {
    const alarmDate = new Date(Date.UTC(2020, 0, 1) - index * HOUR).toISOString();
    return { listId: task.listId, entryId: shown(task).id!, alarmDate, set_at: alarmDate };
  });
  await ada.call('POST users/me/reminders', { body: { reminders } });
  await loadReminders(context);
  await context.dropOfflineCopy(work.listId);

  const dueIn = (appType: string) => loadDueReminders(context, { now: Date.now(), appType });
  expect(await dueIn('todos')).toMatchObject([{ title: 'Tea' }, { title: 'Report' }]);
  expect(await dueIn('base')).toEqual([]);
});
