import { textTypes } from '@/shared/constants/formats';
import { getListEntryUpdateOrCreateParams } from '@/shared/entries/getListEntryUpdateOrCreateParams';
import { valueOf, type Entry } from '@/shared/records/entry';
import { VoxnikStore } from '@/shell/services';
import { keepBoth, titleGap } from '@/shared/text/keepBoth';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';

const plain = (text: string) => ({ text: text.trim(), textType: textTypes.PLAIN });

/**
 * Saves a typed title. If somebody else has changed the title since `storedText`, theirs is kept in front of it. Words
 * like "#urgent" set the labels of that name. Returns the person's own text without these words: what it now reads in
 * the stored title.
 */
export async function saveTitle(listEntry: Entry, typed: string, storedText: string): Promise<string> {
  const voxnik = VoxnikStore();
  const { text } = keepBoth(plain(listEntry.displayString), plain(typed), storedText.trim(), titleGap);
  if (text === listEntry.displayString.trim()) return typed;
  const listElements = await voxnik.elements(listEntry).load();
  const valuesFor = (text: string) => getListEntryUpdateOrCreateParams({ text, listElements, listEntry });
  await dispatchAndExplain(voxnik.entry(listEntry).update(valuesFor(text), { from: listEntry }));
  return valueOf(
    valuesFor(typed),
    listElements.find(element => element.isPrimary)!,
    'text',
  )!;
}
