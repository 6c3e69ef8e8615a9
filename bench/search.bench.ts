import { range } from 'es-toolkit';
import type { Page } from 'playwright-core';
import { test } from 'vitest';
import { holdAgainst, median } from './measure';
import { openInbox } from './openInbox';
import { FRAME, timePress } from './timePress';

const ROUNDS = 15;
const FIELD = '.voxnik-global-search-query-input input';
const FIRST_RESULT = '.voxnik-global-search__results .voxnik-badge';
/** The search ignores an Enter that follows another more closely. */
const BETWEEN_ENTERS = 550;

/** From a key that is pressed while the data layer searches, to the frame that shows its letter. */
async function timeTypingDuringSearch(page: Page): Promise<number> {
  await page.locator(FIELD).fill('in no task');
  await page.evaluate(() => {
    globalThis.painted = new Promise(resolve =>
      addEventListener('keydown', ({ key, timeStamp }) => {
        const stop = () => resolve(performance.now() - timeStamp);
        if (key === 'x') requestAnimationFrame(() => void scheduler.postTask(stop, { priority: 'user-blocking' }));
      }),
    );
  });
  await Promise.all([page.keyboard.down('Enter'), page.keyboard.down('x')]);
  await Promise.all([page.keyboard.up('Enter'), page.keyboard.up('x')]);
  return page.evaluate(() => painted);
}

async function measure(count: number) {
  const { page } = await openInbox(count);
  await page.keyboard.press('ControlOrMeta+Shift+F');
  const [answers, keys]: [number[], number[]] = [[], []];
  for (const round of range(ROUNDS)) {
    // Both queries fill a page in a list of either size, and begin it with another task.
    await page.locator(FIELD).fill(round % 2 ? 'Task 1' : 'Task');
    answers.push(await timePress(page, 'Enter', FIRST_RESULT));
    await page.waitForTimeout(BETWEEN_ENTERS);
  }
  for (const _ of range(ROUNDS)) {
    keys.push(await timeTypingDuringSearch(page));
    await page.waitForTimeout(BETWEEN_ENTERS + Math.random() * FRAME);
  }
  console.log(`${count}, answers in their order: ${answers.map(Math.round).join(' ')} ms`);
  await page.close();
  return { answer: median(answers), typing: median(keys) };
}

test('a search answers 10,000 tasks nearly as fast as 200, and holds up no key', async () => {
  const few = await measure(200);
  const many = await measure(10_000);
  holdAgainst('the answer to a search, 10,000 against 200', { value: many.answer, floor: few.answer, atMost: 2 });
  holdAgainst('a key during a search, 10,000 against 200', { value: many.typing, floor: few.typing, atMost: 1.5 });
});
