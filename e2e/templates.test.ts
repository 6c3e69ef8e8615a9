import { expect, test } from 'vitest';
import { homeOf } from './testing/homeOf';
import { startApp } from './testing/startApp';

test('a guest picks a template, registers, and finds it at home and in the panel, also on a phone', async () => {
  const { open } = await startApp();
  const ann = await open({ site: 'base', path: '/templates' });
  const home = homeOf(ann);
  const { page } = ann;

  await ann.address().toBe('/templates/categories/1');
  await ann.named('link', 'Travel').click();
  await ann.named('link', 'Packing list').click();
  await page.frameLocator('iframe').locator('.voxnik-badge', { hasText: 'Wash bag' }).getByRole('checkbox').waitFor();
  await page.getByRole('searchbox').fill(' CHANNEL');
  await ann.named('link', 'Editorial plan').click();
  await ann.address().toBe('/templates/6');
  await ann.named('heading', 'Editorial plan').waitFor();
  await ann.press('Use this template');
  await ann.address().toBe('/register');
  await ann.send({ Email: 'ann@example.com', Name: 'Ann Berg', Password: 'abcdefg1' });
  await ann.address().toMatch(/editorial-plan$/);
  await ann.tick('Why we started');
  await ann.hasSaved();
  await ann.reload();

  await ann.named('button', 'Editorial plan', page.getByRole('banner')).click();
  await ann.field('Item Name').fill('Story');
  await ann.press('More');
  await page.getByRole('searchbox').fill('paper plane');
  await ann.press('paper plane');
  await ann.named('button', 'Custom Icon').locator('.fa-paper-plane').waitFor();
  await ann.press('Done');
  await ann.named('textbox', 'Add Story...').waitFor();

  // From a folder's own tile a template needs no question, and the reload has made no second copy.
  await home.goHome();
  await ann.press('Create List');
  await ann.press(/^Templates and Tutorials/);
  await ann.named('link', 'Moving house').click();
  await ann.press('Use this template');
  await home.hasTiles('[My Workspace] Editorial plan Before the move Moving day Settling in');
  await ann.press('Create List');
  await ann.press(/^Create List Create a new/);
  await ann.send({ Name: 'Ideas' });
  await ann.address().toMatch(/ideas$/);
  await ann.press('Navigation');
  await home.row('Editorial plan').waitFor();

  // A folder's template that a guest has picked is asked about after the sign-in.
  const phone = await open({ site: 'base', kind: 'phone', path: '/templates' });
  await phone.named('link', 'Travel').tap();
  await phone.named('link', 'Packing list').waitFor();
  await phone.named('button', /Templates|Back/).tap();
  await phone.named('link', 'Home').tap();
  await phone.named('link', 'Moving house').tap();
  expect(await phone.named('link', 'Open preview').getAttribute('href')).toMatch(/before-the-move\?lang=en$/);
  await phone.press('Use this template');
  await phone.address().toBe('/register');
  await phone.page.goto('/login');
  await phone.send({ 'Email or username': 'ann@example.com', Password: 'abcdefg1' });
  await phone.sees('Choose a place for the template "Moving house"');
  await phone.press('Use template');
  const moving = 'Before the move Moving day Settling in';
  const own = `[My Workspace] Editorial plan ${moving} Ideas`;
  await phone.hasLists(`[Recent Collections] Ideas Editorial plan [My New Folder] ${moving} ${own}`);

  await ann.goOffline();
  await page.goto('/templates');
  await ann.sees('It is not possible to use templates offline');
});

test('somebody with several folders is led to the copy in the to-do app too', async () => {
  const { server, open } = await startApp();
  const account = await server.register('Ann');
  await account.call('POST workspaces', { body: { name: 'Work' } });
  const ann = await open({ as: account });
  async function copy(templateId: number) {
    await ann.page.goto(`/templates/${templateId}`);
    await ann.press('Use this template');
    await ann.press('Use template');
  }

  await copy(1);
  await ann.address().toMatch(/packing-list$/);
  await copy(2);
  await homeOf(ann).hasTiles(
    '[My Lists] Inbox [My New Folder] Packing list [My New Folder] Before the move Moving day Settling in [Work]',
  );
});
