import { expect, test } from 'vitest';
import { provideTodosServices } from '@/apps/todos/testing/provideTodosServices';
import { ListFilter } from '@/collection/filter/ListFilter';
import { ViewModel } from '@/collection/viewModel/ViewModel';
import { viewTypes } from '@/shared/constants/viewTypes';
import { valueKey } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import { ObservableValue } from '@/shell/ObservableValue';
import { openList } from '../../../server/entries/testing/openList';
import { useTestServer } from '../../../server/testing/useTestServer';
import { createBoard } from './createBoard';

test('who was invited to a list alone reads the names of all people above the columns of its board', async () => {
  const server = await useTestServer();
  const [ann, bob, guest] = [await server.register('Ann'), await server.register('Bob'), await server.register('Cy')];
  await ann.call('POST workspaces/:workspaceAllId/accesses', {
    params: { workspaceAllId: ann.folder.id },
    body: { userId: bob.id, userUuid: bob.user.uuid },
  });
  const work = await openList(ann, 'Work');
  await ann.share(work.list, guest, 'listUser');
  const field = work.tagged('assignments');
  await work.add('Plan', { [valueKey(field, 'persons')]: [bob.id] });

  // A filter leaves out the card at first, but not the column.
  const { scope } = await provideTodosServices(server, guest);
  const filter = new ListFilter({ listId: work.list.id });
  const filter$ = new ObservableValue(filter);
  const term = filter.addTerm(work.tagged('title'));
  filter.changeTerm(term, { modus: 'contains', values: { text: 'Nothing' } });
  const board = createBoard(scope, {
    list$: new ObservableValue(work.list),
    listElements$: new ObservableValue(await work.fields()),
    filter$,
    view: new ViewModel({ uuid: newUuid(), type: viewTypes.KANBAN, listId: work.list.id, settings: {} } as never),
    fieldX: field,
    fieldY: undefined,
    openEntryAllId$: new ObservableValue(undefined),
    onVisibleEntries: () => {},
    onNarrowerFilter: () => {},
    onLoaded: () => {},
    onFailure: error => expect.unreachable(String(error)),
  });
  await expect.poll(() => board.figures$.getValue()).not.toBeNull();
  board.cellAt({ x: [bob.id], y: undefined });
  filter$.setValue(new ListFilter({ listId: work.list.id }));
  await expect.poll(() => board.titleOf(field, [ann.id, bob.id])).toBe('Ann, Bob');
});
