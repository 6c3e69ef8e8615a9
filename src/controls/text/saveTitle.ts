import { textTypes } from '@/shared/constants/formats';
import { getListEntryUpdateOrCreateParams } from '@/shared/entries/getListEntryUpdateOrCreateParams';
import type { Entry } from '@/shared/records/entry';
import { VoxnikStore } from '@/shell/services';
import { keepBoth, titleGap } from '@/shared/text/keepBoth';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';

const plain = (text: string) => ({ text: text.trim(), textType: textTypes.PLAIN });

/**
 * Saves a typed title. If somebody else has changed the title since `storedText`, theirs is kept in front of it. Words
 * like "#urgent" set the labels of that name.
 */
export async function saveTitle(listEntry: Entry, typed: string, storedText: string): Promise<void> {
  const voxnik = VoxnikStore();
  const { text } = keepBoth(plain(listEntry.displayString), plain(typed), storedText.trim(), titleGap);
  if (text === listEntry.displayString.trim()) return;
  const listElements = await voxnik.elements(listEntry).load();
  const values = getListEntryUpdateOrCreateParams({ text, listElements, listEntry });
  await dispatchAndExplain(voxnik.entry(listEntry).update(values, { from: listEntry }));
}
