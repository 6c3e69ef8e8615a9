import { expect, test } from 'vitest';
import { openAccount } from '@/sdk/actions/testing/openAccount';
import { newUuid } from '@/shared/uuid';
import { CollectionService, VoxnikStore } from '@/shell/services';
import { OpenList } from '../../state/OpenList';
import { ListFilter } from '../ListFilter';
import { followSavedFilter } from './followSavedFilter';

test.each([
  { result: 'the stored filter applies again', edit: undefined, expected: 'Mine' },
  { result: 'later edits stay', edit: 'Yours', expected: 'Yours' },
])('when a refused save is given up, $result', async ({ edit, expected }) => {
  const account = await openAccount();
  const { voxnik, ada, bob } = account;
  const trip = await bob.createList('Trip');
  const { access } = await bob.share(trip, ada, 'listUser');
  await account.synchronize();
  const open = new OpenList();
  VoxnikStore.provide(() => voxnik);
  CollectionService.provide(() => open);
  const saved = voxnik.listFilter({ listId: trip.id, uuid: newUuid() });
  const record = await voxnik.dispatch(saved.create({ name: 'Mine', isPublic: true, filterTree: {} }));
  const filter = ListFilter.deserializeFromJSON(record, []);
  open.setFilter(filter);

  await account.goOffline();
  filter.name = 'Ours';
  await voxnik.dispatch(saved.update({ name: filter.name }));
  followSavedFilter(filter);
  const published: string[] = [];
  saved.subscribe(({ name }) => published.push(name));
  if (edit) filter.name = edit;
  await bob.call('PUT lists/:listAllId/accesses/:accessAllId', {
    params: { listAllId: trip.id, accessAllId: access.id },
    body: { roleId: 'readOnlyListUser' },
  });
  await account.goOnline();
  await voxnik.dropAction();
  await expect.poll(() => published.at(-1)).toBe('Mine');
  expect(open.getFilter()!.name).toBe(expected);
});
