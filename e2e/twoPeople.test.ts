import { expect, test } from 'vitest';
import type { RoleId } from '@/shared/constants/roles';
import { addTasks } from './testing/addTasks';
import { onServer } from './testing/onServer';
import { screenOf } from './testing/screenOf';
import { startApp } from './testing/startApp';

/** Bob's list "Party", shared with Ann and open on the desktops of both. */
async function shareParty(...titles: string[]) {
  const { server, open } = await startApp();
  const accounts = { ann: await server.register('Ann'), bob: await server.register('Bob') };
  const party = await accounts.bob.createList('Party');
  addTasks(server, party.id, titles);
  const path = `/c/${party.shortId}`;
  const [ann, bob] = await Promise.all([open({ as: accounts.ann }), open({ as: accounts.bob, path })]);
  const { access } = await accounts.bob.share(party, accounts.ann);
  await ann.openList('Party');
  await ann.isReadyForOffline(party, accounts.ann.inbox);
  const params = { listAllId: party.id, accessAllId: access.id };
  return {
    accounts,
    ann,
    bob,
    path,
    giveAnnRole: (roleId: RoleId) =>
      accounts.bob.call('PUT lists/:listAllId/accesses/:accessAllId', { params, body: { roleId } }),
    removeAnn: () => accounts.bob.call('DELETE lists/:listAllId/accesses/:accessAllId', { params }),
  };
}

test('two people work in one list, one of them partly without a connection, and end with the same', async () => {
  const { ann, bob } = await shareParty('Cake', 'Music', 'Chairs', 'Lights');
  const bothHave = (...titles: string[]) => Promise.all([ann.hasTasks(...titles), bob.hasTasks(...titles)]);

  await ann.add('Balloons');
  await bob.tick('Lights');
  await bothHave('Balloons', 'Cake', 'Music', 'Chairs', '✓Lights');

  // Nothing from elsewhere replaces what somebody is typing.
  await ann.card('Music').click({ button: 'right' });
  await ann.page.keyboard.type(' for');
  await bob.rename('Music', 'Band');
  await ann.card('Band').waitFor({ state: 'attached' });
  await ann.page.keyboard.type(' dancing\n');
  await bob.card('Music for dancing').waitFor();

  await ann.card('Cake').click();
  await ann.writeNotes('Chocolate\n');
  await bob.card('Cake').click();
  await bob.writeNotes('Lemon');
  await bob.keys('Control+Enter');
  await bob.rename('Cake', 'Big cake');
  await ann.card('Big cake').waitFor();
  await ann.page.keyboard.type('with cream');
  await ann.card('Chairs').click();
  await bob.card('Big cake').click();
  await bob.details.getByText('Chocolate with cream').waitFor();

  await bob.drag(bob.card('Chairs'), bob.card('Balloons'), 0.2);
  await bothHave('Chairs', 'Balloons', 'Big cake', 'Music for dancing', '✓Lights');

  await ann.goOffline();
  await ann.rename('Balloons', 'Red balloons');
  await ann.tick('Big cake');
  await ann.fromMenuOf(ann.card('Chairs'), 'Mark as Starred');
  await ann.add('Napkins');
  await bob.tick('Balloons');
  await bob.rename('Big cake', 'Small cake');
  await bob.fromMenuOf(bob.card('Music for dancing'), 'Archive');
  await bob.hasTasks('Chairs', 'Small cake', '✓Balloons', '✓Lights');
  await bob.hasSaved();
  await ann.goOnline();

  // A star is one's own.
  await ann.hasTasks('Napkins', 'Chairs★', '✓Small cake', '✓Red balloons', '✓Lights');
  await bob.hasTasks('Napkins', 'Chairs', '✓Small cake', '✓Red balloons', '✓Lights');

  await bob.openSettingsOf('Party');
  await bob.send({ 'List name': 'Birthday' });
  await ann.hasLists('Inbox [Shared Lists] Birthday');
  await ann.address().toMatch(/\/birthday$/);
});

