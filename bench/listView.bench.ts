import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { range } from 'es-toolkit';
import { chromium, type Page } from 'playwright-core';
import { expect, onTestFinished, test } from 'vitest';
import { addTasks } from '../e2e/testing/addTasks';
import { builtPage } from '../e2e/testing/startApp';
import { findBrowser } from '../scripts/findBrowser.mjs';
import { startTestServer } from '../server/testing/startTestServer';
import { holdAgainst, median, percentile } from './measure';

const FRAME = 1000 / 60;
const PRESSES = 40;
const FIRST_CARD = '[virtual-scroller-index="0"] .voxnik-badge';

declare global {
  var painted: Promise<number>;
  var usableAt: number | undefined;
}

/** The built app with a profile on disk, and an Inbox of that many tasks kept offline. */
async function openInbox(count: number): Promise<Page> {
  const server = await startTestServer({ pageDir: builtPage });
  const profile = mkdtempSync(path.join(tmpdir(), 'voxnik-bench-'));
  const browser = await chromium.launchPersistentContext(profile, {
    ...findBrowser(),
    viewport: { width: 1280, height: 800 },
  });
  onTestFinished(async () => {
    await browser.close();
    await server.stop();
    rmSync(profile, { recursive: true, force: true });
  });
  const { token, inbox, call } = await server.register('Ann');
  await call('PUT users/me/settings', { body: { welcomeDialogDismissed: true } });
  addTasks(
    server,
    inbox.id,
    range(count).map(n => `Task ${n}`),
  );

  const page = await browser.newPage();
  await page.addInitScript(
    ([token, card]) => {
      localStorage.setItem('jwt', token);
      const look = () => (document.querySelector(card) ? (usableAt = performance.now()) : requestAnimationFrame(look));
      globalThis.usableAt = undefined;
      look();
    },
    [token, FIRST_CARD] as const,
  );
  await page.goto(`${await server.listen()}/c/${inbox.shortId}`);
  await page.locator(FIRST_CARD).waitFor({ timeout: 120_000 });
  const isOffline = () => page.evaluate(listId => voxnik.isListAvailableOffline({ listId }), inbox.id);
  await expect.poll(isOffline, { timeout: 120_000 }).toBe(true);
  await page.waitForTimeout(3000);
  return page;
}

/** From the key's event to the end of the first frame in which the watched element is another, or has another text. */
async function timePress(page: Page, key: string, watched: string): Promise<number> {
  await page.evaluate(watched => {
    const state = () => document.querySelector(watched)?.textContent;
    const before = state();
    globalThis.painted = new Promise(resolve => {
      function watch({ timeStamp }: Event) {
        const look = () =>
          state() === before ? requestAnimationFrame(look) : setTimeout(() => resolve(performance.now() - timeStamp));
        requestAnimationFrame(look);
      }
      addEventListener('keydown', watch, { once: true, capture: true });
    });
  }, watched);
  await page.keyboard.press(key);
  const time = await page.evaluate(() => painted);
  // Not a whole number of frames, so that the presses fall anywhere within one.
  await page.waitForTimeout(110);
  return time;
}

test.each([200, 10_000, 50_000])('a list of %i tasks answers keys within a frame', async count => {
  const page = await openInbox(count);
  const box = '.voxnik-add-item-control [role=textbox]';
  const times = { typing: [] as number[], adding: [] as number[], arrow: [] as number[], tick: [] as number[] };

  await page.locator(box).click();
  for (const n of range(PRESSES)) {
    await page.keyboard.insertText(`New ${n} `);
    times.typing.push(await timePress(page, 'x', box));
    times.adding.push(await timePress(page, 'Enter', FIRST_CARD));
  }
  for (const _ of range(PRESSES)) times.arrow.push(await timePress(page, 'ArrowDown', '.voxnik-badge-selected'));
  await page.keyboard.press('Home');
  for (const _ of range(PRESSES)) {
    await page.locator(FIRST_CARD).getByRole('checkbox').focus();
    times.tick.push(await timePress(page, 'Space', FIRST_CARD));
  }
  for (const [name, samples] of Object.entries(times)) {
    holdAgainst(`${count}, ${name}, median`, { value: median(samples), floor: FRAME, atMost: 1 });
    holdAgainst(`${count}, ${name}, 19 of 20`, { value: percentile(samples, 0.95), floor: FRAME, atMost: 2 });
  }

  const reloads: number[] = [];
  for (const _ of range(5)) {
    await page.waitForTimeout(2500);
    await page.reload();
    reloads.push(Number(await (await page.waitForFunction(() => usableAt)).jsonValue()));
  }
  console.log(`${count}, reload to the first card: ${reloads.map(Math.round).join(', ')} ms`);
});
