import { ListElementGenerator } from '@/lists/elements/ListElementGenerator';
import { valueKey, valueOf } from '@/shared/records/entry';
import { VoxnikStore } from '@/shell/services';
import type { EntryInList } from '../EntryInterfaces';

/**
 * Assigns a person to an entry, in the list's first field for people. If that allows only one, the person replaces the
 * other.
 */
export async function assignUser({ list, listEntry }: EntryInList, userId: number): Promise<void> {
  const voxnik = VoxnikStore();
  const field = await ListElementGenerator.getOrCreatePersonElementForList({ list });
  const assigned = valueOf(listEntry, field, 'persons') ?? [];
  if (assigned.includes(userId)) return;
  const persons = field.elementData.multiple === false ? [userId] : [...assigned, userId];
  await voxnik.dispatch(voxnik.entry(listEntry).update({ [valueKey(field, 'persons')]: persons }, { from: listEntry }));
}
