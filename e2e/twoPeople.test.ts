/*
 * Plays two people, Ann and Bob, who change and share the same lists on separate screens, and
 * checks what each of them gets to see. Accounts and lists are mostly set up through the API,
 * while the changes under test go through the screens. A step on one screen is often followed by a
 * wait on the other, and these waits keep the order of events fixed.
 */
import { expect, test } from 'vitest';
import type { RoleId } from '@/shared/constants/roles';
import { createPerson } from '../server/accounts/createAccount';
import { change as changeOnServer } from '../server/core/change';
import { setRole } from '../server/sharing/accessChanges';
import { addTasks } from './testing/addTasks';
import { fingerOn } from './testing/finger';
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
  // Ann opens without the path, because the list is not shared with her yet. Sharing comes after
  // both screens are open, so her screen has to pick up the new list by itself.
  const [ann, bob] = await Promise.all([open({ as: accounts.ann }), open({ as: accounts.bob, path })]);
  const { access } = await accounts.bob.share(party, accounts.ann);
  await ann.openList('Party');
  // Callers take Ann offline later, so her device must hold both lists first; without this wait
  // she could lack them once the connection is gone.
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

  // Nothing from elsewhere replaces what somebody is typing, and both titles stay.
  await ann.card('Music').click({ button: 'right' });
  await ann.page.keyboard.type(' for');
  await bob.rename('Music', 'Band');
  await ann.card('Band').waitFor({ state: 'attached' });
  // Ann started from Music and ends with "Music for dancing", while Bob made it Band. Neither
  // wins: the titles are joined with a slash, the one that was saved first in front.
  await ann.page.keyboard.type(' dancing\n');
  await bob.card('Band / Music for dancing').waitFor();

  await ann.card('Cake').click();
  await ann.writeNotes('Chocolate\n');
  await bob.card('Cake').click();
  await bob.writeNotes('Lemon');
  await bob.keys('Control+Enter');
  await bob.rename('Cake', 'Big cake');
  // Ann's cursor is still in the notes. The new title shows that Bob's changes arrive meanwhile,
  // and what she types next must still go to the end of her own text.
  await ann.card('Big cake').waitFor();
  await ann.page.keyboard.type('with cream');
  await ann.card('Chairs').click();
  await bob.card('Big cake').click();
  // Text search reads line breaks as spaces, so this finds both notes, Bob's Lemon first and Ann's
  // two lines after it.
  await bob.details.getByText('Lemon Chocolate with cream').waitFor();

  await bob.drag(bob.card('Chairs'), bob.card('Balloons'), 0.2);
  await bothHave('Chairs', 'Balloons', 'Big cake', 'Band / Music for dancing', '✓Lights');

  // Ann and Bob now change the same tasks in different respects: she renames Balloons and he ticks
  // it, she ticks "Big cake" and he renames it. Both changes survive, which gives "✓Red balloons"
  // and "✓Small cake", while the task that Bob archives is gone for both.
  await ann.goOffline();
  await ann.rename('Balloons', 'Red balloons');
  await ann.tick('Big cake');
  await ann.fromMenuOf(ann.card('Chairs'), 'Mark as Starred');
  await ann.add('Napkins');
  await bob.tick('Balloons');
  await bob.rename('Big cake', 'Small cake');
  await bob.fromMenuOf(bob.card('Band / Music for dancing'), 'Archive');
  await bob.hasTasks('Chairs', 'Small cake', '✓Balloons', '✓Lights');
  // Bob's changes must be on the server before Ann returns, so that hers meet a state that has
  // moved on.
  await bob.hasSaved();
  await ann.goOnline();

  // A star is one's own.
  await ann.hasTasks('Napkins', 'Chairs★', '✓Small cake', '✓Red balloons', '✓Lights');
  await bob.hasTasks('Napkins', 'Chairs', '✓Small cake', '✓Red balloons', '✓Lights');

  await bob.openSettingsOf('Party');
  await bob.send({ 'List name': 'Birthday' });
  await ann.hasLists('Inbox [Shared Lists] Birthday');
  // The address follows the new name of the list without Ann doing anything.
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
  // Ann is offline, so the second window can only have the new title from the device itself, not
  // from the server.
  await second.hasTasks('Cake', 'Loud music');
  // The role is taken away while the rename still waits, so the refusal comes when Ann returns.
  await giveAnnRole('readOnlyListUser');
  await ann.goOnline();

  for (const window of [ann, second]) await window.sees(/did not get saved: Loud music.*don't have permission/s);
  await second.page.bringToFront();
  // One answer is enough for both windows. Cancel gives up the rename, so Music has its old title
  // back, and the first window's dialog closes unanswered.
  await second.answer('Cancel');
  await second.hasTasks('Cake', 'Music');
  await second.page.close();
  await ann.hasNoDialog();
  // The refused rename does not hold up the task that was added after it: the server itself is
  // asked for the Inbox.
  await onServer(accounts.ann).hasTasks(accounts.ann.inbox, 'Buy a present');

  await ann.openList('Party');
  await ann.card('Cake').click({ button: 'right' });
  await ann.hasMenu('Mark as Starred', 'Copy to List', 'Subscribe');
  expect(await ann.page.getByRole('textbox').count()).toBe(0);
  await ann.keys('Escape');
  // From here a reader tries ticking, moving within the list, moving to the Inbox and deleting.
  // Nothing may happen, which the task list shows at the end, after hasSaved.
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
  // The notes stay in the field until Control+Enter. By then Bob's deletion has reached Ann, so
  // her text has no task left to go to and must be shown to her.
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
  await ann.details.waitFor({ state: 'detached' });

  // With the settings of the list open, its removal also has to close that dialog and lead to a
  // list that is left.
  await ann.openSettingsOf('Party');
  await removeAnn();
  await ann.sees('"Party" was archived or is no longer shared with you.');
  await ann.hasNoDialog();
  await ann.hasLists('Inbox');
  await ann.hasTasks('Buy a present');
});

