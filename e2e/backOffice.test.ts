import { readFileSync } from 'node:fs';
import path from 'node:path';
import { expect, test } from 'vitest';
import { runAdminCommand } from '../server/admin/adminCommands';
import { credentials } from '../server/accounts/credentials';
import { users } from '../server/accounts/users';
import { found } from '../server/organizations/testing/found';
import { settingsOf } from './testing/settingsOf';
import { startApp } from './testing/startApp';

test('somebody becomes staff, frees a colleague who has lost their authenticator, and reads the figures', async () => {
  const { server, open } = await startApp();
  const [annAccount, bert] = [await server.register('Ann'), await server.register('Bert')];
  credentials(server.context).update(bert.id, { isTwoFactorEnabled: true });
  const longAgo = '2020-01-01T00:00:00.000Z';
  users(server.context).update(bert.id, { registered_at: longAgo });
  server.context.db.run('UPDATE activities SET created_at = ? WHERE userId = ?', [longAgo, bert.id]);
  const ann = await open({ as: annAccount });
  const { page, press, named, sees, answer } = ann;
  const requested: string[] = [];
  page.on('request', request => requested.push(request.url()));

  await page.goto('/admin/statistics');
  await sees('Access denied');
  expect(requested.filter(url => /api\/internal|adminScreens/.test(url))).toEqual([]);
  await answer('Back');
  await ann.address().toMatch(/^\/c\//);

  runAdminCommand(server.context, ['staff', 'add', annAccount.email]);
  await page.evaluate(() => window.dispatchEvent(new Event('focus')));
  await ann.fromUserMenu('Admin');
  await ann.address().toBe('/admin/summary');
  await page.getByText(/^2$/).waitFor();

  await named('link', 'Users').click();
  await page.getByPlaceholder('Enter an email address').fill('nobody@example.com');
  await page.keyboard.press('Enter');
  await sees('No user found.');
  await page.getByPlaceholder('Enter an email address').fill(bert.email);
  await press('Search');
  await sees('"fullname": "Bert"');
  await press('Disable 2FA');
  await answer('Disable');
  await sees('2FA has been disabled.');
  await sees('"isTwoFactorAuthenticationEnabled": false');
  expect(await page.getByRole('button', { name: 'Disable 2FA' }).count()).toBe(0);

  await named('link', 'Statistics').click();
  await sees('example.com was used 2 times');
  await ann.field('Least activities').fill('0');
  await ann.field('Days since the last activity').fill('0');
  await named('button', 'Check').click();
  await sees('We lost 1 users with more than 0 activities');
  const [download] = await Promise.all([page.waitForEvent('download'), press('Export')]);
  expect(download.suggestedFilename()).toMatch(/^users_with_at_least_0_activities_.*_\d{4}-\d\d-\d\d\.csv$/);
  expect(readFileSync(await download.path(), 'utf8')).toMatch(/^\uFEFFId,Name,.*\r\n/);

  await named('link', 'Retention').click();
  await named('cell', '1').waitFor();
  await press('Percentage');
  await named('cell', '100%').waitFor();
  await press('Language: Any');
  await named('option', 'Deutsch').click();
  await press('Language: Deutsch');
  await page.getByRole('row').waitFor({ state: 'detached' });
});

test('staff offer a background to everybody, register an app of the service and hand a folder over', async () => {
  const { server, open } = await startApp();
  const [boss, bert] = [await server.register('Boss'), await server.register('Bert')];
  found(server, bert, 'Firm');
  runAdminCommand(server.context, ['staff', 'add', boss.email]);
  const staff = await open({ as: boss, path: '/admin/backgrounds' });
  const { page, press, named, sees, answer } = staff;

  await page.getByRole('group', { name: 'Images' }).getByRole('button', { name: 'Add' }).click();
  await press('Upload Background Image');
  const chooser = page.waitForEvent('filechooser');
  await named('menuitem', 'Select file').click();
  await (await chooser).setFiles(path.join(import.meta.dirname, '../public/icon.png'));
  await named('img', 'Background Image').waitFor();
  await staff.field('Color Hex...').fill('red');
  await press('To Do');
  await named('option', 'Visible').click();
  await press('Create');
  await sees('Creation Failed!');
  await press('Okay');
  await staff.field('Color Hex...').fill('#ff0000');
  await press('Create');
  await page.getByRole('group', { name: 'Images' }).getByRole('button', { name: 'icon' }).waitFor();

  const user = await open({ as: bert });
  await settingsOf(user).open('Theme');
  await user.press('icon');
  const layer = user.page.locator('.voxnik-background');
  await expect.poll(() => layer.evaluate(element => getComputedStyle(element).backgroundImage)).toMatch(/^url/);

  await named('link', 'OAuth').click();
  await press('Create new First-Party Client');
  await staff.send({ Name: 'Clock', 'Redirect URI': 'https://clock.example' });
  await answer('OK');
  await press('Done');
  await press('Clock Untrusted');
  await press('Delete');
  await answer('Delete');
  await named('button', 'Clock Untrusted').waitFor({ state: 'detached' });

  await named('link', 'Organizations').click();
  await staff.send({ 'Email...': 'nobody' });
  await sees("Couldn't find any organization for that email.");
  await staff.send({ 'Email...': 'BERT@' });
  await sees('Loaded 1 of 1 organizations');
  await named('link', /^Firm/).click();
  await press('Transfer Workspaces');
  await staff.send({ 'Email...': boss.email });
  await press('Transfer My Lists');
  await answer('Transfer');
  await sees('Transfer completed.');
  await named('button', 'Transfer My Lists').waitFor({ state: 'detached' });
});
