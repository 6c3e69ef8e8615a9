import { expect, test, vi } from 'vitest';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import type { List } from '@/shared/records/list';
import { ObservableValue } from '@/shell/ObservableValue';
import { useTestServer } from '../../../../server/testing/useTestServer';
import { provideTodosServices } from '../testing/provideTodosServices';
import { createSortMenu, type SortChoice } from './createSortMenu';

const nameOf = ({ field }: SortChoice) => field?.name ?? 'Created';

async function openMenu() {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const list = await ann.createList('Groceries');
  const { scope, voxnik } = await provideTodosServices(server, ann);
  const list$ = new ObservableValue<List>(list);
  const menu = createSortMenu(scope, list$);
  const rows = () => menu.choices$.getValue().map(each => (each.isDisabled ? `(${nameOf(each)})` : nameOf(each)));
  await expect.poll(rows).toHaveLength(4);
  return { ann, voxnik, list$, menu, rows };
}

test('the four most useful orders of the open list are offered, the creation date with or without a field', async () => {
  const { ann, list$, rows } = await openMenu();
  expect(rows()).toEqual(['Title', 'Due Date', 'Created', 'Assigned To']);

  await ann.call('POST lists/:listAllId/elements', {
    params: { listAllId: ann.inbox.id },
    body: [{ name: 'Noted on', elementcategory: elementCategoryIds.Created_at }],
  });
  list$.setValue(ann.inbox);
  expect(rows()).toEqual([]);
  await expect.poll(rows).toEqual(['Title', 'Due Date', 'Noted on', '(Assigned To)']);
});

test.each([
  ['Title,Title,Title', 'asc,desc,asc'],
  ['Created,Created,Created', 'desc,asc,desc'],
  ['Title,Due Date,Title', 'asc,asc,asc'],
])('sorting by %s goes %s', async (names, directions) => {
  const { voxnik, menu } = await openMenu();
  const dispatch = vi.spyOn(voxnik, 'dispatch');
  const choices = names.split(',').map(name => menu.choices$.getValue().find(choice => nameOf(choice) === name)!);
  for (const choice of choices) await menu.sortBy(choice);

  expect(dispatch.mock.calls.map(([action]) => action.payload)).toEqual(
    choices.map(({ field }, index) => ({
      orderBy: [
        {
          ...(field ? { elementId: field.id } : { column: 'origin_created_at' }),
          direction: directions.split(',')[index],
        },
        { column: 'uuid', direction: 'asc' },
      ],
    })),
  );
});
