import path from 'node:path';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { startApp } from './testing/startApp';

const lookOf = (page: Page) => () =>
  page.evaluate(() => ({
    theme: /voxnik-([a-z-]+)-theme(?!-)/.exec(document.body.className)?.[1],
    hasPicture: getComputedStyle(document.querySelector('.voxnik-background')!).backgroundImage.startsWith('url'),
  }));

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last();

async function openUserMenu(page: Page, row: string) {
  await button(page, 'Ann').click();
  await page.getByRole('menuitem', { name: row }).click();
}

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
  const { page, context, reload, isInstalled, goOffline, goOnline, hasSaved } = await open({ as: ann });
  const look = lookOf(page);
  const keptPictures = () => page.evaluate(async () => (await (await caches.open('voxnik-backgrounds')).keys()).length);
  async function themesOfAReload() {
    await reload();
    await page.waitForFunction(() => document.body.matches('.voxnik-is-on-view'));
    await expect.poll(look).toMatchObject({ hasPicture: true });
    return page.evaluate(() => [...(window as unknown as { seenThemes: Set<string> }).seenThemes]);
  }
  await context.addInitScript(watchThemes);

  await openUserMenu(page, 'Theme');
  await button(page, 'Alpine morning').waitFor();
  await page.getByRole('switch', { name: 'Dark Mode' }).click();
  await page.getByRole('switch', { name: 'Transparent' }).click();
  await button(page, 'Northern lights').click();
  expect(await button(page, 'Alpine morning').count()).toBe(0);
  await expect.poll(look, { timeout: 15_000 }).toEqual({ theme: 'dark-transparent', hasPicture: true });

  await Promise.all([isInstalled(), hasSaved(), expect.poll(keptPictures).toBe(1)]);
  await goOffline();
  expect(await themesOfAReload()).toEqual(['dark-transparent']);
  await goOnline();

  const phone = await open({ kind: 'phone', as: ann });
  await phone.page.locator('body.voxnik-theme-loaded').waitFor();
  expect(await lookOf(phone.page)()).toEqual({ theme: 'light', hasPicture: false });

  // A picture of the list's own, which wins over the person's look until it is deleted.
  const openListThemes = async () => {
    await button(page, 'Inbox').click();
    await button(page, 'List Themes').click();
  };
  await openListThemes();
  await button(page, 'File Upload').click();
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('menuitem', { name: 'Select file' }).click();
  await (await chooser).setFiles(path.join(import.meta.dirname, '../public/icon.png'));
  await expect.poll(look, { timeout: 15_000 }).toEqual({ theme: 'light', hasPicture: true });
  await button(page, 'Edit').click();
  await button(page, 'Transparent').click();
  await expect.poll(look).toEqual({ theme: 'light-transparent', hasPicture: true });
  await hasSaved();
  expect(await themesOfAReload()).toEqual(['light-transparent']);

  await openListThemes();
  await button(page, 'Edit').click();
  await button(page, 'Delete').click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Delete' }).click();
  await expect.poll(look).toEqual({ theme: 'dark-transparent', hasPicture: true });

  await reload();
  await openUserMenu(page, 'Logout');
  await page.waitForURL(/login|register/);
  expect(await look()).toMatchObject({ theme: 'light' });
  expect(await keptPictures()).toBe(0);
});
