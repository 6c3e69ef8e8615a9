import { range } from 'es-toolkit';
import type { Page } from 'playwright-core';
import { test } from 'vitest';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import { viewTypes } from '@/shared/constants/viewTypes';
import { DAY } from '@/shared/dates/zonedTime';
import { createEntry } from '@/shared/entries/createEntry';
import { getListEntryUpdateOrCreateParams } from '@/shared/entries/getListEntryUpdateOrCreateParams';
import { valueKey } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import { startApp } from '../e2e/testing/startApp';
import { users } from '../server/accounts/users';
import { change } from '../server/core/change';
import { editEntries } from '../server/entries/editEntries';
import { createField } from '../server/fields/fieldChanges';
import { createView } from '../server/views/viewChanges';
import { holdAgainst, median } from './measure';

const WEEKS_IN_FIVE_YEARS = 261;
const DAYS_FILLED = 120;
const ROUNDS = 6;
const PANE = '.voxnik-calendar-view-month-scroller';
const SPAN = `${PANE} .voxnik-calendar-time-span`;

/** Two entries on each day around today and, just as many, around the same week five years on. */
async function openCalendar(): Promise<Page> {
  const { server, open } = await startApp();
  const ann = await server.register('Ann', { appType: 'base' });
  const list = await ann.createList('Dates');
  const view = change(server.context, { user: users(server.context).get(ann.id), appType: 'base' }, c => {
    const when = createField(c, list.id, { name: 'When', elementcategory: elementCategoryByName('Date').id });
    const fill: Parameters<typeof editEntries>[2] = edit => {
      for (const first of [0, WEEKS_IN_FIVE_YEARS * 7])
        for (const n of range(DAYS_FILLED * 2)) {
          const day = first - DAYS_FILLED / 2 + Math.floor(n / 2);
          createEntry(edit, {
            ...getListEntryUpdateOrCreateParams({ text: `Entry ${n}`, listElements: edit.schema.elements }),
            uuid: newUuid(),
            sortOrder: n,
            [valueKey(when, 'date')]: new Date(Date.now() + day * DAY).toISOString(),
            [valueKey(when, 'hasTime')]: true,
            [valueKey(when, 'duration')]: n % 14 ? null : '4 day',
          });
        }
    };
    editEntries(c, list.id, fill, { isQuiet: true });
    return createView({ ...c, list }, { type: viewTypes.CALENDAR, isPublic: true });
  });
  const { page } = await open({ site: 'base', as: ann, path: `/c/${list.shortId}?v=${view.shortId}` });
  await page.locator(SPAN).first().waitFor();
  return page;
}

/** Milliseconds from each scroll event to the end of its frame, four weeks down and up again. */
const timeFrames = (page: Page) =>
  page.evaluate(async selector => {
    const pane = document.querySelector(selector)!;
    const frames: number[] = [];
    let scrolledAt: number | undefined;
    const noteScroll = () => (scrolledAt ??= performance.now());
    addEventListener('scroll', noteScroll, true);
    for (let step = 0; step < 60; step++) {
      scrolledAt = undefined;
      pane.scrollTop += step < 30 ? 20 : -20;
      await new Promise(requestAnimationFrame);
      await scheduler.postTask(() => {}, { priority: 'user-blocking' });
      if (scrolledAt !== undefined) frames.push(performance.now() - scrolledAt);
    }
    removeEventListener('scroll', noteScroll, true);
    return frames;
  }, PANE);

const goOnBy = (page: Page, weeks: number) =>
  page.evaluate(
    ([selector, weeks]) => {
      const pane = document.querySelector(selector)!;
      pane.scrollTop += weeks * pane.querySelector('[role=listitem]')!.getBoundingClientRect().height;
    },
    [PANE, weeks] as const,
  );

test('the month scrolls five years away as it does around today', async () => {
  const page = await openCalendar();
  const [near, far]: [number[], number[]] = [[], []];
  for (const _ of range(ROUNDS))
    for (const [frames, weeks] of [
      [near, WEEKS_IN_FIVE_YEARS],
      [far, -WEEKS_IN_FIVE_YEARS],
    ] as const) {
      await page.locator(SPAN).first().waitFor();
      await page.waitForTimeout(500);
      frames.push(...(await timeFrames(page)));
      await goOnBy(page, weeks);
    }
  console.log(`${near.length} and ${far.length} frames`);
  holdAgainst('a frame of scrolling, five years away', { value: median(far), floor: median(near), atMost: 1.5 });
});
