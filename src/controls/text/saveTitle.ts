import { textTypes } from '@/shared/constants/formats';
import { getListEntryUpdateOrCreateParams } from '@/shared/entries/getListEntryUpdateOrCreateParams';
import type { Entry } from '@/shared/records/entry';
import { VoxnikStore } from '@/shell/services';
import { keepBoth } from '@/shared/text/keepBoth';

const plain = (text: string) => ({ text: text.trim(), textType: textTypes.PLAIN });

/**
 * A title that somebody else has stored since the writer's `storedText` stays before the typed one.
 * Words like "#urgent" set the labels that they name.
 */
export async function saveTitle(listEntry: Entry, typed: string, storedText: string): Promise<void> {
  const voxnik = VoxnikStore();
  const { text } = keepBoth(plain(listEntry.displayString), plain(typed), storedText.trim(), ' / ');
  if (text === listEntry.displayString.trim()) return;
  const listElements = await voxnik.elements(listEntry).load();
  const values = getListEntryUpdateOrCreateParams({ text, listElements, listEntry });
  await voxnik.dispatch(voxnik.entry(listEntry).update(values, { from: listEntry }));
}
