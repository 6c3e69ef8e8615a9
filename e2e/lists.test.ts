/*
 * Takes lists and folders through their life: arranged, duplicated, renamed, moved, archived,
 * restored and deleted, mailed and printed, and opened while they are still being built. The
 * user's steps go through the page, while API calls, a direct change on the server, other people
 * and a phone supply what comes from elsewhere. Results are checked both in the panel, with
 * hasLists, and on the server, with onServer. In the string for hasLists a name in brackets is a
 * folder and the lists after it are its own. The steps of a test build on the arrangement left by
 * the earlier ones.
 */
import type { Locator } from 'playwright-core';
import { expect, test } from 'vitest';
import { change } from '../server/core/change';
import { updateList } from '../server/lists/listChanges';
import { addTasks } from './testing/addTasks';
import { onServer } from './testing/onServer';
import { startApp } from './testing/startApp';

test('lists and folders are arranged in the panel and on the home screen, and stay so on every device', async () => {
  const { server, open } = await startApp();
  const [account, bob] = [await server.register('Ann'), await server.register('Bob')];
  addTasks(server, (await account.createList('Groceries')).id, ['Bread', 'Apples']);
  await account.createList('Books');
  await account.call('POST workspaces', { body: { name: 'Work' } });
  // A list shared by somebody else appears under "Shared Lists", not in one of the account's own
  // folders.
  await bob.share(await bob.createList('Party'), account);
  // The phone is opened before anything is rearranged, so it holds the old order until it is
  // reloaded.
  const [ann, phone] = await Promise.all([open({ as: account }), open({ as: account, kind: 'phone' })]);
  const { page, panel, listRow, drag } = ann;
  const folder = (name: string) => ann.named('button', name, panel);
  await ann.hasLists('Inbox Groceries Books [Shared Lists] Party [Work]');
  await listRow('Groceries').locator('..').getByText('2').waitFor();

  await ann.goOffline();
  // A share of 0.1 aims at the upper edge of the target, which puts "Books" in front of
  // "Groceries".
  await drag(listRow('Books'), listRow('Groceries'), 0.1);
  await ann.hasLists('Inbox Books Groceries [Shared Lists] Party [Work]');
  // Nothing enters or leaves the shared lists.
  await drag(listRow('Party'), listRow('Books'));
  await drag(listRow('Groceries'), listRow('Party'));
  // An empty folder has no row to aim at, so the text shown in its place is the target. The check
  // that follows also covers the two refused drags before it.
  await drag(listRow('Books'), page.getByText('No lists in this folder, yet.'), 0);
  await ann.hasLists('Inbox Groceries [Shared Lists] Party [Work] Books');
  await drag(folder('Work'), folder('Shared Lists'), 0.1);
  // The click folds the folder, so "Party" is missing from the expectations from here on although
  // nobody removed it.
  await folder('Shared Lists').click();
  await ann.hasLists('Inbox Groceries [Work] Books [Shared Lists]');
  await ann.goOnline();
  // The phone reads the order from the server, so the reload has to wait for the saving.
  await ann.hasSaved();
  // The order of folders is a setting, which other devices read when they start.
  await phone.reload();
  // "Party" is missing here too, so the folded state has reached the phone along with the order.
  await phone.hasLists('Inbox Groceries [Work] Books [Shared Lists]');

  await ann.fromMenuOf(listRow('Groceries'), 'Duplicate List');
  await ann.hasLists('Inbox Groceries Groceries copy [Work] Books [Shared Lists]');
  await ann.openList('Groceries copy');
  await ann.hasTasks('Bread', 'Apples');

  // The closed panel stays closed, but comes out for a task that is dragged to the bar.
  await ann.named('button', 'Navigation').focus();
  // Enter on the button closes, opens and closes the panel, which leaves it closed for the reload.
  // The focus has to stay on the button, or the next Enter would go elsewhere.
  for (const state of ['detached', 'visible', 'detached'] as const) {
    await ann.keys('Enter');
    await panel.waitFor({ state });
    await ann.hasFocusOn(ann.named('button', 'Navigation'));
  }
  await ann.reload();
  // Hovering waits for the card, so the page has been drawn when count looks for the panel. count
  // itself doesn't wait and would find 0 on an empty page too.
  await ann.card('Bread').hover();
  expect(await panel.count()).toBe(0);
  await page.mouse.down();
  // Carries the card to the top of the page with the button held down, which brings out the panel.
  // "Books" can be aimed at only once the panel is there.
  await page.mouse.move(100, 20, { steps: 10 });
  await ann.carryTo(listRow('Books'));
  await page.mouse.up();
  await ann.hasTasks('Apples');
  await panel.waitFor({ state: 'detached' });

  await page.goto('/mycollections');
  const tile = (name: string) => page.getByRole('main').getByRole('link', { name });
  await tile('Books').waitFor();
  await account.createList('Trip');
  // The key moves the new tile one place to the left, and the phone, without a reload, shows
  // "Trip" ahead of "Groceries copy".
  await tile('Trip New').press('Alt+ArrowLeft');
  await phone.hasLists('Inbox Groceries Trip Groceries copy [Work] Books [Shared Lists]');
  // "Books" is in another folder, so this drop would move the list there and has to be confirmed
  // first.
  await drag(tile('Trip'), tile('Books'));
  await ann.answer('Move');
  await onServer(account)
    .lists()
    .toMatch(/^Inbox,Groceries,Groceries copy\|.*Trip/);
});

