import { besideNumber } from '@/localization/besideNumber';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { withCount } from '@/localization/withCount';
import type { List } from '@/shared/records/list';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import { FilterButton } from '../filter/FilterButton';
import { SelectedFilterDialog } from '../filter/filterDialog';
import type { ListArchive } from './createListArchive';

export function ArchiveFilterButton({ c, list }: { c: ListArchive; list: List }) {
  const toggle = useDialogToggle({
    mode: 'dropdown',
    modeOnMobilePhone: 'modal',
    preferredDropdownPositionX: 'left',
    showDropdownArrow: false,
    open: () => SelectedFilterDialog({ list, filter: c.getFilter(), onFilterChanged: c.setFilter }),
    onToggle: ({ isOpen }) => isOpen || c.applyFilterNow(),
  });
  const { entries$, loadError$ } = c.shown$.getValue().entries;
  const hasCounts = !!entries$.getValue();
  const isLoading = c.isBehindFilter$.getValue() || !(hasCounts || loadError$.getValue());
  const [itemCount, filteredItemCount] = [c.total(), c.filteredTotal()];
  const hidesSome = hasCounts && !!c.shown$.getValue().criteria && filteredItemCount !== itemCount;
  const itemName = entryNameOf({ list, amount: itemCount });
  const info = hidesSome
    ? t('FILTERS.FILTERS_POPUP.FILTERED_INFO', { filteredItemCount, itemCount, itemName: besideNumber(itemName) })
    : hasCounts && withCount(filteredItemCount, itemName);

  return (
    <FilterButton
      {...{ info, isLoading }}
      toggle={toggle.props}
      size="small"
      isActive={hidesSome}
      onClear={hidesSome ? c.clearFilter : undefined}
    />
  );
}
