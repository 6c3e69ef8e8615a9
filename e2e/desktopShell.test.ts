import { expect, test } from 'vitest';
import { useOpenIdProvider } from '../server/outsideSignIn/testing/useOpenIdProvider';
import { desktopShell } from './testing/desktopShell';
import { startApp } from './testing/startApp';

test('in the desktop shell somebody signs in through the system browser, and works by the menus', async () => {
  const { server, open } = await startApp();
  await useOpenIdProvider(server, { ann: { name: 'Ann Arbor', email: 'ann@example.com', email_verified: true } });
  const shell = desktopShell();
  const { page, context, press, sees, address, hasTasks, named, hasSaved } = await open({ prepare: shell.install });
  await expect.poll(() => shell.items('menu')).toEqual(['Voxnik', 'editMenu', 'View', 'Navigation']);
  expect(shell.items('dockMenu')).toBeUndefined();

  await press('Sign up with Google');
  await expect.poll(() => shell.lastOf('openUrl')).toBeDefined();
  const systemBrowser = await context.browser()!.newPage();
  await systemBrowser.goto(shell.lastOf('openUrl') as string);
  await systemBrowser.getByRole('link', { name: 'ann' }).click();
  await systemBrowser.getByText('Login successful. You can close this window now.').waitFor();
  await systemBrowser.close();
  await sees('Welcome, Ann Arbor!');
  await press("Let's go!");

  await expect.poll(() => shell.items('menu')).toContain('File');
  expect(shell.items('menu')).not.toContain('Collections');
  expect(shell.items('dockMenu')).toEqual(['Inbox', 'Add Task']);
  await shell.choose(page, 'File', 'Add Task');
  await named('dialog', 'Add Task').waitFor();
  await page.keyboard.type('Buy tea');
  await press('Create');
  await hasTasks('Buy tea');
  await hasSaved();

  await shell.choose(page, 'File', 'Logout');
  await address().toBe('/login');
  expect(shell.calls).toEqual(expect.arrayContaining([['closeOtherWindows'], ['clearStorageData']]));
  await expect.poll(() => shell.items('menu')).not.toContain('File');
});

test('the desktop shell lists the folders, counts the news, and is told when it is too old', async () => {
  const { server, open } = await startApp();
  const [account, bob] = [
    await server.register('Ann', { appType: 'base' }),
    await server.register('Bob', { appType: 'base' }),
  ];
  const plans = await account.createList('Plans');
  const shell = desktopShell({ version: '1.10.0', is: {} });
  const { page, sees, address } = await open({ as: account, site: 'base', prepare: shell.install });
  await sees('New app version available');
  await expect.poll(() => shell.items('menu', 'Collections')).toEqual([account.folder.name]);
  expect(shell.items('menu')).not.toContain('Voxnik');
  expect(shell.items('menu', 'File')!.at(-1)).toBe('quit');
  expect(shell.items('dockMenu')).toEqual(['Home', 'Add Item', account.folder.name]);
  await shell.choose(page, 'Collections', account.folder.name, 'Plans');
  await address().toContain(plans.shortId);

  expect(shell.lastOf('badge')).toBe(0);
  await bob.share(await bob.createList('Party'), account);
  await expect.poll(() => shell.lastOf('badge')).toBe(1);

  await page.evaluate(() => dispatchEvent(new Event('enter-full-screen')));
  await page.locator('body.voxnik-desktop-shell--fullscreen').waitFor({ state: 'attached' });
});
