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

const ROUNDS = 7;
/** Time for a page to end what it does after its first screen. */
const REST = 1500;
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
    const look = () =>
      document.querySelector(firstRow) ? setTimeout(() => resolve(performance.now())) : requestAnimationFrame(look);
    requestAnimationFrame(look);
  });
}

async function timeReload(page: Page): Promise<number> {
  await page.reload({ waitUntil: 'commit' });
  const time = await page.evaluate(() => usableAt);
  expect(await page.locator(FIRST_ROW).first().innerText()).toContain('Task 0');
  return time;
}

test.each([200, 10_000, 50_000])('a list of %i tasks is back at once after a reload', async count => {
  const { page, inbox, gate } = await openInbox(count, pageWithFloor());
  await page.waitForFunction(() => navigator.serviceWorker.controller);
  await page.addInitScript(watchForFirstRow, FIRST_ROW);
  const addresses = { app: page.url(), floor: `${gate.url}/floor.html?listId=${inbox.id}` };
  console.log(`${count}, the first reload after synchronizing: ${Math.round(await timeReload(page))} ms`);

  for (const connection of ['online', 'offline']) {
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
    holdAgainst(`${count}, reload ${connection}`, { value: median(times.app), floor: median(times.floor), atMost: 2 });
  }
});