test('a list is made in a new folder, set up, moved, archived and deleted, and so is a folder', async () => {
  const { server, open } = await startApp();
  const account = await server.register('Ann');
  const trip = await account.createList('Trip');
  await account.call('POST workspaces', { body: { name: 'Work' } });
  const params = { listAllId: trip.id };
  const ann = await open({ as: account });
  const { page, press, answer, dialog } = ann;
  const saved = onServer(account);

  await press('Create List');
  // A blank name must not create a list. The dialog has to stay open, as the next step fills the
  // same field.
  await ann.send({ Name: ' ' });
  await ann.field('Name').fill('Garden');
  await press(account.folder.name);
  await press('Create New Folder');
  await ann.named('dialog', 'New Folder').getByRole('textbox').fill('Home');
  await ann.keys('Enter');
  // Waits until the dialog of the new list shows "Home" as its folder. Pressing Create earlier
  // could still use the previous one.
  await ann.named('button', 'Home', dialog).waitFor();
  await press('Create');
  await ann.hasLists('Inbox Trip [Home] Garden [Work]');

  await ann.openSettingsOf('Trip');
  const name = ann.field('List name');
  await ann.send({ 'List name': ' ' });
  await ann.sees('The new list name was empty');
  await name.fill('Forgotten');
  // Escape drops what was typed and puts back the saved name.
  await name.press('Escape');
  expect(await name.inputValue()).toBe('Trip');

  // What is being typed survives a change from elsewhere, and is saved without a connection.
  await name.fill('Lisbon');
  await account.call('PUT lists/:listAllId', { params, body: { name: 'Porto' } });
  // The heading proves that the change from elsewhere has arrived while "Lisbon" is still unsaved
  // in the field. Going offline before that would leave the clash untested.
  await ann.named('heading', 'Porto').waitFor();
  await ann.goOffline();
  await name.press('Enter');
  await ann.field('Description').fill('In May');
  await press('Vacation');
  await press('Icon color');
  await page.getByRole('option').first().click();
  // Printing needs the server and says so, while the name, description and icon are accepted
  // offline and sent later.
  await press('Print List');
  await ann.sees('This feature is not available offline');
  await ann.goOnline();
  // The name typed here wins over "Porto", because it was saved last. The colour is whichever
  // comes first in the choice, so just its form is checked.
  await expect
    .poll(() => account.call('GET lists/:listAllId', { params }))
    .toMatchObject({
      name: 'Lisbon',
      description: 'In May',
      iconClassNames: 'fa fa-plane',
      iconColor: expect.stringMatching(/^#/),
    });
  await press('Okay');

  for (const [folder, reply] of [
    ['Home', 'Cancel'],
    ['Work', 'Move'],
  ] as const) {
    await press('Move to Folder');
    await ann.named('option', folder).click();
    // The question has to name both the list and the folder before it is answered. This also keeps
    // the second reply from going to the first question.
    await page.getByRole('alertdialog').filter({ hasText: 'Lisbon' }).filter({ hasText: folder }).waitFor();
    await answer(reply);
  }
  // Bars part the folders and commas the lists within one. "Lisbon" is in "Work", "Garden" in
  // "Home"; the panel showed these two folders the other way round.
  await saved.lists().toBe('Inbox|Lisbon|Garden');

  await press('Archive List');
  await answer('Archive');
  // Nothing between the bars means that "Work" is still there, but empty.
  await saved.lists().toBe('Inbox||Garden');
  await press('Open');
  await press('Restore');
  await ann.sees('There are no archived lists');
  await saved.lists().toBe('Inbox|Lisbon|Garden');

  await ann.field('Folder Name').fill('Travel');
  // The folder name was not confirmed with Enter. The heading "Travel" shows that leaving the
  // field is enough to save it.
  await press('Settings');
  await ann.named('heading', 'Travel', dialog).waitFor();
  await press('Delete Folder');
  await ann.sees('Delete Travel');
  await answer('Delete');
  await ann.named('heading', 'Inbox').waitFor();
  // "Lisbon" is gone with the folder it was in.
  await saved.lists().toBe('Inbox|Garden');

  await ann.openSettingsOf('Garden');
  await press('Permanently delete List');
  await answer('Delete');
  await ann.sees('List deleted successfully.');
  await ann.hasSaved();
  // With "Travel" deleted, "Home" is the second folder, at index 1. Its archive is read as well,
  // because a permanently deleted list must not turn up there as an archived one would.
  const home = (await account.call('GET users/me/workspacesWithLists'))[1]!;
  const archive = await account.call('GET workspaces/:workspaceAllId/deprecated-lists', {
    params: { workspaceAllId: home.id },
  });
  expect([home.lists, archive]).toEqual([[], []]);

  // The Inbox would go with its folder.
  await page.goto(`/workspaces/${account.folder.shortId}`);
  // Waits for the page to be drawn. The count below doesn't wait and would be 0 on an unfinished
  // page as well.
  await ann.field('Description').waitFor();
  expect(await ann.named('button', 'Delete Folder').count()).toBe(0);
});

test('a list that fails to open is tried again; its open tasks are mailed and printed; it comes back through the Inbox', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const account = await server.register('Ann');
  const trip = await account.createList('Trip');
  addTasks(server, trip.id, ['Flights', 'Hotel & pool', 'Maps']);
  const ann = await open({ as: account, kind: 'phone', permissions: ['clipboard-read', 'clipboard-write'] });
  const { page, press } = ann;
  // Once the row is there, the app has started and its functions can be replaced.
  await ann.listRow('Trip').waitFor();
  await page.evaluate(listId => {
    // As in Safari, a window opens only within a click.
    window.open = address => {
      // Notes the address on the body, where the test can read it, instead of opening a window.
      // Outside a click the result is null, as from a blocked window.
      document.body.dataset.opened = String(address);
      return event?.type === 'click' ? window : null;
    };
    const { listViews } = voxnik;
    voxnik.listViews = list => {
      if (list.listId !== listId) return listViews(list);
      // Puts the original back on the first call for this list, so the opening fails once and
      // Retry succeeds.
      voxnik.listViews = listViews;
      return { ...listViews(list), loadPreferred: () => Promise.reject(new Error('No views')) };
    };
  }, trip.id);
  // Decodes the address, so that the expectations can be written as plain text with spaces and
  // line breaks.
  const opened = () => expect.poll(() => page.evaluate(() => decodeURIComponent(document.body.dataset.opened ?? '')));

  await ann.listRow('Trip').tap();
  await press('Retry');
  await ann.tick('Maps');
  await ann.hasTasks('Flights', 'Hotel & pool', '✓Maps');
  await ann.hasSaved();
  await press('Trip');
  await press('Settings');
  await press('Email List');
  await opened().toMatch(/^mailto:\?subject=Voxnik To Do - Trip&body=Trip\r\n\r\n.*Flights.*Hotel & pool/s);
  // "Maps" was ticked above, so it doesn't belong in the mail.
  await opened().not.toContain('Maps');
  await press('Print List');
  await ann.sees('Trip.pdf');
  // Clears the mail address, so what is read next can only come from the printed file.
  await page.evaluate(() => delete document.body.dataset.opened);
  // The PDF takes time to make, so its window is opened by a second click, which the replacement
  // above insists on.
  await press('Open');
  await opened().toMatch(/^blob:/);
  expect(await page.getByText('Trip.pdf').count()).toBe(0);

  // A title has 110 times 18 characters, which is 1980, and 16 of them make more than 31,000. That
  // is too much for a mail address, so the mail opens without a body and the text goes to the
  // clipboard.
  addTasks(server, trip.id, Array(16).fill('Too long to mail. '.repeat(110)));
  await press('Email List');
  await opened().toBe('mailto:?subject=Voxnik To Do - Trip');
  const copied = () => page.evaluate(() => navigator.clipboard.readText());
  expect(await copied()).toContain('Flights');
  await press('Okay');
  await page.evaluate(() => {
    const { clipboard } = navigator;
    const write = clipboard.writeText.bind(clipboard);
    // Refuses writing outside a click, so the automatic copy fails and the button has to do it.
    // The original function is kept in write, which also replaces the text of the earlier copy;
    // otherwise "Flights" could still be left over from that.
    clipboard.writeText = text => (event?.type === 'click' ? write(text) : Promise.reject(new Error('Not in a click')));
    return write('Something else');
  });
  await press('Email List');
  await press('Copy to clipboard');
  await expect.poll(copied).toContain('Flights');

  await press('Archive List');
  await ann.answer('Archive');
  await ann.sees('List archived successfully.');
  await press('Okay');
  await ann.openList('Inbox');
  await press('Inbox');
  await press('Archived Lists');
  await press('Restore');
  // The list comes back to the folder it was archived from, behind the Inbox.
  await onServer(account).lists().toBe('Inbox,Trip');
});

