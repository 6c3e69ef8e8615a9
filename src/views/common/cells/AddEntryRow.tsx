import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Icon } from '@/ui/icons/Icon';
import { mayInList } from '@/ui/permissions/mayInList';
import './AddEntryRow.css';

interface Props {
  list: List;
  onAdd(): Promise<unknown>;
}

/**
 * The button below the last row that adds an entry. With a mouse, it shows only while the grid is hovered or has the
 * focus.
 */
export const AddEntryRow = ({ list, onAdd }: Props) =>
  mayInList(list, 'createListEntries') ? (
    <button
      type="button"
      class="voxnik-collection-row--add-entry"
      onClick={() => void onAdd().catch(reportDialogFailure)}
    >
      <Icon name="vx vx-add" />
      <span>{t('TABLE_VIEW.ADD_ITEM')}</span>
    </button>
  ) : null;
