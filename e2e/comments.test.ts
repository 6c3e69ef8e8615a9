import { expect, test } from 'vitest';
import { addTasks } from './testing/addTasks';
import { feedOf } from './testing/feedOf';
import { onServer } from './testing/onServer';
import { startApp } from './testing/startApp';

async function shareTrip() {
  const { server, open } = await startApp();
  const accounts = { ann: await server.register('Ann'), bob: await server.register('Bob') };
  const trip = await accounts.ann.createList('Trip');
  addTasks(server, trip.id, ['Flights', 'Hotel']);
  const { access } = await accounts.ann.share(trip, accounts.bob);
  const path = `/c/${trip.shortId}`;
  const [task] = await onServer(accounts.ann).entriesOf(trip);
  return { accounts, access, trip, open, path, params: { listAllId: trip.id, entryAllId: task!.uuid } };
}

test('a comment written offline outlasts a reload and arrives once, at its time; its correction reaches the phone', async () => {
  const { accounts, trip, open, path, params } = await shareTrip();
  const [ann, phone] = await Promise.all([
    open({ as: accounts.ann, path }),
    open({ as: accounts.ann, path, kind: 'phone' }),
  ]);
  const [feed, onPhone] = [feedOf(ann), feedOf(phone)];
  await ann.isReadyForOffline(trip);
  await ann.card('Flights').click();
  await ann.goOffline();
  await feed.box.click();
  await ann.page.keyboard.type('On Tuseday <b>?\nNot sent yet');
  await ann.keys('Escape');
  await feed.has('On Tuseday <b>?');
  await ann.reload();
  await feed.has('On Tuseday <b>?');
  await feed.box.getByText('Not sent yet').waitFor();
  await ann.card('Flights').getByText('1', { exact: true }).waitFor();

  const body = { message: 'Any day' };
  await accounts.bob.call('POST users/me/lists/:listAllId/entries/:entryAllId/activities', { params, body });
  await phone.card('Flights').tap();
  await onPhone.has('Any day');
  await ann.goOnline();
  await ann.hasSaved();
  for (const each of [feed, onPhone]) await each.has('Any day', 'On Tuseday <b>?');

  await feed.press('Tuseday', 'Edit');
  await ann.named('textbox', 'Comment').fill('On Tuesday?');
  await ann.keys('Enter');
  await onPhone.has('Any day', 'On Tuesday?');

  await phone.press('Add comment...');
  await onPhone.box.fill('Booked');
  await phone.press('Send');
  await feed.has('Booked', 'Any day', 'On Tuesday?');
  await onPhone.row('Tuesday').tap();
  await phone.press('Delete');
  await phone.answer('Delete');
  for (const each of [feed, onPhone]) await each.has('Booked', 'Any day');
  await feed.box.getByText('Not sent yet').waitFor();
});

test('a correction that the server refuses keeps its words', async () => {
  const { accounts, trip, open, path, params, access } = await shareTrip();
  const body = { message: 'Booked' };
  await accounts.bob.call('POST users/me/lists/:listAllId/entries/:entryAllId/activities', { params, body });
  const makeBob = (roleId: 'readOnlyListUser' | 'commentOnlyListUser') =>
    accounts.ann.call('PUT lists/:listAllId/accesses/:accessAllId', {
      params: { listAllId: trip.id, accessAllId: access.uuid },
      body: { roleId },
    });
  const bob = await open({ as: accounts.bob, path });
  const feed = feedOf(bob);
  await bob.card('Flights').click();
  await feed.press('Booked', 'Edit');
  await bob.goOffline();
  await bob.named('textbox', 'Comment').fill('Booked for two');
  await bob.keys('Enter');
  await feed.has('Booked for two');

  await makeBob('readOnlyListUser');
  await bob.goOnline();
  await bob.answer('Cancel');
  await feed.has('Booked');
  await makeBob('commentOnlyListUser');
  await feed.box.getByText('Booked for two').waitFor();
});

