import { ListElementGenerator } from '@/lists/elements/ListElementGenerator';
import { valueKey, valueOf } from '@/shared/records/entry';
import { VoxnikStore } from '@/shell/services';
import type { EntryInList } from '../EntryInterfaces';

/** In the list's first field for people. Where that holds only one, the person takes the other's place. */
export async function assignUser({ list, listEntry }: EntryInList, userId: number): Promise<void> {
  const voxnik = VoxnikStore();
  const field = await ListElementGenerator.getOrCreatePersonElementForList({ list });
  const assigned = valueOf(listEntry, field, 'persons') ?? [];
  if (assigned.includes(userId)) return;
  const persons = field.elementData.multiple === false ? [userId] : [...assigned, userId];
  await voxnik.dispatch(voxnik.entry(listEntry).update({ [valueKey(field, 'persons')]: persons }, { from: listEntry }));
}
