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

test.each([200, 10_000, 50_000])('a list of %i tasks is back at once after a reload', async count => {
  const timeReloads = await prepare(count, { keepsWorker: true });
  for (const connection of ['online', 'offline'] as const)
    holdAgainst(`${count}, reload ${connection}`, { ...(await timeReloads(connection)), atMost: 2 });
});

// As the first start of a day, and every reload in a browser that ends the worker with its last window.
test('where the worker has to start too, a long list comes as soon as a short one', async () => {
  const short = await (await prepare(200, { keepsWorker: false }))('online');
  const long = await (await prepare(50_000, { keepsWorker: false }))('online');
  console.log(
    `200, with a new worker: ${short.value.toFixed(2)} ms against ${short.floor.toFixed(2)} ms of the bare page`,
  );
  holdAgainst('with a new worker, 50000 against 200', { value: long.value, floor: short.value, atMost: 1.5 });
});