test('what somebody types outlasts the comment that it answers, and the archiving and deletion of its task', async () => {
  const { accounts, trip, open, path, params } = await shareTrip();
  const { ann } = accounts;
  const question = await ann.call('POST users/me/lists/:listAllId/entries/:entryAllId/activities', {
    params,
    body: { message: 'Which seats?' },
  });
  const bob = await open({ as: accounts.bob, path });
  const feed = feedOf(bob);
  const count = bob.card('Flights').getByText('1', { exact: true });
  await bob.card('Flights').click();
  await bob.page.getByPlaceholder('Add subtask...').fill('Passports');

  await feed.press('Which seats?', 'Reply');
  await bob.hasFocusOn(bob.named('textbox', 'Reply...'));
  await count.waitFor();
  await ann.call('DELETE lists/:listAllId/activities/:activityAllId', {
    params: { ...params, activityAllId: question.uuid },
  });
  await count.waitFor({ state: 'detached' });
  await bob.page.keyboard.type('aisle\n');
  const answer = `@${ann.user.username} aisle`;
  await feed.has(answer);

  await feed.box.click();
  await bob.page.keyboard.type('Or the');
  await ann.call('DELETE lists/:listAllId/entries/:entryAllId', { params, body: {} });
  await bob.card('Flights').waitFor({ state: 'detached' });
  await bob.page.keyboard.type(' train\n');
  await feed.has('Or the train', answer);
  await bob.hasSaved();

  // A push tells of the deletion, and then the next synchronization. Bob writes on.
  await bob.page.getByPlaceholder('Add subtask...').press('End');
  await ann.call('DELETE lists/:listAllId/deprecated-entries/:entryAllId', { params });
  await ann.call('PUT lists/:listAllId', { params, body: { name: 'Journey' } });
  await bob.listRow('Journey').waitFor();
  await bob.page.evaluate(listId => voxnik.triggerListSynchronization({ listId }), trip.id);
  await bob.page.keyboard.type(' and visas');
  await bob.keys('Escape');
  const farewell = bob.page.getByRole('alertdialog', { name: 'This item was deleted.' });
  await farewell.getByText('Passports and visas').waitFor();
});

test('a click on "Send" sends a comment whose task has been moved meanwhile', async () => {
  const { accounts, open, path, params } = await shareTrip();
  const { inbox, call } = accounts.ann;
  const ann = await open({ as: accounts.ann, path });
  const feed = feedOf(ann);
  await ann.card('Flights').click();
  await feed.box.click();
  await ann.page.keyboard.type('Booked');
  await call('PUT lists/:listAllId/moveToList/:targetListAllId', {
    params: { ...params, targetListAllId: inbox.id },
    body: { listEntryUuids: [params.entryAllId] },
  });
  await ann.card('Flights').waitFor({ state: 'detached' });
  await ann.press('Send');
  await ann.openList(inbox.name);
  await ann.card('Flights').click();
  await feed.has('Booked');
});

test('people mention and answer each other, and read who changed what, live and in their own formats', async () => {
  const { accounts, trip, open, path, params } = await shareTrip();
  await accounts.ann.call('PUT users/me/settings', { body: { language: 'en', dateFormat: 'DD.MM.YYYY' } });
  const [ann, bob] = await Promise.all([open({ as: accounts.ann, path }), open({ as: accounts.bob, path })]);
  const [anns, bobs] = [feedOf(ann), feedOf(bob)];
  const [annName, bobName] = [accounts.ann.user.username, accounts.bob.user.username];
  await ann.card('Flights').click();

  // Enter takes the person and does not send.
  await anns.box.click();
  await ann.page.keyboard.type('Ask @bO');
  await ann.named('option', `Bob (${bobName})`).waitFor();
  await ann.page.keyboard.type('\nfirst\n');
  const question = `Ask @${bobName} first`;
  await anns.has(question);

  await bob.press(/^Conversations/);
  await bobs.press(question, 'Reply');
  await bob.hasFocusOn(bob.named('textbox', 'Reply...'));
  await bob.page.keyboard.type('yes\n');
  const talk = [`@${annName} yes`, question];
  for (const each of [anns, bobs]) await each.has(...talk);
  await bobs.showTab('Changes');
  await bobs.row('Ann created collection Trip').waitFor();
  await bobs.showTab('Comments');
  await bob.named('link', 'Flights', bobs.row(question)).click();
  await bob.details.waitFor();

  await anns.showTab('Activities');
  const fields = await accounts.bob.call('GET lists/:listAllId/elements', { params: { listAllId: trip.id } });
  const due = fields.find(field => field.resourceTags.some(({ tag }) => tag === 'dueDate'))!;
  const body = { [`${due.uuid}_date`]: '2031-03-14T00:00:00.000Z', [`${due.uuid}_hasTime`]: false };
  await accounts.bob.call('PUT lists/:listAllId/entries/:entryAllId', { params, body });
  await anns.row(`Bob changed ${due.name} to "14.03.2031"`).waitFor();

  // A picture that is dropped on the box mentions its person, and on a card assigns them.
  const picture = anns.row('yes').getByRole('img', { name: 'Bob' });
  async function carryPicture(target: typeof picture) {
    await picture.hover();
    await ann.page.mouse.down();
    await ann.carryTo(target);
  }
  await anns.box.fill('Thanks');
  await carryPicture(ann.card('Flights'));
  await ann.keys('Escape');
  await ann.page.mouse.up();
  for (const target of [anns.box, ann.card('Hotel')]) {
    await carryPicture(target);
    await ann.page.mouse.up();
  }
  await anns.box.getByText(`Thanks @${bobName}`).waitFor();
  await ann.card('Hotel').getByRole('img', { name: 'Bob' }).waitFor();
  expect(await ann.card('Flights').getByRole('img', { name: 'Bob' }).count()).toBe(0);
});
