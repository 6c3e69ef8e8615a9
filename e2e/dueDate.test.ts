import { expect, test } from 'vitest';
import { addTasks } from './testing/addTasks';
import { startApp } from './testing/startApp';

test('a due date is the same day in every zone, set by keys or by a finger, and falls due overnight', async () => {
  const { server, open } = await startApp();
  const account = await server.register('Ann');
  const trip = await account.createList('Trip');
  addTasks(server, trip.id, ['Flights']);
  const device = { as: account, path: `/c/${trip.shortId}` };
  const laptop = await open(device);
  const phone = await open({ ...device, kind: 'phone', timezoneId: 'America/Los_Angeles' });
  const row = (text: string) => `Due Date ${text}`;

  // The day on which Berlin's clocks go forward, typed without a connection.
  await laptop.card('Flights').click();
  await laptop.goOffline();
  await laptop.press('Due Date');
  await laptop.hasFocusOn(laptop.field('Start date...'));
  await laptop.page.keyboard.type('2/30/2040');
  expect(await laptop.named('button', 'Save').isDisabled()).toBe(true);
  await laptop.send({ 'Start date...': '3/25/2040' });
  await laptop.hasFocusOn(laptop.named('button', row('03/25/2040')));
  await laptop.goOnline();

  // Esc drops a pick, a click outside keeps it.
  await laptop.press(row('03/25/2040'));
  await laptop.press('Monday, March 26, 2040');
  await laptop.keys('Escape');
  await phone.card('Flights').tap();
  await phone.named('button', row('03/25/2040')).tap();
  await phone.named('button', 'Next month').tap();
  await phone.named('button', 'Monday, April 2, 2040').tap();
  await phone.named('button', 'Save').tap();
  await laptop.press(row('04/02/2040'));
  await laptop.press('Tuesday, April 3, 2040');
  // In its first half second a dialog takes such a click for the rest of a double click.
  const clickOutside = () => laptop.page.mouse.click(500, 700).then(() => laptop.field('Start date...').count());
  await expect.poll(clickOutside).toBe(0);
  await laptop.card('Flights').getByText('04/03/2040').waitFor();

  await laptop.page.clock.setFixedTime('2040-04-03T00:00:01+02:00');
  await laptop.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await laptop.card('Flights').locator('.voxnik-date--due-today', { hasText: 'Today' }).waitFor();

  await phone.named('button', row('04/03/2040')).waitFor();
  await phone.named('button', 'Clear date').tap();
  await laptop.card('Flights').locator('.voxnik-badge-control-date').waitFor({ state: 'detached' });
});
