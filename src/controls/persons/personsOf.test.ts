import { expect, test } from 'vitest';
import { openAccount } from '@/sdk/actions/testing/openAccount';
import { valueKey, valueOf } from '@/shared/records/entry';
import { VoxnikStore } from '@/shell/services';
import { personsOf } from './personsOf';

test('a change keeps whom others have assigned meanwhile, and a field for one person shows and takes one', async () => {
  const { voxnik, work, data, ada, bob, shown, synchronize } = await openAccount();
  VoxnikStore.provide(() => voxnik);
  await ada.share(data.lists.get(work.listId)!, bob);
  await synchronize();
  const field = work.field('assignments');
  const before = await work.add('Task');
  const assigned = () => valueOf(shown(before), field, 'persons');

  await voxnik.dispatch(voxnik.entry(before).update({ [valueKey(field, 'persons')]: [bob.id] }, { from: before }));
  await personsOf(before, field).add(ada);
  expect(assigned()).toEqual([bob.id, ada.id]);

  const forOne = personsOf(shown(before), { ...field, elementData: { multiple: false } });
  expect(forOne.users.map(user => user.id)).toEqual([bob.id]);
  await forOne.add(ada);
  expect(assigned()).toEqual([ada.id]);
});
