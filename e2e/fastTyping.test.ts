import { expect, test } from 'vitest';
import { startApp } from './testing/startApp';

test('what follows an Enter faster than its card comes never joins the text that was sent', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const { page } = await open({ kind: 'desktop', as: await server.register('Ann') });
  const box = page.locator('.voxnik-add-item-control').getByRole('textbox');
  await box.click();
  expect(await page.locator('.voxnik-add-item-control').getByRole('button').count()).toBe(0);

  // Like a scanner, these do not wait for the page to take the one before.
  const input = await page.context().newCDPSession(page);
  const press = (key: string, text = key) => input.send('Input.dispatchKeyEvent', { type: 'keyDown', key, text });
  const enter = () => press('Enter', '\r');
  const insert = (text: string) => input.send('Input.insertText', { text });
  await Promise.all([insert('one'), enter(), insert('two'), enter(), enter(), press('a'), enter(), insert('rest')]);

  await expect.poll(() => page.locator('.voxnik-badge').allTextContents()).toEqual(['a', 'two', 'one']);
  expect(await box.textContent()).toBe('rest');
});
