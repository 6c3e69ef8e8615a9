import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Icon } from '@/ui/icons/Icon';
import { mayInList } from '@/ui/permissions/mayInList';
import type { CellCursor } from './CellCursor';
import './AddEntryRow.css';

interface Props {
  list: List;
  cursor: CellCursor;
  /** Adds an entry. Before that is called, an unsaved new row has been saved. */
  onAdd(): unknown;
}

/**
 * The button below the last row that adds an entry. With a mouse, it shows only while the grid is hovered or has the
 * focus.
 */
export function AddEntryRow({ list, cursor, onAdd }: Props) {
  async function add() {
    const begun = cursor.newEntry$.getValue();
    if (begun) await cursor.confirmed(begun);
    await onAdd();
  }
  return mayInList(list, 'createListEntries') ? (
    <button
      type="button"
      class="voxnik-collection-row--add-entry"
      onClick={() => void add().catch(reportDialogFailure)}
    >
      <Icon name="vx vx-add" />
      <span>{t('TABLE_VIEW.ADD_ITEM')}</span>
    </button>
  ) : null;
}
