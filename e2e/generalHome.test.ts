import { expect, test } from 'vitest';
import { addGeneralSample } from '../server/sample/addGeneralSample';
import { addTasks } from './testing/addTasks';
import { fingerOn } from './testing/finger';
import { homeOf } from './testing/homeOf';
import { startApp } from './testing/startApp';

test('lists are arranged, found and taken offline in the general app, and a phone shows the same', async () => {
  const { server, open } = await startApp({ outsidePages: { onboardingVideoUrl: 'https://video.invalid/tour' } });
  const account = await server.register('Ann', { appType: 'base' });
  const work = await account.call('POST workspaces', { body: { name: 'Work' } });
  const trips = await account.createList('Trips');
  addTasks(server, trips.id, ['Rome', 'Oslo']);
  for (const name of ['Books', 'Films']) await account.createList(name);
  for (const name of ['Bugs', 'Leads', 'Ideas', 'Plans']) await account.createList(name, work.id);

  const ann = await open({ site: 'base', as: account });
  const home = homeOf(ann);
  await ann.sees("Discover Voxnik's most essential features...");
  await ann.press('Close');
  await home.hasTiles('[My Workspace] Trips Books Films [Work] Bugs Leads Ideas Plans');
  await ann.press('Navigation');
  await ann.hasLists('[My Workspace] Trips Books Films [Work] Bugs Leads Ideas Plans');
  expect(await home.search.count()).toBe(0);

  // Another folder has other members, so that move is asked about.
  await ann.drag(home.row('Films'), home.row('Trips'), 0.1);
  await ann.drag(home.row('Books'), home.row('Bugs'), 0.1);
  await ann.answer('Cancel');
  await ann.hasLists('[My Workspace] Films Trips Books [Work] Bugs Leads Ideas Plans');
  await ann.drag(home.row('Books'), home.row('Bugs'), 0.1);
  await ann.answer('Move');
  await home.hasTiles('[My Workspace] Films Trips [Work] Books Bugs Leads Ideas Plans');

  await ann.press('Add');
  await ann.named('menuitem', /^Create List/).click();
  await ann.send({ Name: 'Music' });
  await ann.address().toMatch(/music$/i);

  // The eighth list brings the search, which also looks into a folded folder.
  await ann.named('button', 'My Workspace', ann.panel).click();
  await home.search.fill('TRI');
  await ann.hasLists('[My Workspace] Trips');
  await ann.keys('Enter');
  await ann.hasTasks('Rome', 'Oslo');
  await home.search.fill('');

  await ann.named('button', 'Trips', ann.page.getByRole('banner')).click();
  await ann.named('switch', 'Download').click();
  await ann.page.getByRole('switch', { name: 'Download', checked: true }).waitFor();
  await ann.press('Done');
  await ann.press('Offline Support');
  await ann.sees('This collection is available offline.');
  await ann.keys('Escape');
  await ann.hasSaved();
  await ann.goOffline();
  await ann.reload();
  await ann.hasTasks('Rome', 'Oslo');
  await home.row('Bugs').click();
  await ann.sees(/not available offline/i);
  await ann.answer('Back');
  await ann.goOnline();
  await ann.page.goto(`/c/${trips.shortId}`);
  await ann.press('Offline Support');
  await ann.press('Disable');
  await ann.named('button', 'Offline Support').waitFor({ state: 'detached' });
  await ann.hasTasks('Rome', 'Oslo');

  await ann.named('button', 'My Workspace', ann.page.getByRole('banner')).click();
  await ann.named('link', 'Films', ann.dialog).click();
  await ann.address().toMatch(/films$/i);

  await ann.named('heading', 'Recent Collections').hover();
  await ann.panel.getByRole('button', { name: 'Settings' }).first().click();
  await ann.page.getByText('Show in navigation panel').click();
  await ann.page.getByText('Show on home screen').click();
  await ann.press('Done');
  await home.goHome();
  await home.hasTiles(
    '[Recent Collections] Films Trips Music [My Workspace] Films Trips Music [Work] Books Bugs Leads Ideas Plans',
  );

  await home.tile('Trips').getByRole('button').click();
  await ann.sees(/^Tasks\s*2$/);
  await ann.press('Close');
  addTasks(server, trips.id, ['Lima']);
  await home.tile('Trips').getByRole('button').click();
  await ann.sees(/^Tasks\s*3$/);
  await ann.press('Archive');
  await ann.answer('Archive');
  await home.hasTiles(
    '[Recent Collections] Films Music [My Workspace] Films Music [Work] Books Bugs Leads Ideas Plans',
  );
  await ann.hasSaved();

  const phone = await open({ site: 'base', as: account, kind: 'phone' });
  const finger = await fingerOn(phone.page);
  await phone.hasLists('[My Workspace] [Work] Books Bugs Leads Ideas Plans');
  await finger.swipeLeft(homeOf(phone).row('Leads'));
  await finger.tapInSwipeMenu(phone.named('button', 'Archive'));
  await phone.answer('Archive');
  await phone.hasLists('[My Workspace] [Work] Books Bugs Ideas Plans');
  await finger.tap(phone.named('button', 'Add'));
  await finger.tap(phone.named('menuitem', /^Create Folder/));
  await phone.page.getByPlaceholder('Name...').fill('Zoo');
  await phone.press('Create');
  await ann.named('heading', 'Zoo', ann.panel).waitFor();
});

test('a member is carried out of the members dropdown onto a card', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const account = await server.register('Ann', { appType: 'base' });
  const bo = await server.register('Bo', { appType: 'base' });
  const { list } = addGeneralSample(server.context, account.user.id, [bo.user.id]);
  const ann = await open({ site: 'base', as: account, path: `/c/${list.shortId}` });
  const card = ann.card('Move the old blog posts');
  await card.getByRole('img', { name: 'Ann' }).waitFor();

  await ann.press('Members: 2');
  await ann.drag(ann.dialog.getByText('Folder Member'), card);
  await card.getByRole('img', { name: 'Bo' }).waitFor();
});

test('a guest on a phone is shown round, and led to the registration', async () => {
  const { open } = await startApp({ serviceWorkers: 'block' });
  const guest = await open({ site: 'base', kind: 'phone' });
  await guest.named('heading', 'Welcome!').waitFor();
  await guest.named('link', 'Register').tap();
  await guest.address().toBe('/register');
});