test('whoever leaves a list hears nothing of a loss', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const party = await ann.createList('Party');
  await ann.share(party, bob);
  const { press, answer, hasLists, page } = await open({ as: bob, path: `/c/${party.shortId}` });
  await press('Members: 2');
  await press('Remove Bob');
  await answer('Remove');
  await hasLists('Inbox');
  // In the test above, being removed brings this message; leaving by oneself must not. count looks
  // only once, so the shorter row of lists is awaited first.
  expect(await page.getByText('no longer shared').count()).toBe(0);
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
  // The second press confirms. The dialog's tabs have to be gone before the next step, or it could
  // still hit the dialog that is closing.
  async function change() {
    await press('Change');
    await ann.answer('Change');
    await page.getByRole('tablist').waitFor({ state: 'detached' });
  }

  await press('Create List');
  await ann.field('Name').fill('Party');
  await findMember(accounts.bob.email);
  await press('Bob');
  // Nobody has this address, so an invitation is offered, and the name Cy Young comes from the
  // part before the @.
  await findMember('cy.young@example.com');
  await press('Invite "cy.young@example.com" to Voxnik');
  await press('Send Invitation');
  await named('group', 'Cy Young').waitFor();
  await press('Create');
  await bob.openList('Party');
  await expect.poll(() => server.mails().map(({ to }) => to)).toContain('cy.young@example.com');
  // Each new task goes on top, so the order on screen is the reverse of this one.
  await bob.add('Buy ice', 'Buy cups', 'Cook');
  await ann.hasTasks('Cook', 'Buy cups', 'Buy ice');

  // A few chosen tasks need no connection.
  await ann.goOffline();
  await ann.toggleSelected('Cook', 'Buy ice');
  await ann.keys('Enter');
  // Change stays disabled until there is something to set; and() narrows the button to one that is
  // also disabled.
  await named('button', 'Change').and(page.locator(':disabled')).waitFor();
  await press('Title');
  await named('option', 'Assigned To').click();
  await press('Add a member...');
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
  // The dialog kept its values through the refusal, so Change works now without filling in
  // anything again.
  await change();
  await bob.hasTasks('Cook', 'Order cups', 'Order ice');
  const assigned = bob.page.locator('.voxnik-badge:has(.voxnik-badge-control-persons) .voxnik-badge-element-heading');
  // These are the two tasks that were assigned offline, Cook and "Buy ice", the latter renamed
  // since. "Buy cups" was not chosen and so has nobody.
  expect(await assigned.allInnerTexts()).toEqual(['Cook', 'Order ice']);
  // The Inbox was the open list during the replacing, and its "Buy stamps" would have matched too;
  // it keeps its title.
  await ann.hasTasks('Buy stamps');

  await press('Duplicate List');
  await press('Clone');
  await named('heading', 'Party (copy)').waitFor();
  await ann.hasNoDialog();
  await ann.hasTasks('Cook', 'Order cups', 'Order ice');
});

