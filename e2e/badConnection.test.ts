import { expect, test } from 'vitest';
import { addTasks } from './testing/addTasks';
import { onServer } from './testing/onServer';
import { screenOf } from './testing/screenOf';
import { startApp } from './testing/startApp';

const needsConnection = 'This feature is not available offline.';

test('all work with tasks goes on without a connection, and what needs the server says so', async () => {
  const { server, open } = await startApp();
  const account = await server.register('Ann');
  const [ann, phone] = await Promise.all([
    open({ as: account }),
    open({ as: account, kind: 'phone', path: `/c/${account.inbox.shortId}` }),
  ]);
  const work = await account.createList('Work');
  await ann.isReadyForOffline(account.inbox, work);
  await ann.goOffline();

  await ann.add('one', 'two', 'three');
  await ann.paste('a\nb\nc\nd');
  await ann.answer('Create 4 Tasks');
  await ann.tick('b');
  await ann.hasTasks('a', 'c', 'd', 'three', 'two', 'one', '✓b');
  await ann.drag(ann.card('a'), ann.card('two'), 0.8);
  await ann.hasTasks('c', 'd', 'three', 'two', 'a', 'one', '✓b');
  // Dragging never ticks or reopens.
  await ann.drag(ann.card('b'), ann.card('c'), 0.2);
  await ann.rename('two', 'too');
  await ann.fromMenuOf(ann.card('one'), 'Mark as Starred');
  await ann.card('one').click();
  await ann.writeNotes('Written on the train');
  await ann.keys('Control+Enter', 'Escape');
  await ann.hasTasks('c', 'd', 'three', 'too', 'a', 'one★', '✓b');

  await ann.drag(ann.card('one'), ann.listRow('Work'));
  await ann.toggleSelected('c', 'd');
  await ann.press('2 selected');
  await ann.choose('Move Tasks to List');
  await ann.press(/^List/);
  await ann.named('option', 'Work').click();
  await ann.press('Move Tasks');
  await ann.sees('Moved 2 Tasks to Work.');
  await ann.fromMenuOf(ann.card('three'), 'Archive');
  await ann.hasTasks('too', 'a', '✓b');
  await ann.press('Restore');
  await ann.hasTasks('three', 'too', 'a', '✓b');
  await ann.fromMenuOf(ann.card('three'), 'Archive');
  await ann.hasTasks('too', 'a', '✓b');
  await ann.press('Done');
  await ann.choose('Hide');
  await ann.hasTasks('too', 'a');
  await ann.box.pressSequentially('not sent');

  // The app starts anew, also in a list that was never opened.
  await ann.reload();
  await ann.hasTasks('too', 'a');
  expect(await ann.box.innerText()).toBe('not sent');
  const other = screenOf(await ann.openWindow(`/c/${work.shortId}`));
  await other.hasTasks('c', 'd', 'one★');
  await other.fromMenuOf(other.card('one'), 'Duplicate');
  await expect.poll(() => other.page.getByText('one', { exact: true }).count()).toBe(2);
  await other.page.close();

  // Only the server knows what "all" is.
  await ann.keys('ControlOrMeta+a');
  await ann.press('2 selected');
  await ann.choose('Move Tasks to List');
  await ann.dialog.getByText(needsConnection).waitFor();
  await ann.press('Cancel');
  await ann.hasNoDialog();
  await ann.keys('Delete');
  await ann.answer('Archive 2 Tasks');
  await ann.sees(needsConnection);
  await ann.fromMenuOf(ann.listRow('Work'), 'Duplicate List');
  await ann.sees('Cloning the list did not work');

  await ann.press('Create List');
  await ann.send({ Name: 'Trip' });
  await ann.sees('It is not possible to create lists offline');
  await phone.hasTasks();
  await ann.goOnline();
  await ann.press('Create');
  await ann.hasLists('Inbox Work Trip');

  await ann.hasSaved();
  await phone.hasTasks('too', 'a');
  await onServer(account).hasTasks(work, 'c', 'd', 'one', 'one');
  const laptop = await open({ as: account, path: `/c/${work.shortId}` });
  const twins = laptop.page.locator('main .voxnik-badge', { hasText: 'one' });
  const star = laptop.page.locator('.voxnik-badge-user-tag');
  for (const twin of [twins.filter({ has: star }), twins.filter({ hasNot: star })]) {
    await twin.click();
    await laptop.details.getByText('Written on the train').waitFor();
    await laptop.keys('Escape');
    await laptop.details.waitFor({ state: 'detached' });
  }
});

