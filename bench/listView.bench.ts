import { range } from 'es-toolkit';
import type { Page } from 'playwright-core';
import { test } from 'vitest';
import { holdAgainst, median } from './measure';
import { FIRST_CARD, openInbox } from './openInbox';

const FRAME = 1000 / 60;
const PRESSES = 40;
const BOX = '.voxnik-add-item-control [role=textbox]';
const SELECTED_CARD = '.voxnik-badge-selected';

declare global {
  var painted: Promise<number>;
}

/**
 * From the moment at which the browser got the key to the end of the first frame that shows another text in the watched
 * element. The watcher asks for no frame until that text is there: an earlier one would take the answer's place.
 */
async function timePress(page: Page, key: string, watched: string): Promise<number> {
  await page.evaluate(watched => {
    const shown = () => document.querySelector(watched)?.textContent;
    const before = shown();
    let pressedAt = NaN;
    addEventListener('keydown', event => (pressedAt = event.timeStamp), { once: true, capture: true });
    globalThis.painted = new Promise((resolve, reject) => {
      setTimeout(() => reject(new Error(`The key did not change ${watched}.`)), 10_000);
      const observer = new MutationObserver(() => {
        if ([before, undefined].includes(shown())) return;
        observer.disconnect();
        const stop = () => resolve(performance.now() - pressedAt);
        requestAnimationFrame(() => void scheduler.postTask(stop, { priority: 'user-blocking' }));
      });
      observer.observe(document.body, { subtree: true, childList: true, attributes: true, characterData: true });
    });
  }, watched);
  // About eight keys a second, which fall anywhere within a frame.
  await page.waitForTimeout(50 + Math.random() * FRAME);
  await page.keyboard.press(key, { delay: 60 });
  return page.evaluate(() => painted);
}

// Nothing is warmed up and no press is left out: the first of each kind counts like any other.
test.each([200, 10_000, 50_000])('a list of %i tasks answers keys within a frame', async count => {
  const { page } = await openInbox(count);
  const times = new Map<string, number[]>();
  async function press(name: string, key: string, watched: string) {
    times.set(name, [...(times.get(name) ?? []), await timePress(page, key, watched)]);
  }

  await page.locator(BOX).click();
  for (const n of range(PRESSES)) {
    await page.keyboard.insertText(`New ${n} `);
    await press('typing', 'x', BOX);
    await press('adding', 'Enter', FIRST_CARD);
  }
  for (const _ of range(PRESSES)) await press('arrow', 'ArrowDown', SELECTED_CARD);
  for (const n of range(PRESSES)) await press('jump', n % 2 ? 'Home' : 'End', SELECTED_CARD);
  for (const _ of range(PRESSES)) {
    await page.locator(FIRST_CARD).getByRole('checkbox').focus();
    await press('tick', 'Space', FIRST_CARD);
  }

  for (const [name, samples] of times) {
    console.log(`${count}, ${name}, in their order: ${samples.map(Math.round).join(' ')} ms`);
    holdAgainst(`${count}, ${name}, median`, { value: median(samples), floor: FRAME, atMost: 1 });
    holdAgainst(`${count}, ${name}, worst`, { value: Math.max(...samples), floor: FRAME, atMost: 2 });
  }
});
