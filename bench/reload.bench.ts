import { cpSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { range } from 'es-toolkit';
import type { Page } from 'playwright-core';
import { expect, onTestFinished, test } from 'vitest';
import { builtPage } from '../e2e/testing/startApp';
import { writeServiceWorker } from '../scripts/serviceWorker.mjs';
import { holdAgainst, median } from './measure';
import { FIRST_CARD, openInbox } from './openInbox';

const ROUNDS = 15;
/** Time for a page to end what it does after its first screen. */
const REST = 1000;
const FIRST_ROW = `${FIRST_CARD}, body > label`;

declare global {
  var usableAt: Promise<number>;
}

/** The built page with the floor as one more of its files, so that both come from the service worker's cache. */
function pageWithFloor(): string {
  const pageDir = mkdtempSync(path.join(tmpdir(), 'voxnik-page-'));
  onTestFinished(() => rmSync(pageDir, { recursive: true }));
  cpSync(builtPage, pageDir, { recursive: true });
  cpSync(path.join(import.meta.dirname, 'reload/floor.html'), path.join(pageDir, 'floor.html'));
  writeServiceWorker(pageDir);
  return pageDir;
}

/** From the start of the navigation to the end of the first frame that shows the first task. */
function watchForFirstRow(firstRow: string) {
  globalThis.usableAt = new Promise(resolve => {
    const stop = () => resolve(performance.now());
    const look = () =>
      document.querySelector(firstRow)
        ? scheduler.postTask(stop, { priority: 'user-blocking' })
        : requestAnimationFrame(look);
    requestAnimationFrame(look);
  });
}

async function timeReload(page: Page): Promise<number> {
  await page.reload({ waitUntil: 'commit' });
  const time = await page.evaluate(() => usableAt);
  expect(await page.locator(FIRST_ROW).first().innerText()).toContain('Task 0');
  return time;
}

/** Opens the list, and gives a way to time reloads of the app and of the floor. */
async function prepare(count: number, { keepsWorker }: { keepsWorker: boolean }) {
  const { page, inbox, gate } = await openInbox(count, { pageDir: pageWithFloor(), keepsWorker });
  await page.waitForFunction(() => navigator.serviceWorker.controller);
  await page.addInitScript(watchForFirstRow, FIRST_ROW);
  const addresses = { app: page.url(), floor: `${gate.url}/floor.html?listId=${inbox.id}` };
  console.log(`${count}, the first reload after synchronizing: ${Math.round(await timeReload(page))} ms`);

  return async (connection: 'online' | 'offline') => {
    gate.setOpen(connection === 'online');
    await page.context().setOffline(connection === 'offline');
    const times = { app: [] as number[], floor: [] as number[] };
    // They take turns, so that a busy moment of the machine hits both alike.
    for (const _ of range(ROUNDS)) {
      for (const name of ['app', 'floor'] as const) {
        await page.goto(addresses[name]);
        await page.waitForTimeout(REST);
        times[name].push(await timeReload(page));
      }
      expect(await page.locator('body').getAttribute('data-tasks')).toBe(String(count));
    }
    return { value: median(times.app), floor: median(times.floor) };
  };
}

// Cold means without a running worker: the first start of a day, and every reload in a browser that ends the worker
// with its last window.
test('a cold start is not far behind the bare page, however long the list', async () => {
  const timeShort = await prepare(200, { keepsWorker: false });
  const short = await timeShort('online');
  holdAgainst('200, cold, online', { ...short, atMost: 4 });
  holdAgainst('200, cold, offline', { ...(await timeShort('offline')), atMost: 4 });
  const long = await (await prepare(50_000, { keepsWorker: false }))('online');
  holdAgainst('cold, 50000 against 200', { value: long.value, floor: short.value, atMost: 1.5 });
});

// Only some browsers let the worker run on, so this figure is printed and not held.
test.each([200, 50_000])('a reload of %i tasks finds the worker running', async count => {
  const { value, floor } = await (await prepare(count, { keepsWorker: true }))('online');
  console.log(`${count}, warm: ${value.toFixed(2)} ms against ${floor.toFixed(2)} ms of the bare page`);
});
