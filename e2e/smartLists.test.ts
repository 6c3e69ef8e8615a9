/*
 * Follows the same few tasks through the smart lists on a laptop in Berlin and a phone in
 * Auckland, and compares each view with its count. The laptop works offline from a set clock until
 * the phone needs its changes, so tasks added or ticked on the way carry over into all later
 * expectations. The second test looks at which lists a smart list offers for a new task.
 */
import { expect, test } from 'vitest';
import { hasTodoTag } from '@/shared/todoTags';
import { addDueTasks } from './testing/addDueTasks';
import { smartListsOf } from './testing/smartListsOf';
import { startApp } from './testing/startApp';

test('the smart lists and their counts agree, offline, past midnight and in another zone', async () => {
  const { server, open } = await startApp();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const trip = await ann.createList('Trip');
  await ann.share(trip, bob);
  // Berlin's clocks go forward on Sunday the 25th. Sunday is written in Berlin, Auckland and Los Angeles.
  addDueTasks(server, ann.inbox.id, [['Taxes', '2040-03-20T00:00+01:00'], ['Someday']]);
  // Tasks at midnight keep the day they were written with: Visa's moment is noon on the 24th in
  // Berlin, yet it is listed under the 25th. Hotel and Call have a time, and follow the zone of
  // the device.
  addDueTasks(server, trip.id, [
    ['Flights', '2040-03-24T00:00+01:00', ann],
    ['Hotel', '2040-03-24T23:30+01:00', bob],
    ['Visa', '2040-03-25T00:00+13:00'],
    ['Call', '2040-03-26T00:30+02:00'],
    ['Pack', '2040-03-31T00:00-07:00'],
  ]);

  const laptop = await open({ as: ann });
  const lists = smartListsOf(laptop);
  await laptop.isReadyForOffline(ann.inbox, trip);
  // The device that starts last gives the account its zone, which must not move the laptop's days.
  const phone = await open({ as: ann, kind: 'phone', timezoneId: 'Pacific/Auckland' });
  // Each try sends a focus event and reads the account again, until the phone's zone has reached
  // the laptop. This has to happen before the laptop goes offline.
  await expect
    .poll(() =>
      laptop.page.evaluate(async () => {
        dispatchEvent(new Event('focus'));
        return (await voxnik.currentUser().load())?.timezone;
      }),
    )
    .toBe('Pacific/Auckland');
  await laptop.goOffline();
  await lists.wakeAt('2040-03-24T22:00+01:00');

  await lists.open('Today');
  await lists.shows('[Inbox] Taxes [Trip] Flights Hotel');
  // The first number counts the overdue tasks, the second all of them: Taxes is overdue, and
  // Flights and Hotel make it 3.
  await lists.counts('Today', 1, 3);
  await laptop.card('Taxes').getByText('4 days ago').waitFor();
  await laptop.card('Hotel').getByText('11:30 PM', { exact: true }).waitFor();
  // Flights is due today without a time, so its card shows no date.
  expect(await laptop.card('Flights').locator('.voxnik-badge-control-date').count()).toBe(0);
  // A task added here is due today and goes to the inbox.
  await laptop.add('Rent');
  await lists.shows('[Inbox] Rent Taxes [Trip] Flights Hotel');
  // The add line has the focus, and gets smaller without it. The card must still be there when the button is let go.
  await laptop.card('Rent').click();
  await laptop.named('button', 'Close', laptop.details).waitFor();
  await laptop.keys('Escape');
  await laptop.hasNoDialog();

  // Hides Hotel, which is Bob's. Rent and Taxes have no assignee but stay, being in Ann's own
  // inbox.
  await laptop.named('button', 'Assigned to Me').click();
  await lists.shows('[Inbox] Rent Taxes [Trip] Flights');
  await lists.counts('Today', 1, 3);
  await laptop.named('button', 'Assigned to Me').click();
  await lists.counts('Today', 1, 4);

  await laptop.card('Flights').click();
  await laptop.address().toMatch(/^\/today\/i\//);
  await laptop.press('Mark as Starred');
  await lists.open('Starred');
  // A task added here gets the star, so the count rises to 2.
  await laptop.add('Tickets');
  await lists.shows('[Inbox] Tickets [Trip] Flights');
  await lists.counts('Starred', 2);
  await lists.open('Assigned to Me');
  await lists.shows('[Trip] Flights');
  // Flights is done from here on, and is missing from the views and counts below.
  await laptop.tick('Flights');
  await laptop.sees('There are no tasks assigned to you, yet.');

  await lists.open('Week');
  // The week is today and the six days after it. On the 24th it ends with the 30th, so Pack on the
  // 31st is not in it yet.
  await lists.shows(
    '[Overdue] Taxes [Today, 03/24/2040] Rent Hotel [Tomorrow, 03/25/2040] Visa [Monday, 03/26/2040] Call',
  );
  await lists.counts('Week', 1, 5);
  // One second past midnight, Rent and Hotel join Taxes as overdue and Pack enters the week: 3
  // overdue of 6.
  await lists.wakeAt('2040-03-25T00:00:01+01:00');
  await lists.shows(
    '[Overdue] Taxes Rent Hotel [Today, 03/25/2040] Visa [Tomorrow, 03/26/2040] Call [Saturday, 03/31/2040] Pack',
  );
  await lists.counts('Week', 3, 6);
  await lists.counts('Today', 3, 4);

  // In Auckland the days are the same days, while the times fall on others.
  await laptop.goOnline();
  await laptop.hasSaved();
  const there = smartListsOf(phone);
  // It is 20:00 on the 24th in Berlin. Hotel's 23:30 there is 11:30 on the 25th here, still to
  // come, so only Taxes and Rent are overdue.
  await there.wakeAt('2040-03-25T08:00+13:00');
  await there.counts('Week', 2, 6);
  await there.open('Week');
  await there.shows(
    '[Overdue] Taxes Rent [Today, 03/25/2040] Visa Hotel [Tomorrow, 03/26/2040] Call [Saturday, 03/31/2040] Pack',
  );
  await phone.card('Visa').tap();
  await phone.named('button', 'Back', phone.details).tap();
  await phone.address().toBe('/agenda');
  await phone.page.goBack();
  await there.counts('Starred', 1);

  // The assignee filter follows another device, in the counts and in the open view.
  await laptop.named('button', 'Assigned to Me').click();
  // Visa, Call and Pack go as well: in a shared list, a task without an assignee is not taken for
  // one's own.
  await lists.shows('[Overdue] Taxes Rent');
  await there.counts('Week', 2, 2);
  await there.open('Week');
  await phone.named('button', 'Assigned to Me').tap();
  await lists.shows(
    '[Overdue] Taxes Rent Hotel [Today, 03/25/2040] Visa [Tomorrow, 03/26/2040] Call [Saturday, 03/31/2040] Pack',
  );
});

test('a smart list offers no list whose new tasks it could not show', async () => {
  const { server, open } = await startApp();
  const account = await server.register('Ann');
  // Trip is only needed as a list that keeps its assignments, so its value is dropped.
  const [attic] = [await account.createList('Attic'), await account.createList('Trip')];
  const params = { listAllId: attic.id };
  const fields = await account.call('GET lists/:listAllId/elements', { params });
  const people = fields.find(field => hasTodoTag(field, 'assignments'))!;
  // Without this field a task in Attic cannot be assigned to anybody, so /my-team must not offer
  // the list. Its dates remain, and /today still does.
  await account.call('DELETE lists/:listAllId/elements/:elementAllId', {
    params: { ...params, elementAllId: people.id },
  });

  const ann = await open({ as: account });
  for (const [address, offered] of [
    ['/today', ['Inbox', 'Attic', 'Trip']],
    ['/my-team', ['Inbox', 'Trip']],
  ] as const) {
    await ann.page.goto(address);
    await ann.box.click();
    await ann.named('button', 'Inbox', ann.page.locator('main')).click();
    await expect.poll(() => ann.page.getByRole('option').allInnerTexts()).toEqual(offered);
    await ann.keys('Escape');
    await ann.hasNoDialog();
  }
});
