import path from 'node:path';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { settingsOf } from './testing/settingsOf';
import { startApp } from './testing/startApp';

const lookOf = (page: Page) => () =>
  page.evaluate(() => ({
    theme: /voxnik-([a-z-]+)-theme(?!-)/.exec(document.body.className)?.[1],
    hasPicture: getComputedStyle(document.querySelector('.voxnik-background')!).backgroundImage.startsWith('url'),
  }));

/** Notes the theme of every frame from the first on. */
function watchThemes() {
  const seen = new Set<string>();
  Object.assign(window, { seenThemes: seen });
  requestAnimationFrame(function note() {
    const theme = /voxnik-([a-z-]+)-theme(?!-)/.exec(document.body?.className ?? '')?.[1];
    if (theme) seen.add(theme);
    requestAnimationFrame(note);
  });
}

test('a chosen look stays through reloads without a flash, offline too, and goes with its person', async () => {
  const { server, open } = await startApp();
  const ann = await server.register('Ann');
  const device = await open({ as: ann });
  const { page, context, reload, goOffline, goOnline, hasSaved } = device;
  const { named, press, answer, fromUserMenu } = device;
  const look = lookOf(page);
  const keptPictures = () => page.evaluate(async () => (await (await caches.open('voxnik-backgrounds')).keys()).length);
  async function themesOfAReload() {
    await reload();
    await page.waitForFunction(() => document.body.matches('.voxnik-is-on-view'));
    await expect.poll(look).toMatchObject({ hasPicture: true });
    return page.evaluate(() => [...(window as unknown as { seenThemes: Set<string> }).seenThemes]);
  }
  await context.addInitScript(watchThemes);

  await settingsOf(device).open('Theme');
  await named('button', 'Alpine morning').waitFor();
  await page.getByRole('switch', { name: 'Dark Mode' }).click();
  await page.getByRole('switch', { name: 'Transparent' }).click();
  await press('Northern lights');
  expect(await named('button', 'Alpine morning').count()).toBe(0);
  await expect.poll(look).toEqual({ theme: 'dark-transparent', hasPicture: true });

  await Promise.all([hasSaved(), expect.poll(keptPictures).toBe(1)]);
  await goOffline();
  expect(await themesOfAReload()).toEqual(['dark-transparent']);
  await goOnline();

  const phone = await open({ kind: 'phone', as: ann });
  await phone.page.locator('body.voxnik-theme-loaded').waitFor();
  expect(await lookOf(phone.page)()).toEqual({ theme: 'light', hasPicture: false });

  // A picture of the list's own, which wins over the person's look until it is deleted.
  await press('Inbox');
  await press('Manage Add-Ons');
  await press('Add: List Themes');
  await press('File Upload');
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('menuitem', { name: 'Select file' }).click();
  await (await chooser).setFiles(path.join(import.meta.dirname, '../public/icon.png'));
  await expect.poll(look).toEqual({ theme: 'light', hasPicture: true });
  await press('Edit');
  await press('Transparent');
  await expect.poll(look).toEqual({ theme: 'light-transparent', hasPicture: true });
  await hasSaved();
  expect(await themesOfAReload()).toEqual(['light-transparent']);

  await press('Inbox');
  await press('List Themes');
  await press('Edit');
  await press('Delete');
  await answer('Delete');
  await expect.poll(look).toEqual({ theme: 'dark-transparent', hasPicture: true });

  await reload();
  await fromUserMenu('Logout');
  await page.waitForURL(/login|register/);
  await expect.poll(look).toMatchObject({ theme: 'light' });
  await expect.poll(keptPictures).toBe(0);
});
