import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { CollectionServiceSelectedEntries } from '@/shell/services';
import { VoxnikUiCheckbox } from '@/ui/controls/VoxnikUiCheckbox';

/** Selects all entries that pass the filter. It shows the mixed state if some of them are not selected. */
export function SelectAllBox({ list }: { list: List }) {
  const selections = CollectionServiceSelectedEntries();
  const key = { listId: list.id };
  const selectAll = selections.getSelectAllFlag(key);
  return (
    <VoxnikUiCheckbox
      class="select-listentry-checkbox"
      label={t('LIST_ENTRIES.SELECT_ALL')}
      value={selectAll}
      isMixed={selectAll && !selections.areAllListEntriesSelected(key)}
      onChange={value => selections.setSelectAllFlag({ ...key, selectAll: value })}
    />
  );
}
