/*
 * Checks what people get to see who are not members of a list, and how the general app finds its
 * way home. Each test starts its own app and prepares the data through server calls, so that the
 * browser is left with the part under test.
 */
import { expect, test } from 'vitest';
import { addTasks } from './testing/addTasks';
import { startApp } from './testing/startApp';

test('a visitor reads a published list, and changes nothing', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const ann = await server.register('Ann');
  const party = await ann.createList('Party');
  addTasks(server, party.id, ['Cake', 'Music']);
  await ann.call('PUT lists/:listAllId/publish', { params: { listAllId: party.id } });

  const path = `/c/${party.shortId}`;
  const visitor = await open({ site: 'public', path });
  await visitor.hasTasks('Cake', 'Music');
  // count() does not wait. The tasks have to be there first, or zero would also be true of a
  // screen that is still empty.
  expect(await visitor.box.count()).toBe(0);

  // An account alone makes nobody a member.
  const eve = await server.register('Eve', { appType: 'base' });
  const stranger = await open({ site: 'base', kind: 'phone', as: eve, path });
  await stranger.card('Cake').click();
  await stranger.press('Actions');
  await stranger.hasMenu('Share link');
  await stranger.press('Cancel');
  await stranger.press('Back');
  await stranger.press('Party');
  // A locator is looked up anew at each count, so this one serves both the menu and the settings.
  const forMembers = stranger
    .named('button', /^(Access|Activities|Print|Export)/)
    .or(stranger.named('switch', 'Subscribe'));
  await stranger.sees('Download');
  expect(await forMembers.count()).toBe(0);
  await stranger.press('Settings');
  await stranger.sees('Share link');
  expect(await forMembers.count()).toBe(0);
});

test('the general app answers at its own host, and its logo leads home without loading the page anew', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const account = await server.register('Ann', { appType: 'base' });
  const ann = await open({ site: 'base', as: account, path: `/c/${(await account.createList('Party')).shortId}` });
  // The time origin belongs to the document. It stays the same while the app changes screens by
  // itself, and a page load would give a new one.
  const loadedAt = () => ann.page.evaluate(() => performance.timeOrigin);
  const first = await loadedAt();
  await ann.named('link', 'Voxnik Logo').click();
  await ann.named('heading', 'My Workspace').waitFor();
  expect(await loadedAt()).toBe(first);
});

test('the home screen scrolls to the folder that it is sent to', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const account = await server.register('Ann', { appType: 'base' });
  let id = 0;
  // Each round overwrites the id, so the one left over belongs to F, the last folder.
  for (const name of 'ABCDEF') ({ id } = await account.call('POST workspaces', { body: { name } }));
  const { page, named } = await open({ site: 'base', as: account });
  const isInView = async () => (await named('heading', 'F').boundingBox())!.y < page.viewportSize()!.height;
  // F has to start below the window's lower edge, or the scrolling would prove nothing.
  expect(await isInView()).toBe(false);
  // The function runs in the page and cannot see the test's variables, so the id is passed in.
  // With void nothing is returned, and the poll below does the waiting.
  await page.evaluate(id => void voxnikApi.router.goToState('index', { scrollDownToWorkspaceById: id }), id);
  await expect.poll(isInView).toBe(true);
});
