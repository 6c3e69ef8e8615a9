import { expect, test } from 'vitest';
import { testPassword } from '../server/testing/startTestServer';
import { addTasks } from './testing/addTasks';
import { onServer } from './testing/onServer';
import { settingsOf } from './testing/settingsOf';
import { startApp } from './testing/startApp';

test('a list of the general app is connected by its owner, and a member is told to ask', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const [annAccount, bobAccount] = [await server.register('Ann'), await server.register('Bob')];
  const base = server.callerWith(annAccount.token, 'base');
  const { id: workspaceAllId } = await base.call('POST workspaces', { body: { name: 'Team' } });
  const plan = await base.call('POST workspaces/:workspaceAllId/lists', {
    params: { workspaceAllId },
    body: { name: 'Plan' },
  });
  addTasks(server, plan.id, ['Budget', 'Venue']);
  await annAccount.share(plan, bobAccount);
  const path = `/c/${plan.shortId}`;

  const bob = await open({ as: bobAccount, path });
  await bob.sees('only an admin of its folder can connect it');
  await bob.press('Cancel');
  await bob.address().toContain(bobAccount.inbox.shortId);

  const ann = await open({ as: annAccount, path });
  await ann.sees('Do you want to connect "Plan" to Voxnik To Do?');
  await ann.press('Connect');
  await ann.sees('Please choose or create a field for "Stage"');
  await ann.press('Create: Stage');
  await ann.sees('Label Matching');
  await ann.press('Connect');
  await ann.hasLists('Inbox [Team] Plan');
  await ann.hasTasks('Budget', 'Venue');
  await ann.tick('Budget');
  await ann.hasTasks('Venue', '✓Budget');
  await bob.named('link', /^Plan/, bob.panel).click();
  await bob.hasTasks('Venue', '✓Budget');
});

test('settings take effect, and uninstalling spares a list that was handed over', async () => {
  const { server, open } = await startApp();
  const [annAccount, bobAccount] = [await server.register('Ann'), await server.register('Bob')];
  const party = await annAccount.createList('Party');
  addTasks(server, party.id, ['Cake']);
  addTasks(server, annAccount.inbox.id, ['Milk']);
  await annAccount.share(party, bobAccount);
  await annAccount.call('PUT users/me/settings', { body: { sortedWorkspaceIds: [annAccount.folder.id] } });
  const ann = await open({ as: annAccount });

  await ann.fromUserMenu('Settings');
  await ann.named('switch', 'Sound').click();
  await ann.press('Reset sort order of folders');
  await ann.sees('Your folders are ordered by the default sort order.');
  await ann.press('Add Tasks');
  await ann.named('option', 'Bottom of List').click();
  expect(await ann.named('button', 'Uninstall').count()).toBe(0);
  await ann.press('Notifications');
  await ann.named('button', 'Manage Subscriptions').waitFor();
  await ann.press('Done');
  await ann.hasNoDialog();
  await ann.add('Bread');
  await ann.hasTasks('Milk', 'Bread');
  await ann.hasSaved();
  const { settings } = await annAccount.call('POST users/me/app-instances', { body: { appType: 'base' } });
  expect(settings).toMatchObject({ soundEnabled: false, defaultSortOrderForNewEntries: 'highest' });

  async function uninstallWith(password: string) {
    await ann.page.getByPlaceholder('Password...').fill(password);
    await ann.press('Uninstall');
  }
  await settingsOf(ann).open('General');
  await ann.press('Uninstall');
  await ann.press(/^Party/);
  await ann.press('Bob');
  await ann.answer('OK');
  await ann.sees('Ownership transferred successfully.');
  await ann.dialog.getByText('Party').first().waitFor({ state: 'detached' });
  await ann.press('Continue');
  await uninstallWith('a typing error');
  await ann.sees('The password is incorrect');

  // Nothing is lost: the device's own copy still opens without the server.
  await ann.goOffline();
  await ann.reload();
  await ann.hasTasks('Milk', 'Bread');
  await ann.goOnline();

  await settingsOf(ann).open('General');
  await ann.press('Uninstall');
  await ann.sees('This uninstalls Voxnik To Do');
  await ann.press('Continue');
  await Promise.all([ann.page.waitForEvent('load'), uninstallWith(testPassword)]);
  await ann.press('Install');
  await ann.box.waitFor();
  expect(await annAccount.outcome('GET lists/:listAllId', { params: { listAllId: annAccount.inbox.id } })).toBe('C2');
  await ann.hasTasks();
  await onServer(bobAccount).hasTasks(party, 'Cake');
});
