/*
 * Removes the app from a new account through the API, opens it in a browser and installs it from
 * the screen that then comes.
 */
import { expect, test } from 'vitest';
import { testPassword } from '../server/testing/startTestServer';
import { startApp } from './testing/startApp';

test('an account without the app gets no screen before it has installed it, and then its Inbox', async () => {
  const { server, open } = await startApp();
  const ann = await server.register('Ann');
  await ann.call('DELETE users/me/app-instances', { body: { appType: 'todos', password: testPassword } });
  const { page } = await open({ as: ann });

  const install = page.getByRole('button', { name: 'Install' });
  await install.waitFor();
  // Neither key may close the screen: the click below still needs its button.
  await page.keyboard.press('Escape');
  await page.keyboard.press('Enter');
  await install.click();
  await expect.poll(() => page.title(), { timeout: 15_000 }).toContain('Inbox');
});
