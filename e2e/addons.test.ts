import { test } from 'vitest';
import { startApp } from './testing/startApp';

test("a list's add-on is switched on beside its menu, follows what others do, and is removed again", async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const [account, bob] = [await server.register('Ann'), await server.register('Bob')];
  const list = await account.createList('Plans');
  const params = { listAllId: list.id };
  await account.share(list, bob, 'listAdmin');
  const ann = await open({ as: account });
  const { named, press } = ann;
  const isOffered = () => named('button', 'Add: List Themes').waitFor();
  const isOn = () => named('button', 'Add: List Themes').waitFor({ state: 'detached' });

  await ann.openList('Plans');
  await press('Plans');
  await press('Manage Add-Ons');
  await isOffered();
  const [background] = await bob.call('GET backgrounds/lists/:listAllId', { params });
  const choose = (backgroundId: number | null) =>
    bob.call('PUT lists/:listAllId/background', { params, body: { backgroundId } });
  await choose(background!.id);
  await isOn();
  await choose(null);

  await press('Add: List Themes');
  await press('Alpine morning');
  await press('Close');
  await isOn();
  await press(/^List Themes Customize/);
  await press('Remove Add-On');
  await isOffered();
});

test('a personal add-on is switched on by nothing but Enable, and removed again', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const ann = await open({ as: await server.register('Ann', { appType: 'base' }), site: 'base' });
  const { named, press, answer } = ann;
  const add = named('button', 'Add: Starred');
  const enable = named('button', 'Enable');

  await press('Navigation');
  await press('Add-Ons');
  await add.click();
  await enable.waitFor();
  await ann.keys('Escape');
  await enable.waitFor({ state: 'detached' });
  await add.click();
  await enable.click();
  await press(/^Starred/);
  await press('Remove Add-On');
  await answer('Cancel');
  await press('Remove Add-On');
  await answer('Remove');
  await add.waitFor();
});

test('whoever removes the personal calendar is led away from it', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const ann = await open({ as: await server.register('Ann', { appType: 'base' }), site: 'base', path: '/calendar' });
  const openSettings = () => ann.press('My Calendar');
  await openSettings();
  await ann.press('Enable');
  await ann.hasNoDialog();
  await openSettings();
  await ann.press('Remove Add-On');
  await ann.answer('Remove');
  await ann.address().toBe('/');
});
