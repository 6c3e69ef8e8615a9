import { expect, test } from 'vitest';
import { createPerson } from '../server/accounts/createAccount';
import { change } from '../server/core/change';
import { found, hire } from '../server/organizations/testing/found';
import { setRole } from '../server/sharing/accessChanges';
import { startApp } from './testing/startApp';

test('a folder is shared with a group, whose people come and go with it; one gets a role of their own', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const owner = await server.register('Ann', { appType: 'base' });
  const params = found(server, owner);
  const home = await owner.call('POST workspaces', { body: { name: 'Home' } });
  const garden = await owner.createList('Garden', home.id);
  const [bobsAccount, cysAccount] = [await hire(server, owner, params, 'Bob'), await hire(server, owner, params, 'Cy')];
  const createGroup = async (name: string) =>
    (await owner.call('POST organizations/:organizationId/groups', { params, body: { name } })).group.id;
  const [design, freelancers] = [await createGroup('Design'), await createGroup('Freelancers')];
  await owner.call('POST organizations/:organizationId/groups/:groupId/subgroups', {
    params: { ...params, groupId: design },
    body: { subgroupId: freelancers },
  });
  const cyAsFreelancer = { ...params, groupId: freelancers, userId: cysAccount.user.id };
  const [ann, bob, cy] = await Promise.all([
    open({ site: 'base', as: owner, path: `/c/${garden.shortId}` }),
    open({ site: 'base', as: bobsAccount }),
    open({ site: 'base', as: cysAccount }),
  ]);
  for (const device of [bob, cy]) {
    await device.press('Install');
    await device.press('Navigation');
  }
  const colleaguesOwn = '[My Lists] Inbox [My Workspace]';

  await ann.press('Navigation');
  await ann.named('heading', 'Home', ann.panel).hover();
  await ann.panel.getByRole('button', { name: 'Settings' }).first().click();
  await ann.press('Access 1 user');
  await ann.press('Add Member');
  await ann.dialog.getByRole('searchbox').fill('bob@firm.example');
  await ann.press('Bob');
  await ann.press('Add group');
  await ann.press('Design');
  await ann.named('button', 'Access 2 users and 1 group').waitFor();
  await ann.hasMembers('Ann (Folder Owner)', 'Bob (Folder Member)');
  await bob.hasLists(`[Home] Garden ${colleaguesOwn}`);

  await cy.hasLists(colleaguesOwn);
  await owner.call('POST organizations/:organizationId/groups/:groupId/users', {
    params: cyAsFreelancer,
    body: { userId: cysAccount.user.id },
  });
  await cy.hasLists(`[Home] Garden ${colleaguesOwn}`);
  await cy.listRow('Garden').click();
  await cy.named('textbox', 'Add Task...').waitFor();

  await ann.press('Design Folder Member');
  await ann.named('option', /^Folder Guest/).click();
  await ann.press('Save');
  await ann.named('button', 'Design Folder Guest').waitFor();
  await cy.named('textbox', 'Add Task...').waitFor({ state: 'detached' });

  // Somebody without an address, as an import leaves them.
  change(server.context, { user: null, appType: 'base' }, c =>
    setRole(c, { workspaceId: home.id }, createPerson(c, 'Max').id, 'workspaceUser'),
  );
  await ann.press('Invite');
  await ann.send({ Email: 'max@example.com' });
  await ann.hasMembers('Ann (Folder Owner)', 'Bob (Folder Member)', 'Max (Folder Editor · Invitation Pending)');
  await ann.press('Remove Max');
  await ann.answer('Remove');
  await ann.hasMembers('Ann (Folder Owner)', 'Bob (Folder Member)');
  await ann.press('Done');

  await ann.press('Members: 3');
  await ann.hasMembers('Ann (List Owner)', 'Bob (Folder Member)', 'Cy (Folder Guest )');
  await ann.press(/^Cy/);
  await ann.named('option', /^List Editor/).click();
  await ann.press('Save');
  await ann.hasMembers('Ann (List Owner)', 'Cy (List Editor)', 'Bob (Folder Member)');
  await cy.named('textbox', 'Add Task...').waitFor();

  await ann.press('Manage Accesses');
  await ann.sees('Make the collection visible to workspace "Home": 2 users and 1 group.');
  await ann.named('button', 'Access 3 users and 1 group').waitFor();
  await ann.named('switch', /^Workspace Access/).click();
  await ann.named('button', 'Access 2 users').waitFor();
  await bob.hasLists(`[Home] ${colleaguesOwn}`);
  await ann.named('switch', /^Workspace Access/).click();
  await bob.hasLists(`[Home] Garden ${colleaguesOwn}`);
  await ann.press('Remove Cy');
  await ann.answer('Remove');
  await cy.named('textbox', 'Add Task...').waitFor({ state: 'detached' });
  await cy.hasLists(`[Home] Garden ${colleaguesOwn}`);

  await owner.call('DELETE organizations/:organizationId/groups/:groupId/users/:userId', { params: cyAsFreelancer });
  await cy.hasLists(colleaguesOwn);
  expect(await cy.page.getByRole('main').getByText('Garden').count()).toBe(0);
});
