import { expect, test, vi } from 'vitest';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import type { List } from '@/shared/records/list';
import { ObservableValue } from '@/shell/ObservableValue';
import { useTestServer } from '../../../../server/testing/useTestServer';
import { provideTodosServices } from '../testing/provideTodosServices';
import { createSortMenu } from './createSortMenu';

async function openMenu() {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const list = await ann.createList('Groceries');
  await ann.call('POST lists/:listAllId/elements', {
    params: { listAllId: list.id },
    body: [{ name: 'Created', elementcategory: elementCategoryIds.Created_at }],
  });
  const { scope, voxnik } = await provideTodosServices(server, ann);
  const list$ = new ObservableValue<List>(list);
  const menu = createSortMenu(scope, list$);
  const rows = () => menu.fields$.getValue().map(field => (menu.isDisabled(field) ? `(${field.name})` : field.name));
  await expect.poll(rows).toHaveLength(4);
  return { ann, voxnik, list$, menu, rows };
}

test('the four most useful fields of the open list are offered, and others fill in for missing ones', async () => {
  const { ann, list$, rows } = await openMenu();
  expect(rows()).toEqual(['Title', 'Due Date', 'Created', 'Assigned To']);

  list$.setValue(ann.inbox);
  expect(rows()).toEqual([]);
  await expect.poll(rows).toEqual(['Title', 'Due Date', '(Assigned To)', 'Stage']);
});

test.each([
  ['Title,Title,Title', 'asc,desc,asc'],
  ['Created,Created,Created', 'desc,asc,desc'],
  ['Title,Due Date,Title', 'asc,asc,asc'],
])('sorting by %s goes %s', async (names, directions) => {
  const { voxnik, menu } = await openMenu();
  const dispatch = vi.spyOn(voxnik, 'dispatch');
  const fields = names.split(',').map(name => menu.fields$.getValue().find(field => field.name === name)!);
  for (const field of fields) await menu.sortBy(field);

  expect(dispatch.mock.calls.map(([action]) => action.payload)).toEqual(
    directions.split(',').map((direction, index) => ({
      orderBy: [
        { elementId: fields[index]!.id, direction },
        { column: 'uuid', direction: 'asc' },
      ],
    })),
  );
});
