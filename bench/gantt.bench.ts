import { range } from 'es-toolkit';
import { test } from 'vitest';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import { viewTypes } from '@/shared/constants/viewTypes';
import { DAY } from '@/shared/dates/zonedTime';
import { createEntry } from '@/shared/entries/createEntry';
import { getListEntryUpdateOrCreateParams } from '@/shared/entries/getListEntryUpdateOrCreateParams';
import { valueKey } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import { startApp } from '../e2e/testing/startApp';
import { viewsOf } from '../e2e/testing/viewsOf';
import { users } from '../server/accounts/users';
import { change } from '../server/core/change';
import { editEntries } from '../server/entries/editEntries';
import { createField } from '../server/fields/fieldChanges';
import { createView } from '../server/views/viewChanges';
import { holdAgainst, median } from './measure';

const ROUNDS = 7;
const FRAMES = 60;

/** A plan of so many bars around today. Each waits for the one above. */
async function openPlan(count: number) {
  const { server, open } = await startApp();
  const ann = await server.register('Ann', { appType: 'base' });
  const list = await ann.createList('Plan');
  const view = change(server.context, { user: users(server.context).get(ann.id), appType: 'base' }, c => {
    const add = (name: string) =>
      createField(c, list.id, { name, elementcategory: elementCategoryByName(name as 'Date').id });
    const [tree, date, dependencies] = [add('Subentries'), add('Date'), add('Dependencies')];
    const fill: Parameters<typeof editEntries>[2] = edit => {
      let last: string[] = [];
      for (const n of range(count)) {
        const uuid = newUuid();
        createEntry(edit, {
          ...getListEntryUpdateOrCreateParams({ text: `Item ${n}`, listElements: edit.schema.elements }),
          uuid,
          sortOrder: 'highest',
          [valueKey(tree, 'connected')]: true,
          [valueKey(date, 'date')]: new Date(Date.now() + ((n % 14) - 7) * DAY).toISOString(),
          [valueKey(date, 'duration')]: '3 day',
          [valueKey(dependencies, 'references')]: last,
        });
        last = [uuid];
      }
    };
    editEntries(c, list.id, fill, { isQuiet: true });
    createView({ ...c, list }, { type: viewTypes.TABLE, name: 'Rows', isPublic: true });
    const settings = { zoomFactor: 0.2 };
    return createView({ ...c, list }, { type: viewTypes.GANTT, name: 'Chart', isPublic: true, settings });
  });
  const screen = await open({ site: 'base', as: ann, path: `/c/${list.shortId}?v=${view.shortId}` });
  const { page, context } = screen;
  const views = viewsOf(screen);
  await page.locator('.voxnik-gantt-view__badge-container').first().waitFor({ timeout: 60_000 });
  const session = await context.newCDPSession(page);
  await session.send('Performance.enable');

  /** Milliseconds of the main thread for each frame of the job. */
  async function time(job: () => Promise<unknown>): Promise<number> {
    const timeAtWork = async () => {
      const { metrics } = await session.send('Performance.getMetrics');
      return metrics.find(({ name }) => name === 'TaskDuration')!.value * 1000;
    };
    await page.bringToFront();
    const before = await timeAtWork();
    await job();
    return ((await timeAtWork()) - before) / FRAMES;
  }

  return {
    /** Milliseconds from the choice of the view to the end of the first frame with bars. */
    async open(): Promise<number> {
      await page.bringToFront();
      await views.open();
      await views.row('Rows').click();
      await page.locator('.voxnik-table-view [list-entry-uuid]').first().waitFor();
      await page.keyboard.press('Escape');
      await page.locator('.voxnik-view-settings-dialog').waitFor({ state: 'detached' });
      await views.open();
      const time = await views.row('Chart').evaluate(async row => {
        const start = performance.now();
        (row as HTMLElement).click();
        while (!document.querySelector('.voxnik-gantt-view__badge-container')) await new Promise(requestAnimationFrame);
        await new Promise(resolve => setTimeout(resolve));
        return performance.now() - start;
      });
      await page.keyboard.press('Escape');
      return time;
    },
    scroll: () =>
      time(() =>
        page.locator('.voxnik-gantt-view__scroller').evaluate(async (pane, frames) => {
          for (let frame = 0; frame < frames; frame++) {
            pane.scrollBy(0, frame < frames / 2 ? 60 : -60);
            await new Promise(requestAnimationFrame);
          }
        }, FRAMES),
      ),
    async drag() {
      const { x, y } = (await page.getByRole('link', { name: 'Item 7', exact: true }).boundingBox())!;
      await page.mouse.move(x + 10, y + 5);
      await page.mouse.down();
      const result = await time(async () => {
        for (let step = 1; step <= FRAMES; step++) {
          await page.mouse.move(x + 10 + step, y + 5);
          await page.evaluate(() => new Promise(requestAnimationFrame));
        }
      });
      await page.keyboard.press('Escape');
      await page.mouse.up();
      return result;
    },
  };
}

test('scrolling and dragging cost the same on a large plan', async () => {
  const plans = { large: await openPlan(5000), small: await openPlan(200) };
  for (const job of ['scroll', 'drag'] as const) {
    const samples = { large: [] as number[], small: [] as number[] };
    // They take turns, so that a busy moment of the machine hits both alike.
    for (let round = -1; round < ROUNDS; round++)
      for (const name of ['large', 'small'] as const) {
        const result = await plans[name][job]();
        if (round >= 0) samples[name].push(result);
      }
    const [value, floor] = [median(samples.large), median(samples.small)];
    holdAgainst(`${job}: a frame among 5,000 bars against 200`, { value, floor, atMost: 2 });
  }
});

test('opening takes no longer for each entry of a large plan', async () => {
  const plans = { large: await openPlan(5000), small: await openPlan(500) };
  const samples = { large: [] as number[], small: [] as number[] };
  for (let round = -1; round < ROUNDS; round++)
    for (const name of ['large', 'small'] as const) {
      const time = await plans[name].open();
      if (round >= 0) samples[name].push(time);
    }
  const [value, floor] = [median(samples.large), median(samples.small)];
  holdAgainst('opening a plan of 5,000 bars against 500', { value, floor, atMost: 12 });
});
