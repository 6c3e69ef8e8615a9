import { range } from 'es-toolkit';
import { test } from 'vitest';
import { createEntry, createSubentry } from '@/shared/entries/createEntry';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import { viewTypes } from '@/shared/constants/viewTypes';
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
import { timePress } from './timePress';

const BRANCH = 50;
const OPENINGS = 9;
const PRESSES = 30;
const SELECTED = '[role=listitem]:has(.voxnik-badge-selected)';

/** A list of so many entries in branches of the same size, beside an empty one. */
async function openOutline(count: number) {
  const { server, open } = await startApp();
  const ann = await server.register('Ann', { appType: 'base' });
  const [list, empty] = [await ann.createList('Outline'), await ann.createList('Empty')];
  const view = change(server.context, { user: users(server.context).get(ann.id), appType: 'base' }, c => {
    const tree = createField(c, list.id, { name: 'Subitems', elementcategory: elementCategoryByName('Subentries').id });
    const fill: Parameters<typeof editEntries>[2] = edit => {
      let top = '';
      for (const n of range(count)) {
        const uuid = newUuid();
        const titled = getListEntryUpdateOrCreateParams({ text: `Item ${n}`, listElements: edit.schema.elements });
        const values = { ...titled, uuid, [valueKey(tree, 'connected')]: true };
        if (n % BRANCH > 0) createSubentry(edit, top, tree, values);
        else {
          createEntry(edit, { ...values, sortOrder: 'highest' });
          top = uuid;
        }
      }
    };
    editEntries(c, list.id, fill, { isQuiet: true });
    return createView({ ...c, list }, { type: viewTypes.HIERARCHY, isPublic: true });
  });
  const device = await open({ site: 'base', as: ann, path: `/c/${list.shortId}?v=${view.shortId}` });
  await device.page.locator('.voxnik-hierarchy-view__row').first().waitFor();
  return { ...device, empty };
}

async function timeOutline(count: number) {
  const { page, press, listRow, openList, keys } = await openOutline(count);
  await press('Navigation');
  const openings: number[] = [];
  for (const _ of range(OPENINGS)) {
    await openList('Empty');
    await listRow('Outline').focus();
    openings.push(await timePress(page, 'Enter', '.voxnik-hierarchy-view__row .voxnik-badge'));
  }

  await page.locator('.voxnik-hierarchy-view').getByRole('textbox').click();
  await keys(...range(10).map(() => 'ArrowDown'));
  const indents: number[] = [];
  for (const n of range(PRESSES))
    indents.push(await timePress(page, n % 2 ? 'Alt+ArrowLeft' : 'Alt+ArrowRight', SELECTED, 'aria-level'));
  console.log(`${count}, opening: ${openings.map(Math.round).join(' ')} ms`);
  console.log(`${count}, indenting: ${indents.map(Math.round).join(' ')} ms`);
  await page.close();
  return { opening: median(openings), indenting: median(indents) };
}

test('an outline of 5,000 entries opens and moves them at a fair price beside one of 500', async () => {
  const floor = await timeOutline(500);
  const large = await timeOutline(5000);
  holdAgainst('indenting inside a branch', { value: large.indenting, floor: floor.indenting, atMost: 3 });
  holdAgainst('opening', { value: large.opening, floor: floor.opening, atMost: 12 });
});