test('no task is lost or doubled by a slow connection, a killed page or a server that restarts', async () => {
  const { server, open } = await startApp();
  const account = await server.register('Ann');
  const { inbox } = account;
  addTasks(server, inbox.id, ['Milk']);
  const saved = onServer(account);
  const [ann, laptop] = await Promise.all([open({ as: account }), open({ as: account })]);
  await ann.isReadyForOffline(inbox);

  let letAnswersThrough = ann.holdAnswers();
  await ann.add('one', 'two', 'three');
  await ann.hasTasks('three', 'two', 'one', 'Milk');
  await ann.rename('one', 'first');
  letAnswersThrough();
  await laptop.hasTasks('three', 'two', 'first', 'Milk');
  await ann.hasSaved();
  await ann.hasTasks('three', 'two', 'first', 'Milk');

  await server.restart(async () => {
    await ann.reload();
    await ann.tick('Milk');
    await ann.add('while down');
    await laptop.fromMenuOf(laptop.card('two'), 'Archive');
  });
  for (const device of [ann, laptop]) await device.hasTasks('while down', 'three', 'first', '✓Milk');
  await ann.hasSaved();

  // The server has the task, and the page dies before it hears so, with another one waiting.
  letAnswersThrough = ann.holdAnswers();
  await ann.add('stored', 'waiting');
  await ann.card('waiting').waitFor();
  await laptop.card('stored').waitFor();
  await ann.page.close();
  await ann.goOffline();
  letAnswersThrough();
  await ann.goOnline();

  const again = screenOf(await ann.openWindow());
  await saved.hasTasks(inbox, 'waiting', 'stored', 'while down', 'Milk', 'three', 'first');
  for (const device of [again, laptop])
    await device.hasTasks('waiting', 'stored', 'while down', 'three', 'first', '✓Milk');
  await again.hasNoDialog();
});

test('after the return to a backup every window shows what that holds, and saves what was waiting', async () => {
  const { server, open } = await startApp();
  const account = await server.register('Ann');
  const trip = await account.createList('Trip');
  addTasks(server, trip.id, ['Pack']);
  const path = `/c/${trip.shortId}`;
  const [ann, laptop] = await Promise.all([open({ as: account, path }), open({ as: account, path })]);
  const goBack = server.backUp();
  const lost = await account.createList('Lost');
  addTasks(server, trip.id, ['Lost suitcase']);
  await ann.isReadyForOffline(account.inbox, trip, lost);

  await ann.goOffline();
  await ann.listRow('Lost').click();
  await ann.add('Homeless');
  await ann.listRow('Trip').click();
  await ann.add('Snorkel');
  await ann.box.pressSequentially('Sun');
  await laptop.hasLists('Inbox Trip Lost');
  await goBack();
  const garden = await account.createList('Garden');
  addTasks(server, garden.id, ['Rake']);
  await laptop.hasLists('Inbox Trip Garden');

  await ann.goOnline();
  await ann.dialog.getByText('Creating the task "Homeless" did not work').waitFor();
  await ann.dialog.getByText('The server was restored from a backup').waitFor();
  await ann.answer('Cancel');
  for (const device of [ann, laptop]) await device.hasTasks('Snorkel', 'Pack');
  expect(await ann.box.innerText()).toBe('Sun');
  await ann.listRow('Garden').click();
  await ann.hasTasks('Rake');
});

test('a worker that outlives its window saves the last change, and starts the next window on fresh data', async () => {
  const { server, open } = await startApp();
  const account = await server.register('Ann');
  const [ann, phone] = await Promise.all([
    open({ as: account, keepsWorker: true }),
    open({ as: account, kind: 'phone', path: `/c/${account.inbox.shortId}` }),
  ]);
  await ann.isReadyForOffline(account.inbox);
  await ann.add('one');
  await ann.hasTasks('one');
  await ann.reload();
  await ann.tick('one');
  await ann.hasSaved();
  await ann.reload();
  await ann.hasTasks('✓one');

  // The second task waits in the queue behind the first.
  const release = ann.holdAnswers();
  await ann.add('two', 'three');
  await ann.hasTasks('three', 'two', '✓one');
  await ann.page.close();
  release();
  await phone.hasTasks('three', 'two', '✓one');

  await phone.add('four');
  await phone.hasSaved();
  await screenOf(await ann.openWindow()).hasTasks('four', 'three', 'two', '✓one');
});

test('a connection that goes silent ends the waiting in words, and another try makes nothing twice', async () => {
  const { server, open } = await startApp();
  const account = await server.register('Ann');
  const work = await account.createList('Work');
  const ann = await open({ as: account });
  await ann.isReadyForOffline(account.inbox, work);
  await ann.press('Create List');
  await ann.press('Cancel');
  await ann.hasNoDialog();
  await ann.listRow('Work').click({ button: 'right' });
  await ann.named('menuitem', 'Duplicate List').waitFor();

  const release = ann.holdAnswers();
  await ann.choose('Duplicate List');
  await ann.press('Create List');
  await ann.send({ Name: 'Trip' });
  await onServer(account).lists().toBe('Inbox,Work,Work copy,Trip');
  await ann.page.evaluate(() => voxnik.checkConnection());
  await ann.sees('This change may still happen.');
  await ann.answer('Cancel');
  expect(await ann.field('Name').inputValue()).toBe('Trip');

  release();
  await ann.goOnline();
  await ann.send({ Name: 'Trip to Rome' });
  await ann.hasNoDialog();
  await onServer(account).lists().toBe('Inbox,Work,Work copy,Trip to Rome');
  await ann.hasLists('Inbox Work Work copy Trip to Rome');
});

