import { expect, test } from 'vitest';
import { valueKey } from '@/shared/records/entry';
import { addGeneralSample } from '../server/sample/addGeneralSample';
import { detailsOf } from './testing/detailsOf';
import { entryDetailsOf } from './testing/entryDetailsOf';
import { onServer } from './testing/onServer';
import { returnWithToken } from './testing/outsideSignIn';
import { startApp } from './testing/startApp';

test('an entry is filled in, arranged and archived in its details, while a colleague watches', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const [annsAccount, bosAccount] = [
    await server.register('Ann', { appType: 'base' }),
    await server.register('Bo', { appType: 'base' }),
  ];
  const { list } = addGeneralSample(server.context, annsAccount.user.id, [bosAccount.user.id]);
  const path = `/c/${list.shortId}`;
  const [ann, bo] = await Promise.all([
    open({ site: 'base', as: annsAccount, path }),
    open({ site: 'base', as: bosAccount, path }),
  ]);
  const [anns, bos] = [entryDetailsOf(ann), entryDetailsOf(bo)];
  for (const { card } of [ann, bo]) await card('Go live').getByRole('link').click();
  await expect.poll(() => ann.page.title()).toBe('Go live | Relaunch | Voxnik');
  await expect.poll(() => ann.card('Go live').textContent()).toMatch(/To do.*3.*240.*Home/);

  // Esc drops an edit and leaves the details open; a click elsewhere saves.
  await anns.valueOf('Notes').click();
  await ann.hasFocusOn(anns.section('Notes').getByRole('textbox'));
  await ann.page.keyboard.type('Never mind');
  await ann.keys('Escape');
  await anns.valueOf('Notes').click();
  await ann.hasFocusOn(anns.section('Notes').getByRole('textbox'));
  await ann.page.keyboard.type('On a Tuesday');
  await ann.details.getByRole('tab', { name: 'Changes' }).click();
  await bos.valueOf('Notes').getByText('On a Tuesday', { exact: true }).waitFor();

  await ann.named('heading', 'Go live').scrollIntoViewIfNeeded();
  await ann.drag(anns.nameOf('Owner'), anns.section('Status'), 0.1);
  await bos.beginsWithFields('Owner', 'Status', 'Due');

  await anns.addPart('Checklist');
  await ann.hasFocusOn(detailsOf(ann).newSubtask);
  await ann.page.keyboard.type('Tell the team\nFlip the switch\nCake\n');
  await detailsOf(bo).hasSubtasks('Tell the team', 'Flip the switch', 'Cake');
  await bo.named('checkbox', 'Cake').click();
  await ann.sees('33%');
  await ann.named('button', 'Checklist', ann.details).click();
  await ann.named('switch', 'Hide checked items').click();
  await ann.send({ Name: 'Launch day' });
  await detailsOf(bo).hasSubtasks('Tell the team', 'Flip the switch');

  await bo.named('button', 'Launch day').click();
  await bo.press('Convert to subitems');
  await bo.answer('OK');
  await ann.card('Flip the switch').waitFor();
  await anns.section('Launch day').waitFor({ state: 'detached' });

  await ann.fromDetailsMenu('Archive Task');
  await ann.answer('Keep references');
  await ann.fromDetailsMenu('Delete Task');
  await ann.answer('Delete');
  await bo.details.waitFor({ state: 'detached' });
  await expect.poll(() => ann.page.title()).toBe('Relaunch | Voxnik');

  // What has gone to another list is not shown as archived.
  await bo.card('Photograph the workshop').getByRole('link').first().click();
  await bo.details.waitFor();
  await ann.fromMenuOf(ann.card('Photograph the workshop'), 'Move to List');
  await ann.press('Move Task');
  await bo.details.waitFor({ state: 'detached' });

  await ann.fromMenuOf(ann.card('Move the old blog posts'), 'Set filter for subitems');
  await ann.hasTasks('Redirect the old addresses');
});

