import { range } from 'es-toolkit';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { addDueTasks, type DueTask } from '../e2e/testing/addDueTasks';
import { holdAgainst, median } from './measure';
import { FIRST_CARD, openInbox } from './openInbox';

const DUE = 30;
const OPENINGS = 15;

/** From a click in the panel to the end of the first frame with Today's cards. */
const timeOpening = (page: Page) =>
  page.evaluate(
    () =>
      new Promise<number>(resolve => {
        const observer = new MutationObserver(() => {
          if (!document.querySelector('.voxnik-personal-view .voxnik-badge')) return;
          observer.disconnect();
          const stop = () => resolve(performance.now() - start);
          requestAnimationFrame(() => void scheduler.postTask(stop, { priority: 'user-blocking' }));
        });
        observer.observe(document.body, { subtree: true, childList: true });
        const start = performance.now();
        document.querySelector<HTMLElement>('nav a[href="/today"]')!.click();
      }),
  );

/** The same thirty tasks are overdue; the others have no date. */
async function openToday(count: number) {
  const { page, server, inbox } = await openInbox(count - DUE);
  const due = range(DUE).map((n): DueTask => [`Due ${n}`, '2020-01-01T00:00Z']);
  addDueTasks(server, inbox.id, due);
  await page.evaluate(listId => voxnik.triggerListSynchronization({ listId }), inbox.id);
  await page.locator('nav a[href="/today"]').waitFor();

  const times: number[] = [];
  for (const _ of range(OPENINGS)) {
    await page.waitForTimeout(500);
    times.push(await timeOpening(page));
    expect(await page.locator('.voxnik-badge').first().innerText()).toContain('Due 0');
    await page.goBack();
    await page.locator(FIRST_CARD).waitFor();
  }
  await page.close();
  console.log(`${count}, opening Today, in their order: ${times.map(Math.round).join(' ')} ms`);
  return times;
}

test('opening Today does not notice the tasks that are not due', async () => {
  const [few, many] = [await openToday(200), await openToday(10_000)];
  holdAgainst('Today among 10,000 tasks, first opening', { value: many[0]!, floor: few[0]!, atMost: 2 });
  holdAgainst('Today among 10,000 tasks, median', { value: median(many), floor: median(few), atMost: 2 });
});