test("only a list's owner can take it out of a shared folder's archive", async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const folder = await ann.call('POST workspaces', { body: { name: 'Home' } });
  const { id: listAllId } = await ann.createList('Old plans', folder.id);
  await ann.call('POST workspaces/:workspaceAllId/accesses', {
    params: { workspaceAllId: folder.id },
    body: { userId: bob.id, userUuid: bob.user.uuid },
  });
  // This call archives the list and doesn't erase it, as both people find it in the folder's
  // archive below.
  await ann.call('DELETE lists/:listAllId', { params: { listAllId } });

  for (const [person, count] of [
    [ann, 1],
    [bob, 0],
  ] as const) {
    const { named, press, sees } = await open({ as: person, path: `/workspaces/${folder.shortId}` });
    await press('Archived Lists');
    // Bob sees the archived list like Ann does, but gets no button for it. Waiting for the name
    // first makes a count of 0 meaningful.
    await sees('Old plans');
    expect(await named('button', 'Restore').count()).toBe(count);
  }
});

test('a long list opens once its copy is whole, but not for somebody who has closed the notice', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const account = await server.register('Ann');
  const plants = await account.createList('Plants');
  addTasks(server, plants.id, ['Fern', ...Array.from({ length: 300 }, (_, index) => `Seed ${index}`)]);
  const ann = await open({ as: account });
  const { page } = ann;
  // Sets the flag directly on the server, without a user, so the test decides how long the list
  // counts as unfinished.
  const setBuilding = (isBuilding: boolean) =>
    change(server.context, { user: null, appType: 'todos' }, c => updateList(c, plants, { isBuilding }));

  await ann.openSettingsOf('Plants');
  await ann.press('Duplicate List');
  await ann.press('Clone');
  // The copy of 301 tasks opens by itself, without another click, and the dialogs are gone by
  // then.
  await ann.named('heading', 'Plants (copy)').waitFor();
  await ann.card('Fern').waitFor();
  await ann.hasNoDialog();

  // Leaves the list unfinished and the notice open. The caller decides what comes next: finishing
  // the list or closing the notice.
  async function openBeforeWhole(link: Locator) {
    setBuilding(true);
    await link.click();
    await ann.sees('This list is still being imported.');
  }
  await openBeforeWhole(ann.listRow('Plants'));
  // There is no click after this: with the notice still open, the list must open on its own.
  setBuilding(false);
  await ann.named('heading', 'Plants').waitFor();
  await ann.card('Fern').waitFor();

  await page.goto('/mycollections');
  // The tile is a button while the list is being built and a link afterwards. The locator is
  // looked up anew at every use, so it can be defined before the flag is set.
  const tile = ann.named('button', /^Plants/, page.getByRole('main'));
  await openBeforeWhole(tile);
  await ann.keys('Escape');
  await ann.hasNoDialog();
  setBuilding(false);
  // The link proves that the page knows the list is finished. An address checked before that would
  // say nothing about whether the closed notice still opens the list.
  await ann.named('link', /^Plants/, page.getByRole('main')).waitFor();
  await ann.address().toBe('/mycollections');
  // Having closed the notice once must not keep a later click from opening the list.
  await openBeforeWhole(tile);
  setBuilding(false);
  await ann.card('Fern').waitFor();
});