test('who has left the settings of a folder when its deletion is confirmed at last is not led away', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const account = await server.register('Ann');
  const trip = await account.createList('Trip');
  await account.call('POST workspaces', { body: { name: 'Old' } });
  const ann = await open({ as: account, path: `/c/${trip.shortId}` });
  await ann.named('heading', 'Old', ann.panel).hover();
  await ann.press('Settings');
  await ann.press('Delete Folder');
  const release = ann.holdAnswers();
  await ann.answer('Delete');
  await ann.page.getByRole('alertdialog').waitFor({ state: 'detached' });
  await ann.keys('Escape');
  await ann.hasNoDialog();
  release();
  await ann.named('heading', 'Old', ann.panel).waitFor({ state: 'detached' });
  await ann.add('Pack');
  await onServer(account).hasTasks(trip, 'Pack');
  await ann.address().toContain(trip.shortId);
});

test('a list that is made right after a gap opens before the next probe', async () => {
  const { server, open } = await startApp();
  const account = await server.register('Ann');
  const ann = await open({ as: account });
  await ann.isReadyForOffline(account.inbox);
  await ann.press('Create List');
  await ann.field('Name').fill('Trip');
  const release = ann.holdAnswers();
  await ann.keys('Enter');
  await ann.page.evaluate(() => voxnik.checkConnection());
  release();
  await ann.answer('Retry');
  await ann.named('heading', 'Trip', ann.page.getByRole('banner')).waitFor();
  await ann.hasNoDialog();
  await onServer(account).lists().toBe('Inbox,Trip');
});

test('a title that is being typed outlives its page, unless it was called off', async () => {
  const { server, open } = await startApp();
  const account = await server.register('Ann');
  addTasks(server, account.inbox.id, ['Milk', 'Tea']);
  const ann = await open({ as: account });
  const title = ann.named('textbox', 'Title');

  await ann.card('Tea').click({ button: 'right' });
  await title.fill('Coffee');
  await ann.keys('Escape');
  await ann.card('Milk').click({ button: 'right' });
  await title.fill('Oat milk');
  await ann.reload();
  await ann.hasTasks('Oat milk', 'Tea');

  await ann.card('Tea').click();
  await ann.named('button', 'Tea', ann.details).click();
  await title.fill('Green tea');
  await ann.reload();
  await onServer(account).hasTasks(account.inbox, 'Oat milk', 'Green tea');

  await ann.fromDetailsMenu('Archive Task');
  await ann.details.getByRole('checkbox', { disabled: true }).waitFor();
});

test('whoever loses the connection before the app is installed is told so, stays, and goes on once it is back', async () => {
  const { server, open } = await startApp();
  const account = await server.register('Ann');
  addTasks(server, account.inbox.id, ['Milk']);
  const ann = await open({ as: account, serviceWorkers: 'block' });
  await ann.card('Milk').waitFor();
  // The code for the details, and for the dialogs in which people type at once, comes right after the start.
  await ann.page.waitForFunction(() => {
    const fetched = performance.getEntriesByType('resource').map(({ name }) => name);
    const asked = Array.from(document.querySelectorAll<HTMLLinkElement>('link[rel=modulepreload]'), link => link.href);
    return asked.some(name => name.includes('QuickAddScreen-')) && asked.every(name => fetched.includes(name));
  });
  await ann.goOffline();
  for (const control of ['Conversations', 'Notifications']) {
    await ann.press(control);
    await ann.named('alertdialog', 'Not available offline').waitFor();
    await ann.answer('OK');
    await ann.hasNoDialog();
    await ann.hasTasks('Milk');
  }
  for (const [keys, box] of [
    ['ControlOrMeta+Shift+F', 'Search'],
    ['ControlOrMeta+Shift+Space', 'What would you like to do today?'],
  ] as const) {
    await ann.keys(keys);
    await ann.page.getByLabel(box, { exact: true }).and(ann.page.locator(':focus')).waitFor();
    await ann.keys('Escape');
    await ann.hasNoDialog();
  }
  await ann.card('Milk').click();
  await ann.details.waitFor();

  await ann.press('Create List');
  await ann.field('Name').fill('Trip');
  await ann.goOnline();
  await ann.keys('Enter');
  await ann.hasLists('Inbox Trip');
});

test('while a list is on its way over a slow connection, a spinner stands in its place', async () => {
  const { server, open } = await startApp();
  const account = await server.register('Ann', { appType: 'base' });
  const trip = await account.createList('Trip');
  addTasks(server, trip.id, ['Pack']);
  const ann = await open({ as: account, site: 'base' });
  const row = ann.named('link', 'Trip');
  await row.waitFor();
  const spinner = ann.page.locator('main .voxnik-ui-late-spinner');
  const release = ann.holdAnswers();
  await row.click();
  await expect.poll(() => spinner.evaluate(element => getComputedStyle(element).opacity)).toBe('1');
  release();
  await ann.hasTasks('Pack');
  await spinner.waitFor({ state: 'detached' });
});
