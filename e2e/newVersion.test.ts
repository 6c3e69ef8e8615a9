import { execFile } from 'node:child_process';
import { cpSync, mkdtempSync, readdirSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { promisify } from 'node:util';
import type { Page } from 'playwright-core';
import { expect, onTestFinished, test } from 'vitest';
import { root, toolPath } from '../scripts/project.mjs';
import { builtPage, startApp } from './testing/startApp';

/** Unminified, every script has other content, and so another name. */
const publishNextVersion = (pageDir: string) =>
  promisify(execFile)(
    process.execPath,
    [toolPath('vite'), 'build', '--outDir', pageDir, '--emptyOutDir', '--minify', 'false', '--bypass-lock'],
    {
      cwd: root,
      env: { ...process.env, NODE_ENV: 'production' },
    },
  );

const versionOf = (page: Page) =>
  page.evaluate(() => document.querySelector<HTMLScriptElement>('script[src*=guest]')!.src).catch(() => 'loading');

const goTo = (page: Page, address: string) =>
  page.evaluate(address => {
    history.pushState(null, '', address);
    dispatchEvent(new PopStateEvent('popstate'));
  }, address);

/** Gives a function that waits until the window has heard of a new version. */
async function listenForUpdate(page: Page) {
  const news = await page.evaluateHandle(() => {
    const news = { hasCome: false };
    navigator.serviceWorker.addEventListener('message', () => (news.hasCome = true));
    return news;
  });
  const browser = await page.context().newCDPSession(page);
  await browser.send('ServiceWorker.enable');

  async function hasCome() {
    // A request at the wrong moment keeps the old service worker running for up to five minutes. Then this asks again
    // for the new one to take over.
    const isHeldUp = await page.evaluate(async () => !!(await navigator.serviceWorker.ready).waiting);
    if (isHeldUp) await browser.send('ServiceWorker.skipWaiting', { scopeURL: new URL('/', page.url()).href });
    return news.evaluate(({ hasCome }) => hasCome);
  }
  return () => expect.poll(hasCome, { timeout: 60_000, interval: 1000 }).toBe(true);
}

test('a new version waits for a change of screen, in every window', async () => {
  const pageDir = mkdtempSync(path.join(tmpdir(), 'voxnik-page-'));
  onTestFinished(() => rmSync(pageDir, { recursive: true }));
  cpSync(builtPage, pageDir, { recursive: true });
  const lateCode = `/assets/${readdirSync(path.join(pageDir, 'assets')).find(name => /^notices-.*js$/.test(name))}`;
  const { server, open } = await startApp({ pageDir });
  const { page, openWindow, isInstalled, reload } = await open({ kind: 'phone', as: await server.register('Ann') });
  await isInstalled();
  const other = await openWindow();
  const first = await versionOf(page);
  await other.evaluate(() => document.body.append(Object.assign(new Image(), { id: 'same-page' })));
  const listeners = await Promise.all([page, other].map(listenForUpdate));

  await publishNextVersion(pageDir);
  expect((await server.fetch(lateCode, {})).status).toBe(404);
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  for (const hasHeard of listeners) await hasHeard();
  expect(await versionOf(page)).toBe(first);

  await goTo(page, '/mycollections');
  await page.getByText('Update complete').waitFor();
  const next = await versionOf(page);
  expect(next).not.toBe(first);
  expect(new URL(page.url()).pathname).toBe('/mycollections');

  expect(await other.locator('#same-page').count()).toBe(1);
  expect(await other.evaluate(async file => (await fetch(file, { cache: 'no-store' })).status, lateCode)).toBe(200);
  await goTo(other, '/mycollections');
  await expect.poll(() => versionOf(other)).toBe(next);

  // The worker may still count the closed window for a moment.
  await other.close();
  const cachesAfterReload = () => reload().then(() => page.evaluate(async () => (await caches.keys()).length));
  await expect.poll(cachesAfterReload, { timeout: 60_000 }).toBe(1);
});

test('rarely used code is kept from its first use on, also across a new version', async () => {
  const pageDir = mkdtempSync(path.join(tmpdir(), 'voxnik-page-'));
  onTestFinished(() => rmSync(pageDir, { recursive: true }));
  cpSync(builtPage, pageDir, { recursive: true });
  const { server, open } = await startApp({ pageDir });
  const { page, isInstalled } = await open({ as: await server.register('Ann') });
  await isInstalled();
  const fileOf = (name: string) =>
    `/assets/${readdirSync(path.join(pageDir, 'assets')).find(file => RegExp(`^${name}-[\\w-]{8}\\.js$`).test(file))}`;
  const areKept = (...names: string[]) =>
    page.evaluate(files => Promise.all(files.map(async file => !!(await caches.match(file)))), names.map(fileOf));

  expect(await areKept('convertRichText', 'ko', 'ru')).toEqual([true, false, false]);
  await page.evaluate(async file => void (await fetch(file)), fileOf('ko'));
  expect(await areKept('ko', 'ru')).toEqual([true, false]);

  await publishNextVersion(pageDir);
  expect(await areKept('ko')).toEqual([false]);
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await expect.poll(() => areKept('ko', 'ru'), { timeout: 60_000 }).toEqual([true, false]);
});

test('an app whose files the browser has deleted starts without a connection again after the next visit', async () => {
  const { server, open } = await startApp();
  const { page, isInstalled, reload, goOffline, sees } = await open({ as: await server.register('Ann') });
  await isInstalled();
  await page.evaluate(async () => {
    for (const name of await caches.keys()) await caches.delete(name);
  });
  await reload();
  await expect.poll(() => page.evaluate(async () => !!(await caches.match('/index.html')))).toBe(true);
  await goOffline();
  await reload();
  await sees('Nothing to do here yet');
});

test('a page that lay hidden for six hours starts anew on the way to the home screen', async () => {
  const { server, open } = await startApp();
  const { page, isInstalled } = await open({ kind: 'phone', as: await server.register('Ann') });
  await isInstalled();
  const startedAt = () => page.evaluate(() => performance.timeOrigin).catch(() => undefined);
  const first = await startedAt();
  const hideFor = (minutes: number) =>
    page.evaluate(minutes => {
      for (const hidden of [true, false]) {
        Object.defineProperty(document, 'hidden', { value: hidden, configurable: true });
        Date.now = () => new Date().getTime() - (hidden ? minutes * 60_000 : 0);
        document.dispatchEvent(new Event('visibilitychange'));
      }
    }, minutes);

  await hideFor(359);
  await goTo(page, '/mycollections');
  await page.locator('body:not(.voxnik-is-on-homescreen)').waitFor({ state: 'attached' });
  expect(await startedAt()).toBe(first);

  await hideFor(360);
  await goTo(page, '/');
  await expect.poll(async () => (await startedAt()) ?? first).not.toBe(first);
});