test('a list is shared from its bar: the other sees it come, loses and gains rights, takes it over and lets go', async () => {
  const { server, open } = await startApp();
  const accounts = { ann: await server.register('Ann'), bob: await server.register('Bob') };
  const party = await accounts.bob.createList('Party');
  addTasks(server, party.id, ['Cake']);
  const [ann, bob] = await Promise.all([
    open({ as: accounts.ann, kind: 'phone' }),
    open({ as: accounts.bob, path: `/c/${party.shortId}` }),
  ]);
  const finger = await fingerOn(ann.page);
  const invitations = () => server.mails().filter(({ to }) => to === 'cy@example.com').length;

  // By keyboard.
  await bob.named('button', 'Share').press('Enter');
  await bob.hasMembers('Bob (List Owner)');
  await bob.named('button', 'Add Member').press('Enter');
  await bob.hasFocusOn(bob.dialog.getByRole('searchbox'));
  await bob.page.keyboard.type(accounts.ann.email);
  // Enter takes the person found, so the result has to be there first.
  await bob.named('button', 'Ann').waitFor();
  await bob.keys('Enter');
  await bob.hasMembers('Bob (List Owner)', 'Ann (List Member)');
  await finger.tap(ann.listRow('Party'));
  await ann.box.waitFor();
  await finger.tap(ann.named('button', 'Share'));
  await ann.named('button', 'Add Member').waitFor();

  await bob.named('button', /^Ann/).press('Enter');
  await bob.named('option', /^List Guest/).waitFor();
  // Three steps down lead to List Guest, Enter chooses it and Control+Enter saves. Another order
  // of the roles would need another number of steps.
  await bob.keys('ArrowDown', 'ArrowDown', 'ArrowDown', 'Enter', 'Control+Enter');
  await bob.hasFocusOn(bob.named('button', 'Ann List Guest'));
  await ann.hasMembers('Bob (List Owner)', 'Ann (List Guest)');
  await expect.poll(() => ann.dialog.getByRole('button').allInnerTexts()).toEqual(['Done']);
  await finger.tap(ann.named('button', 'Done'));
  await ann.hasNoDialog();
  expect(await ann.box.count()).toBe(0);

  // Going back invites nobody, and what cannot be sent stays as it was typed.
  await bob.press('Add Member');
  await bob.dialog.getByRole('searchbox').fill('cy@example.com');
  await bob.press(/^Invite "cy/);
  await bob.press('Add Member to List');
  await bob.press(/^Invite "cy/);
  await bob.goOffline();
  await bob.send({ Name: 'Cy Young' });
  await bob.page.getByRole('alert').getByText('not available offline').waitFor();
  await bob.goOnline();
  // What failed offline is not sent later by itself; only the second press on Send Invitation
  // sends the one mail.
  expect(invitations()).toBe(0);
  await bob.press('Send Invitation');
  await bob.hasMembers('Bob (List Owner)', 'Cy Young (List Member · Invitation Pending)', 'Ann (List Guest)');
  await expect.poll(invitations).toBe(1);

  await bob.press(/^Cy Young/);
  await bob.named('option', 'None Cannot access the list.').click();
  expect(await bob.named('button', 'Transfer Ownership').count()).toBe(0);
  await bob.press('Save');
  // Declining the question puts the choice back to List Member, so None has to be chosen again.
  await bob.answer('Cancel');
  await bob.page.getByRole('option', { name: /^List Member/, selected: true }).waitFor();
  await bob.named('option', /^None/).click();
  await bob.press('Save');
  await bob.answer('Remove');
  await bob.hasMembers('Bob (List Owner)', 'Ann (List Guest)');

  await bob.press(/^Ann/);
  await bob.press('Transfer Ownership');
  await bob.answer('OK');
  await bob.sees('Ownership transferred successfully.');
  await bob.hasMembers('Ann (List Owner)', 'Bob (List Member)');
  expect(await bob.named('button', 'Remove Ann').count()).toBe(0);
  await ann.box.waitFor();

  // The list lies in Bob's folder, so without a role of his own in it he has the folder's.
  await finger.tap(ann.named('button', 'Share'));
  await finger.swipeLeft(ann.named('button', /^Bob/));
  await finger.tap(ann.named('button', 'Remove Bob'));
  await ann.answer('Remove');
  await ann.hasMembers('Ann (List Owner)');
  await bob.hasMembers('Ann (List Owner)', 'Bob (Folder Owner)');
});

test('a folder is shared, one of its lists gets a role of its own, and both are taken back', async () => {
  const { server, open } = await startApp();
  const accounts = { ann: await server.register('Ann'), bob: await server.register('Bob') };
  const home = await accounts.bob.call('POST workspaces', { body: { name: 'Home' } });
  const garden = await accounts.bob.createList('Garden', home.id);
  await accounts.bob.createList('Repairs', home.id);
  const [ann, bob] = await Promise.all([
    open({ as: accounts.ann }),
    open({ as: accounts.bob, path: `/c/${garden.shortId}` }),
  ]);
  async function openFolderMembers(who: typeof ann) {
    await who.named('heading', 'Home', who.panel).hover();
    await who.named('button', 'Settings', who.panel).click();
    await who.press(/^Access \d/);
  }
  async function close(who: typeof ann) {
    await who.press('Done');
    await who.hasNoDialog();
  }

  await openFolderMembers(bob);
  await bob.press('Add Member');
  await bob.dialog.getByRole('searchbox').fill(accounts.ann.email);
  await bob.press('Ann');
  await bob.named('button', 'Access 2 users').waitFor();
  await ann.hasLists('Inbox [Home] Garden Repairs');
  await bob.press(/^Ann/);
  await bob.named('option', /^Folder Guest/).click();
  await bob.press('Members');
  await bob.hasMembers('Bob (Folder Owner)', 'Ann (Folder Guest)');
  await close(bob);
  await ann.openList('Garden');
  await ann.box.waitFor({ state: 'detached' });

  await bob.press('Members: 2');
  await bob.hasMembers('Bob (List Owner)', 'Ann (Folder Guest)');
  // Ann's access comes from the folder, so it cannot be removed at the list. A role of her own
  // there takes precedence over it, and she can add tasks.
  expect(await bob.named('button', 'Remove Ann').count()).toBe(0);
  await bob.press(/^Ann/);
  await bob.named('option', /^List Editor/).click();
  await bob.press('Save');
  await ann.add('Mow');
  await bob.hasTasks('Mow');

  // Somebody without an address, as an import leaves them.
  changeOnServer(server.context, { user: null, appType: 'todos' }, c =>
    setRole(c, { listId: garden.id }, createPerson(c, 'Max').id, 'listUser'),
  );
  await bob.press('Manage Accesses');
  await bob.press('Invite or match');
  await bob.press('Invite "Max" to Voxnik');
  await bob.send({ Email: 'max@example.com' });
  await bob.hasMembers('Bob (List Owner)', 'Ann (List Editor)', 'Max (List Editor · Invitation Pending)');
  await bob.press('Invite Again');
  await bob.sees('Invitation Sent');
  // The first repeat went through. Two more in a row exceed what is allowed, and still the message
  // must stand there once and not twice.
  await bob.press('Invite Again');
  await bob.press('Invite Again');
  await bob.sees('invited too often');
  expect(await bob.page.getByText('invited too often').count()).toBe(1);
  await bob.answer('OK');
  await close(bob);

  await openFolderMembers(bob);
  await bob.goOffline();
  await bob.press('Remove Ann');
  await bob.page.getByRole('alert').getByText('not available offline').waitFor();
  await bob.goOnline();
  await bob.press('Transfer Ownership');
  await bob.press('Ann');
  await bob.answer('OK');
  await bob.hasMembers('Ann (Folder Owner)', 'Bob (Folder Member)');
  await openFolderMembers(ann);
  await ann.press('Transfer Ownership');
  await ann.press('Bob');
  await ann.answer('OK');
  // Bob's dialog has been open all along and shows him as owner again, so he can remove Ann.
  await bob.press('Remove Ann');
  await bob.answer('Remove');
  await ann.hasNoDialog();
  // Repairs goes with the folder. Garden stays because Ann has the role List Editor in it, and
  // without the folder it appears under Shared Lists.
  await ann.hasLists('Inbox [Shared Lists] Garden');

  // Everybody may leave.
  await ann.press('Members: 3');
  await ann.press('Remove Ann');
  await ann.answer('Remove');
  await ann.hasLists('Inbox');
  await ann.hasNoDialog();
  await close(bob);
  // Of the three members Bob, Ann and Max, two are left.
  await bob.named('button', 'Members: 2').waitFor();
});
