import { expect, test } from 'vitest';
import { found, hire } from '../server/organizations/testing/found';
import { startApp } from './testing/startApp';

test('a new colleague joins by mail, and reaches a folder for as long as they are in a subgroup', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const owner = await server.register('Ann');
  const params = found(server, owner);
  const bea = await hire(server, owner, params, 'Bea');
  const ann = await open({ as: owner, path: '/organization' });
  const { field, named, press, sees, send } = ann;

  await press('Users');
  await press('Create User');
  await send({ Email: 'cara@firm.example, dan@firm.example', Name: 'Cara' });
  await sees('Please enter a valid email address.');
  await send({ Email: 'bea@firm.example' });
  await sees(/already/);
  await send({ Email: 'cara@firm.example' });
  await press(/^Cara/);

  const cara = await open({ path: server.mails().at(-1)!.link });
  await cara.send({ 'Choose your password': 'blue6pears' });
  await cara.sees('Password confirmation required!');
  await cara.send({ 'Choose your password': 'blue6pears', 'Confirm password': 'blue6pears' });
  await cara.send({ Password: 'blue6pears' });
  await cara.hasLists('Inbox');

  const roles = async () =>
    (await owner.call('GET organizations/:organizationId/users', { params })).users.map(({ roleId }) => roleId);
  await press('Default');
  await named('option', /^Organization Admin/).click();
  await expect.poll(roles).toEqual(['organizationOwner', null, 'organizationAdmin']);
  await press('Organization Admin');
  await named('option', /^Default/).click();
  await expect.poll(roles).toEqual(['organizationOwner', null, null]);

  await press('Add user to group');
  await press('Create Group');
  await send({ Name: 'Juniors' });
  await named('button', 'Remove user from group').waitFor({ state: 'attached' });
  await press('Groups');
  await press('Create Group');
  await send({ Name: 'Sales' });
  await press(/^Sales/);
  const { groups } = await owner.call('GET organizations/:organizationId/accesses', { params });
  const sales = groups.find(({ name }) => name === 'Sales')!;
  const folder = await owner.call('POST workspaces', { body: { name: 'Work' } });
  await owner.createList('Plans', folder.id);
  await owner.call('POST workspaces/:workspaceAllId/accesses', {
    params: { workspaceAllId: folder.id },
    body: { groupId: sales.id },
  });

  await named('textbox', 'Description').fill('Sells\nthings');
  await press('Add User');
  await press('Bea');
  await press('Add Subgroup');
  await press('Juniors');
  await cara.hasLists('Inbox [Work] Plans');

  await owner.call('PUT organizations/:organizationId/groups/:groupId', {
    params: { ...params, groupId: sales.id },
    body: { name: 'Marketing' },
  });
  await named('heading', 'Marketing').waitFor();
  await field('Group Name').click();
  await press('Remove subgroup from group');
  await cara.hasLists('Inbox');
  const { groups: kept } = await owner.call('GET organizations/:organizationId/accesses', { params });
  expect(kept).toContainEqual({ ...sales, name: 'Marketing', description: 'Sells\nthings', userIds: [bea.id] });
});

test('whoever may make no folders is offered none', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const owner = await server.register('Ann');
  const params = found(server, owner);
  const bea = await hire(server, owner, params, 'Bea');
  await bea.createList('Plans');
  await bea.call('POST workspaces', { body: { name: 'Work' } });
  const body = { userId: bea.id, roleId: 'organizationEditor' } as const;
  await owner.call('POST organizations/:organizationId/accesses', { params, body });
  const { listRow, named, press, page } = await open({ as: bea });

  await listRow('Plans').click({ button: 'right' });
  await named('menuitem', 'Duplicate List').waitFor();
  expect(await named('menuitem', 'Move to new Folder').count()).toBe(0);
  await page.keyboard.press('Escape');
  await press('Create List');
  await press(bea.folder.name);
  await page.getByRole('option', { name: bea.folder.name }).waitFor();
  expect(await named('button', 'Create New Folder').count()).toBe(0);
});

test('a member is told who keeps their lists before they leave, and the owner that the account has to stay', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const owner = await server.register('Ann');
  const bea = await hire(server, owner, found(server, owner), 'Bea');
  const member = await open({ as: bea });
  await member.fromUserMenu(`Bea ${bea.email}`);
  await member.press('Delete Account');
  await member.field('Password...').waitFor();
  await member.sees(/Firm keeps all of your lists/);

  const ann = await open({ as: owner });
  await ann.fromUserMenu(`Ann ${owner.email}`);
  await ann.press('Delete Account');
  await ann.sees('You own an organization with other members, so your account cannot be deleted.');
  expect(await ann.page.getByText('Are you sure you want to leave').count()).toBe(0);
});

test.each(['Overview', 'Users'])('who loses their role is told why the page %s closes', async tab => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const owner = await server.register('Ann');
  const params = found(server, owner);
  const bea = await hire(server, owner, params, 'Bea');
  const body = { userId: bea.id, roleId: 'organizationAdmin' } as const;
  const { access } = await owner.call('POST organizations/:organizationId/accesses', { params, body });
  const { press, sees, hasNoDialog } = await open({ as: bea, path: '/organization' });
  await press(tab);
  await owner.call('DELETE organizations/:organizationId/accesses/:accessAllId', {
    params: { ...params, accessAllId: access.id },
  });
  await sees('Your role in Firm was changed, so you can no longer open these settings.');
  await hasNoDialog();
});
