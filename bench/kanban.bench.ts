import { range } from 'es-toolkit';
import { expect, test } from 'vitest';
import { viewTypes } from '@/shared/constants/viewTypes';
import { createEntry } from '@/shared/entries/createEntry';
import { valueKey } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import { startApp } from '../e2e/testing/startApp';
import { change } from '../server/core/change';
import { editEntries } from '../server/entries/editEntries';
import { createField } from '../server/fields/fieldChanges';
import { schemaOf } from '../server/fields/schemaOf';
import { users } from '../server/accounts/users';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { holdAgainst, median } from './measure';

const DROPS = 30;

/** The built app with a board of four columns, whose cards are kept offline. */
async function openBoard(count: number) {
  const { server, open } = await startApp();
  const ann = await server.register('Ann', { appType: 'base' });
  const list = await ann.createList('Board');
  const step = change(server.context, { user: users(server.context).get(ann.id), appType: 'base' }, c => {
    const predefinedCategories = range(4).map(n => ({ name: `Step ${n}` }));
    const elementData = { predefinedCategories };
    const field = createField(c, list.id, {
      name: 'Step',
      elementcategory: elementCategoryIds.Categories,
      elementData,
    });
    const title = schemaOf(c, list.id).elements.find(({ isPrimary }) => isPrimary)!;
    const ids = field.elementData.predefinedCategories!.map(({ id }) => id);
    const fill: Parameters<typeof editEntries>[2] = edit => {
      for (const n of range(count)) {
        const values = { [valueKey(title, 'text')]: `Card ${n}`, [valueKey(field, 'categories')]: [ids[n % 4]] };
        createEntry(edit, { ...values, uuid: newUuid(), sortOrder: (n + 1) * 1024 });
      }
    };
    editEntries(c, list.id, fill, { isQuiet: true });
    return field;
  });
  const settings = { sortByX: step.shortId, aggregateBy: 'COUNT' };
  const { shortId } = await ann.call('POST users/me/lists/:listAllId/views', {
    params: { listAllId: list.id },
    body: { name: 'Board', type: viewTypes.KANBAN, settings },
  });
  const { page, card } = await open({ site: 'base', as: ann, path: `/c/${list.shortId}?v=${shortId}` });
  await page.evaluate(listId => voxnik.ensureListSynchronizations({ listIds: [listId] }), list.id);
  const isOffline = () => page.evaluate(listId => voxnik.isListAvailableOffline({ listId }), list.id);
  await expect.poll(isOffline, { timeout: 120_000 }).toBe(true);
  await card('Card 2').waitFor();
  await page.waitForTimeout(3000);

  /** From the release of the button to the end of the first frame after the card's change was published. */
  async function drop(from: number, to: number): Promise<number> {
    const columns = page.locator('.voxnik-kanban-view__column');
    const source = (await columns.nth(from).locator('.voxnik-badge').first().boundingBox())!;
    const target = (await columns.nth(to).locator('.voxnik-badge').nth(2).boundingBox())!;
    await page.mouse.move(source.x + 60, source.y + 12);
    await page.mouse.down();
    await page.mouse.move(target.x + 60, target.y + 12, { steps: 5 });
    await page.waitForTimeout(300);
    await page.evaluate(listId => {
      globalThis.painted = new Promise(resolve => {
        let releasedAt = NaN;
        addEventListener('pointerup', event => (releasedAt = event.timeStamp), { once: true, capture: true });
        const stop = voxnik.entries({ listId }).subscribe(() => {
          stop();
          const end = () => resolve(performance.now() - releasedAt);
          requestAnimationFrame(() => void scheduler.postTask(end, { priority: 'user-blocking' }));
        });
      });
    }, list.id);
    await page.mouse.up();
    const time = await page.evaluate(() => painted);
    await page.waitForTimeout(400);
    return time;
  }
  return { drop };
}

test('a card drop costs the same on a board of any size', async () => {
  const medians: number[] = [];
  for (const count of [500, 10_000]) {
    const { drop } = await openBoard(count);
    const times: number[] = [];
    for (const n of range(DROPS)) times.push(await drop(n % 4, (n + 1) % 4));
    console.log(`${count} cards, in their order: ${times.map(Math.round).join(' ')} ms`);
    medians.push(median(times));
  }
  const [floor, value] = medians as [number, number];
  holdAgainst('a card drop among 10,000 entries, to 500', { value, floor, atMost: 2 });
});
