import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { runAdminCommand } from '../server/admin/adminCommands';
import { credentials } from '../server/accounts/credentials';
import { users } from '../server/accounts/users';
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