test('a member loses rights: refused changes are put to her once, a reader changes nothing, and the list goes', async () => {
  const { accounts, ann, bob, path, giveAnnRole, removeAnn } = await shareParty('Cake', 'Music');
  const second = screenOf(await ann.openWindow(path));

  await ann.page.bringToFront();
  await ann.goOffline();
  await ann.rename('Music', 'Loud music');
  await ann.openList('Inbox');
  await ann.add('Buy a present');
  await second.hasTasks('Cake', 'Loud music');
  await giveAnnRole('readOnlyListUser');
  await ann.goOnline();

  for (const window of [ann, second]) await window.sees(/did not get saved: Loud music.*don't have permission/s);
  await second.page.bringToFront();
  await second.answer('Cancel');
  await second.hasTasks('Cake', 'Music');
  await second.page.close();
  await ann.hasNoDialog();
  await onServer(accounts.ann).hasTasks(accounts.ann.inbox, 'Buy a present');

  await ann.openList('Party');
  await ann.card('Cake').click({ button: 'right' });
  await ann.hasMenu('Mark as Starred', 'Copy to List');
  expect(await ann.page.getByRole('textbox').count()).toBe(0);
  await ann.keys('Escape');
  await ann.card('Cake').getByRole('checkbox').press('Space');
  await ann.drag(ann.card('Cake'), ann.card('Music'), 0.8);
  await ann.drag(ann.card('Cake'), ann.listRow('Inbox'));
  await ann.toggleSelected('Music');
  await ann.keys('Delete', 'Escape');
  await ann.listRow('Party').click({ button: 'right' });
  await ann.named('menuitem', 'Settings').waitFor();
  expect(await ann.page.getByRole('menuitem', { name: /Move|Duplicate|Archive|Delete|Disconnect/ }).count()).toBe(0);
  await ann.choose('Settings');
  await ann.field('Description').waitFor();
  expect(await ann.dialog.getByRole('textbox', { disabled: false }).count()).toBe(0);
  expect(await ann.dialog.getByRole('button', { name: /Move|delete|Archive List|Icon/ }).count()).toBe(0);
  await ann.press('Done');
  await ann.hasSaved();
  await ann.hasTasks('Cake', 'Music');

  // Notes for a task that was deleted meanwhile are not dropped in silence.
  await giveAnnRole('listUser');
  await ann.box.waitFor();
  await ann.card('Cake').click();
  await ann.writeNotes('Chocolate');
  await bob.card('Cake').click();
  await bob.fromDetailsMenu('Delete Task');
  await bob.answer('Delete');
  await bob.details.waitFor({ state: 'detached' });
  await bob.hasSaved();
  await ann.hasTasks('Music');
  await ann.keys('Control+Enter');
  await ann.sees('did not get saved: Chocolate');
  await ann.answer('Cancel');

  await ann.openSettingsOf('Party');
  await removeAnn();
  await ann.sees('"Party" was archived or is no longer shared with you.');
  await ann.hasNoDialog();
  await ann.hasLists('Inbox');
  await ann.hasTasks('Buy a present');
});

test('a list is made with members, changed in bulk before their eyes, and duplicated', async () => {
  const { server, open } = await startApp();
  const accounts = { ann: await server.register('Ann'), bob: await server.register('Bob') };
  addTasks(server, accounts.ann.inbox.id, ['Buy stamps']);
  const [ann, bob] = await Promise.all([open({ as: accounts.ann }), open({ as: accounts.bob })]);
  const { page, press, named } = ann;
  async function findMember(address: string) {
    await press('Add Member');
    await ann.dialog.getByRole('searchbox').fill(address);
  }
  async function change() {
    await press('Change');
    await ann.answer('Change');
    await page.getByRole('tablist').waitFor({ state: 'detached' });
  }

  await press('Create List');
  await ann.field('Name').fill('Party');
  await findMember(accounts.bob.email);
  await press('Bob');
  await findMember('cy.young@example.com');
  await press('Invite "cy.young@example.com" to Voxnik');
  await press('Send Invitation');
  await named('group', 'Cy Young').waitFor();
  await press('Create');
  await bob.openList('Party');
  await expect.poll(() => server.mails().map(({ to }) => to)).toContain('cy.young@example.com');
  await bob.add('Buy ice', 'Buy cups', 'Cook');
  await ann.hasTasks('Cook', 'Buy cups', 'Buy ice');

  // A few chosen tasks need no connection.
  await ann.goOffline();
  await ann.toggleSelected('Cook', 'Buy ice');
  await ann.keys('Enter');
  await named('button', 'Change').and(page.locator(':disabled')).waitFor();
  await press('Title');
  await named('option', 'Assigned To').click();
  await press('Bob');
  await change();

  // A whole list does. It is the list of the settings, not the open one.
  await ann.openList('Inbox');
  await ann.openSettingsOf('Party');
  await press('Bulk action');
  await named('tab', 'Replace').click();
  await named('textbox', 'Value to replace').fill('Buy');
  await named('textbox', 'Replace with').fill('Order');
  await ann.dialog.getByText('not available offline').waitFor();
  await ann.goOnline();
  await change();
  await bob.hasTasks('Cook', 'Order cups', 'Order ice');
  const assigned = bob.page.locator('.voxnik-badge:has(.voxnik-badge-control-persons) .voxnik-badge-element-heading');
  expect(await assigned.allInnerTexts()).toEqual(['Cook', 'Order ice']);
  await ann.hasTasks('Buy stamps');

  await press('Duplicate List');
  await press('Clone');
  await named('heading', 'Party (copy)').waitFor();
  await ann.hasNoDialog();
  await ann.hasTasks('Cook', 'Order cups', 'Order ice');
});
