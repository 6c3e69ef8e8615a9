import { range } from 'es-toolkit';
import { expect, test } from 'vitest';
import { addTasks } from './testing/addTasks';
import { onServer } from './testing/onServer';
import { searchOf } from './testing/searchOf';
import { startApp } from './testing/startApp';

const TITLE = 'What would you like to do today?';
const markup = '<img src=x onerror=alert(1)> &quot;x';

test('a task is added from anywhere and found again, by keys and by a finger, also offline', async () => {
  const { server, open } = await startApp();
  const account = await server.register('Ann');
  const trip = await account.createList('Trip');
  addTasks(server, trip.id, [markup, ...range(13).map(n => `Pack bag ${n}`)]);
  const laptop = await open({ as: account, path: `/c/${trip.shortId}` });
  const title = laptop.named('textbox', TITLE);
  await laptop.isReadyForOffline(trip, account.inbox);
  await laptop.goOffline();

  // What is typed outlasts a click outside and a reload.
  await laptop.keys('ControlOrMeta+Shift+Space');
  await laptop.hasFocusOn(title);
  await laptop.page.keyboard.type('Pack the');
  // In its first half second a dialog takes such a click for the rest of a double click.
  await expect.poll(() => laptop.page.mouse.click(1200, 20).then(() => title.count())).toBe(0);
  await laptop.reload();
  await laptop.card(markup).waitFor();
  await laptop.keys('ControlOrMeta+Shift+Space');
  await laptop.hasFocusOn(title);
  await laptop.page.keyboard.type(' tent');
  await laptop.press('Date None');
  await laptop.send({ 'Start date...': '3/25/2040' });
  await laptop.press('List Trip');
  await laptop.named('option', 'Inbox').click();
  await laptop.press('Create');
  await laptop.named('button', 'Due Date 03/25/2040', laptop.details).waitFor();
  await laptop.keys('Escape');
  await laptop.hasNoDialog();

  // The open list comes first. Typing is enough, and keys such as Space and Backspace stay in the field.
  const search = searchOf(laptop);
  await laptop.keys('ControlOrMeta+Shift+F');
  await laptop.hasFocusOn(search.field);
  await laptop.page.keyboard.type('pack x');
  await laptop.keys('Backspace');
  const bags = range(13).map(n => `Pack bag ${n} (Trip)`);
  await search.hasResults(...bags.slice(0, 12));
  await laptop.press('Load more Items...');
  await search.hasResults(...bags, 'Pack the tent (Inbox)');
  await laptop.keys('ControlOrMeta+Shift+F');
  await laptop.page.keyboard.type('img');
  await search.hasResults(`${markup} (Trip)`);
  await laptop.keys('ControlOrMeta+Shift+Space');
  await laptop.hasFocusOn(title);
  await laptop.press('Cancel');
  await title.waitFor({ state: 'detached' });

  await laptop.goOnline();
  await laptop.fromMenuOf(laptop.card(markup), 'Archive');
  await search.hasResults();
  await laptop.hasSaved();
  await laptop.named('tab', 'Archive').click();
  await search.hasResults(`${markup} (Trip)`);
  await search.field.press('Escape');

  // Without the panel, the search opens over the screen.
  await laptop.page.locator('.voxnik-navigation__header').getByRole('button').click();
  await laptop.panel.waitFor({ state: 'detached' });
  await laptop.keys('ControlOrMeta+Shift+F');
  await search.find('tent');
  await laptop.named('link', 'Inbox', search.results).click();
  await laptop.address().toContain(`/i/${account.inbox.shortId}/`);
  await laptop.hasNoDialog();

  const phone = await open({ as: account, kind: 'phone' });
  await phone.named('button', 'Add').tap();
  await phone.named('button', 'List Inbox').waitFor();
  await phone.named('textbox', TITLE).fill('Buy tent pegs');
  await phone.named('button', 'Create').tap();
  await phone.hasNoDialog();
  await phone.named('button', 'Search').tap();
  await searchOf(phone).find('TENT');
  await searchOf(phone).hasResults('Buy tent pegs (Inbox)', 'Pack the tent (Inbox)');
  await searchOf(phone).results.getByText('Pack the tent').tap();
  await phone.named('button', 'Due Date 03/25/2040').waitFor();
});

test('quick add as a window of its own ends only by its buttons, and an outside script opens one dialog', async () => {
  const { server, open } = await startApp();
  const account = await server.register('Ann', { appType: 'base' });
  const calls = await account.createList('Calls');
  const { context, page, url, named, sees, hasNoDialog } = await open({
    as: account,
    site: 'base',
    path: `/c/${calls.shortId}`,
  });

  const [popup] = await Promise.all([
    context.waitForEvent('page'),
    page.evaluate(url => void window.open(url), `${url}/add-item`),
  ]);
  await popup.getByRole('textbox', { name: 'Title' }).fill('Call Bob');
  await popup.keyboard.press('Escape');
  await Promise.all([popup.waitForEvent('close'), popup.getByRole('button', { name: 'Create' }).click()]);
  await onServer(account).hasTasks(calls, 'Call Bob');

  const outcomes = page.evaluate(() => {
    const openDialog = (text$: string) => voxnikApi.ui.openGlobalAddEntryDialog({ text$, openCreatedEntry: false });
    return Promise.all([openDialog('Call Eve'), openDialog('Call nobody')]);
  });
  await named('dialog', 'Add Task').waitFor();
  await named('textbox', 'Title').press('Enter');
  expect(await outcomes).toEqual([null, null]);
  await hasNoDialog();
  await onServer(account).hasTasks(calls, 'Call Eve', 'Call Bob');
  // The list has no offline copy, so the server counts.
  await sees('2 Tasks');
});
