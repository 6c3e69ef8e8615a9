import { expect, test } from 'vitest';
import { serviceStandIn } from '../server/import/testing/serviceStandIn';
import { startApp } from './testing/startApp';

test('a Trello board is chosen after signing in there, and becomes a list', async () => {
  const { server, open } = await startApp(await serviceStandIn());
  const ann = await open({ as: await server.register('Ann', { appType: 'base' }), site: 'base' });
  const { page, press, dialog, named } = ann;
  await press('Create List');
  await press(/^Import/);
  // Whoever closes the window by mistake can go there again.
  await ann.context.route('**/1/authorize?*', route => route.fulfill({ body: 'Do you agree?' }), { times: 1 });
  const popup = page.waitForEvent('popup');
  await press('Trello');
  await (await popup).close();
  await ann.sees('Connection to Trello could not be established');
  await press('Retry');
  await ann.sees('Family');
  await ann.sees('My Boards');
  expect(await dialog.getByText('Old').count()).toBe(0);
  await press('Big');
  await press('Trip');
  await ann.context.route('**/lists/import/trello', route => route.abort(), { times: 1 });
  await named('button', 'Import', dialog).click();
  await named('button', 'Okay').click();
  await named('button', 'Import', dialog).click();
  await ann.hasNoDialog();
  await press('Navigation');
  await ann.openList('Trip');
  await ann.hasTasks('Book a train', 'Find a hotel');
});

test('Asana and Microsoft To Do are reached from the to-do app, and an account can be disconnected', async () => {
  const { server, open } = await startApp(await serviceStandIn());
  const account = await server.register('Ann');
  const ann = await open({ as: account });
  const { page, press, dialog, named } = ann;
  await press('Import from other apps');
  await ann.choose('Asana Import');
  await press('Move house');
  await named('button', 'Import', dialog).click();
  await ann.hasNoDialog();
  await ann.openList('Move house');
  await ann.hasTasks('Pack', 'Paint', '✓Rent a van');

  await press('Import from other apps');
  await ann.choose('Microsoft To Do Import');
  await press('Groceries');
  await press('Garden');
  await named('button', 'Import', dialog).click();
  await ann.hasNoDialog();
  await ann.openList('Groceries');
  await ann.hasTasks('Bake a cake', 'Buy salt');

  await page.goto('/profile');
  await press('Integrations');
  const asana = named('switch', 'Asana');
  await expect.poll(() => asana.isChecked()).toBe(true);
  expect(await named('switch', 'Trello').isChecked()).toBe(false);
  await asana.click();
  await expect.poll(() => asana.isChecked()).toBe(false);
  expect((await account.call('GET users/me')).tokens).toEqual({ asana_token: null });
});
