import type { Entry, EntryValues } from '@/shared/records/entry';
import { VoxnikStore } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { isControlDirty } from '../fieldValues';
import type { ValueProps } from '../FieldType';

/** Saves values of one field, unless the entry has them already. */
export async function saveValues(
  { listEntry, listElement }: Pick<ValueProps, 'listEntry' | 'listElement'>,
  values: EntryValues,
  from: Entry = listEntry,
): Promise<void> {
  if (!isControlDirty(listElement, listEntry, values)) return;
  await dispatchAndExplain(VoxnikStore().entry(listEntry).update(values, { from }));
}
