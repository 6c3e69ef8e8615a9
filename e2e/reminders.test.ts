import { expect, test } from 'vitest';
import { HOUR, MINUTE } from '@/shared/dates/zonedTime';
import { hasTodoTag } from '@/shared/todoTags';
import { addTasks } from './testing/addTasks';
import { reminderScreen } from './testing/reminderScreen';
import { startApp } from './testing/startApp';

test('a reminder rings on the minute, offline and in a hidden tab, and after a snooze when the laptop wakes', async () => {
  const { server, open } = await startApp();
  const account = await server.register('Ann');
  const home = await account.createList('Home');
  addTasks(server, home.id, ['Tea', 'Cake']);
  const laptop = await open({ as: account, path: `/c/${home.shortId}` });
  const { pickAlarm, hasToasts, hasDesktopNotes, setHidden } = await reminderScreen(laptop);
  const { clock } = laptop.page;
  await laptop.isReadyForOffline(home);
  await laptop.goOffline();

  // The worker keeps the real time, so the story stays close to it.
  const now = Math.floor(Date.now() / (5 * MINUTE)) * 5 * MINUTE;
  const alarm = now + 15 * MINUTE;
  await laptop.card('Tea').click();
  await laptop.press('Reminder');
  await pickAlarm(alarm);
  // In the night in which clocks go back, a time has passed for good only an hour later.
  await clock.fastForward(2 * HOUR);
  await laptop.sees('Cannot create a reminder that is set to a time in the past.');
  expect(await laptop.named('button', 'Save').isDisabled()).toBe(true);
  await clock.setSystemTime(Date.now());
  await clock.fastForward(10_000);
  await laptop.press('Save');
  await laptop.named('button', /^Reminder .* at /).waitFor();
  await laptop.card('Cake').click();
  await laptop.named('button', 'Reminder').waitFor();

  await setHidden(true);
  await clock.pauseAt(alarm - 1000);
  await laptop.page.evaluate(() => voxnik.reminders().load());
  await hasToasts();
  await clock.runFor(1000);
  await hasToasts('Tea\nA few seconds ago');
  await hasDesktopNotes('Reminder: Tea');
  await setHidden(false);
  await clock.fastForward(3 * MINUTE);
  await hasToasts('Tea\n3 minutes ago');
  await clock.resume();

  await laptop.press('Sleep');
  await laptop.choose('1 hour');
  await hasToasts();
  // Asleep, the clock goes on while the timers stand still.
  await clock.setSystemTime(Date.now() + 3 * HOUR);
  await clock.fastForward(10_000);
  await hasToasts('Tea\n2 hours ago');
  await hasDesktopNotes('Reminder: Tea', 'Reminder: Tea');

  await laptop.reload();
  await laptop.press('Tea 2 hours ago');
  await laptop.named('button', /^Reminder Postponed to /).waitFor();
  await hasDesktopNotes();
  await laptop.press('Mark as done');
  await hasToasts();
  await laptop.goOnline();
  await expect
    .poll(() => account.call('GET users/me/reminders'))
    .toMatchObject([{ isPostponement: true, checked_at: expect.any(String) }]);
});

test('a weekly task that is ticked brings on the next one, with its reminder', async () => {
  const { server, open } = await startApp();
  const account = await server.register('Ann');
  const home = await account.createList('Home');
  addTasks(server, home.id, ['Bins']);
  const laptop = await open({ as: account, path: `/c/${home.shortId}` });
  await laptop.isReadyForOffline(home);

  await laptop.card('Bins').click();
  await laptop.press('Due Date');
  await laptop.send({ 'Start date...': '3/19/2040' });
  await laptop.goOffline();
  await laptop.press('Repeater');
  await laptop.press('Create');
  await laptop.hasFocusOn(laptop.named('button', 'Repeater Weekly on Monday'));
  await laptop.goOnline();
  await laptop.hasSaved();

  // A default reminder from another device shows at once, and is changed here.
  const fields = await account.call('GET lists/:listAllId/elements', { params: { listAllId: home.id } });
  const elementId = fields.find(field => hasTodoTag(field, 'dueDate'))!.id;
  const reminderTemplate = { listId: home.id, elementId, offset: '1 day' };
  await account.call('POST users/me/reminders/templates', {
    body: { reminderTemplate, createReminderForExisting: true },
  });
  await laptop.press(/^Remind me 1 day in advance/);
  await laptop.sees('Default is set to 1 day');
  await laptop.field('Remind me').fill('2');
  await laptop.press('Save');
  await laptop.press('Default reminder set to 1 day in advance');
  await laptop.named('button', 'Delete', laptop.dialog).click();
  await laptop.answer('Delete');
  await laptop.sees('Delete existing reminders');
  await laptop.answer('No');
  await laptop.page.getByText('Default reminder set to').waitFor({ state: 'detached' });

  await laptop.tick('Bins');
  await laptop.page.locator('main .voxnik-badge', { hasText: '03/26/2040' }).click();
  await laptop.named('button', /^Remind me 2 days in advance 03\/24\/2040/).waitFor();
  await laptop.press('Repeater Weekly on Monday');
  await laptop.dialog.getByText('04/02/2040').waitFor();
  await laptop.named('button', 'Delete', laptop.dialog).click();
  await laptop.answer('Delete');
  await laptop.named('button', 'Repeater').waitFor();
  await expect
    .poll(() => account.call('GET lists/:listAllId/recurrence/rules', { params: { listAllId: home.id } }))
    .toEqual([]);
});