test('the details open from the card at once, and follow an entry that has been moved or deleted meanwhile', async () => {
  const { server, open } = await startApp();
  const account = await server.register('Ann', { appType: 'base' });
  const { list, other } = addGeneralSample(server.context, account.user.id);
  const ann = await open({ site: 'base', as: account, path: `/c/${list.shortId}` });
  const heading = (title: string) => ann.named('heading', title, ann.details);
  await ann.card('Go live').getByRole('link').click();
  await heading('Go live').waitFor();
  const entries = await onServer(account).entriesOf(list);

  async function openWhile(title: string, change: (uuid: string) => Promise<unknown>) {
    const release = ann.holdAnswers();
    await change(entries.find(({ displayString }) => displayString === title)!.uuid);
    await ann.card(title).getByRole('link').click();
    await heading(title).waitFor();
    release();
  }
  await openWhile('Write the About page', async uuid => {
    const params = { listAllId: list.id, entryAllId: uuid };
    await account.call('DELETE lists/:listAllId/entries/:entryAllId', { params });
    await account.call('DELETE lists/:listAllId/deprecated-entries/:entryAllId', { params });
  });
  await ann.details.waitFor({ state: 'detached' });
  await ann.address().toMatch(`/c/${list.shortId}/`);

  await openWhile('Build the contact form', uuid =>
    account.call('PUT lists/:listAllId/moveToList/:targetListAllId', {
      params: { listAllId: list.id, targetListAllId: other.id },
      body: { listEntryUuids: [uuid], deprecateSourceEntries: true },
    }),
  );
  await ann.address().toMatch(`/i/${other.shortId}/`);
  await heading('Build the contact form').waitFor();
});

test('docked entries stay below the page, wherever they have moved, and leave with the person whose they are', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const [evesAccount, adasAccount] = [
    await server.register('Eve', { appType: 'base' }),
    await server.register('Ada', { appType: 'base' }),
  ];
  const { list, other } = addGeneralSample(server.context, evesAccount.user.id);
  const eve = await open({ site: 'base', as: evesAccount, path: `/c/${list.shortId}` });
  const chips = eve.page.locator('.voxnik-docked-entry');
  for (const title of ['Go live', 'Write the About page']) {
    await eve.card(title).getByRole('link').click();
    await eve.named('heading', title, eve.details).waitFor();
    await eve.fromDetailsMenu('Dock item');
  }
  await eve.reload();
  await expect.poll(() => chips.allInnerTexts()).toEqual(['Go live', 'Write the About page']);
  await eve.named('heading', 'Write the About page', eve.details).waitFor();
  await chips.getByText('Go live').click();
  await eve.named('heading', 'Go live', eve.dialog).waitFor();
  await eve.keys('Escape');
  await eve.hasNoDialog();
  await eve.named('heading', 'Write the About page', eve.details).waitFor();

  const entries = await onServer(evesAccount).entriesOf(list);
  const uuidOf = (title: string) => entries.find(({ displayString }) => displayString === title)!.uuid;
  const title = (await evesAccount.call('GET lists/:listAllId/elements', { params: { listAllId: list.id } }))[0]!;
  await evesAccount.call('PUT lists/:listAllId/entries/:entryAllId', {
    params: { listAllId: list.id, entryAllId: uuidOf('Go live') },
    body: { [valueKey(title, 'text')]: 'Open the doors' },
  });
  await evesAccount.call('PUT lists/:listAllId/moveToList/:targetListAllId', {
    params: { listAllId: list.id, targetListAllId: other.id },
    body: { listEntryUuids: [uuidOf('Write the About page')], deprecateSourceEntries: true },
  });
  await expect.poll(() => chips.allInnerTexts()).toEqual(['Open the doors', 'Write the About page']);
  await chips.getByText('Write the About page').click();
  await eve.dialog.getByText(`Task in ${other.name}`).waitFor();
  await eve.named('heading', 'Write the About page', eve.dialog).waitFor();

  await eve.keys('Escape');
  await eve.hasNoDialog();
  await eve.named('button', 'Close Open the doors').press('Enter');
  await eve.hasFocusOn(eve.named('button', 'Close Write the About page'));

  await evesAccount.call('POST auth/logout', { body: {} });
  await eve.page.evaluate(() => dispatchEvent(new Event('focus')));
  await eve.answer('Log in again');
  await eve.page.getByLabel('Password', { exact: true }).waitFor();
  expect(await chips.count()).toBe(0);
  await returnWithToken(eve.page, adasAccount.token);
  await eve.page.locator('.brolix-ui-navigation-user').waitFor();
  await expect.poll(() => eve.page.evaluate(() => localStorage.getItem('voxnik-docked-entries'))).toBeNull();
  expect(await chips.count()).toBe(0);
});
