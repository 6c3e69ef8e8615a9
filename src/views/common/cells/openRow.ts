import { goToEntryState } from '@/platform/url/routeTargets';
import type { Entry } from '@/shared/records/entry';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { CellCursor } from './CellCursor';

/** Opens the details of a row's entry. The entry of the new row is created first. */
export async function openRow(cursor: CellCursor, entry: Entry): Promise<void> {
  try {
    const { shortId, uuid, displayString } = await cursor.confirmed(entry);
    await goToEntryState({ entryShortId: shortId ?? uuid, entryName: displayString });
  } catch (error) {
    reportDialogFailure(error);
  }
}
