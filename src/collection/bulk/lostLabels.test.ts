/*
 * Checks which labels, and which fields that take a single label, are reported as a loss when
 * entries go to a list with fewer labels. The same three entries are moved by name, all together,
 * with exceptions and by a filter.
 */
import { expect, test } from 'vitest';
import { provideTodosServices } from '@/apps/todos/testing/provideTodosServices';
import type { EntryValues } from '@/shared/records/entry';
import { valueKey } from '@/shared/records/entry';
import { openList } from '../../../server/entries/testing/openList';
import { useTestServer } from '../../../server/testing/useTestServer';
import { loadMapping } from './loadMapping';
import { lostLabels } from './lostLabels';

test('of the labels that another list lacks, those count that the chosen tasks bear', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const [bugs, fixes] = [await openList(ann, 'Bugs'), await openList(ann, 'Fixes')];
  const labels = (...names: string[]) => ({ predefinedCategories: names.map(name => ({ name })) as never });
  const kind = await bugs.addField('Categories', 'Kind', {
    elementData: { multiple: true, ...labels('Urgent', 'Later', 'Blocked', 'Unused') },
  });
  const there = await fixes.addField('Categories', 'Sort', {
    elementData: { multiple: false, ...labels('Later', 'Blocked') },
  });
  const [urgent, later, blocked] = kind.elementData.predefinedCategories!.map(({ id }) => id);
  const add = (title: string, ...ids: (number | undefined)[]) =>
    bugs.add(title, { [valueKey(kind, 'categories')]: ids } as EntryValues);
  const [login, search] = [await add('Login', urgent), await add('Search', later)];
  const total = await add('Total', blocked, later);
  await provideTodosServices(server, ann);

  async function lostBy(uuids: string[], rest = {}) {
    const mapping = await loadMapping({ list: bugs.list, listEntryUuids: uuids, ...rest }, fixes.list);
    // Makes sure that the two fields are paired; without a target the field would be skipped and
    // nothing reported as lost.
    expect(mapping.suggestionsMap[kind.uuid]).toBe(there.uuid);
    const lost = lostLabels(mapping);
    return [...lost.labels, ...lost.singleChoices];
  }
  const filter = { AND: { TERMS: [{ elementId: bugs.tagged('title').id, modus: 'contains', text: 'Lo' }] } };
  const all = { shouldMoveAll: true };
  expect(await lostBy([search.uuid])).toEqual([]);
  expect(await lostBy([login.uuid, search.uuid])).toEqual(['Urgent']);
  // Both labels of "Total" exist in the target, but its field takes only one, so the field's name
  // is reported instead of a label.
  expect(await lostBy([total.uuid])).toEqual(['Sort']);
  expect(await lostBy([], all)).toEqual(['Urgent', 'Sort']);
  // One entry bears "Urgent" and that one stays behind. The count of 1 is not above the 1 staying,
  // so the label drops out.
  expect(await lostBy([login.uuid], all)).toEqual(['Sort']);
  // Only "Login" contains "Lo", so "Total" with its two labels no longer matters.
  expect(await lostBy([], { ...all, filter })).toEqual(['Urgent']);
});
