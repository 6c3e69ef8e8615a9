import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { loader } from '@/shell/loader';
import { Button } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import type { ListArchive } from './createListArchive';

const SelectedFilterDialog = lazyDialog(
  loader(() => import('../filter/dialogs/SelectedFilterDialog')),
  module => module.SelectedFilterDialog,
);

const block = 'voxnik-list-archive__filter';

/** Tells how many entries pass, opens the filter and clears it. */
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
  const itemName = entryNameOf({ list, plural: itemCount !== 1 });
  const counts = hidesSome
    ? t('FILTERS.FILTERS_POPUP.FILTERED_INFO', { filteredItemCount, itemCount, itemName })
    : hasCounts && `${filteredItemCount} ${itemName}`;
  const title = t('FILTERS.FILTERS_POPUP.TITLE');

  function clear({ currentTarget }: { currentTarget: HTMLElement }) {
    (currentTarget.previousElementSibling as HTMLElement).focus();
    c.clearFilter();
  }

  return (
    <div class={classNames(block, hidesSome && `${block}--active`)}>
      <Button
        {...toggle.props}
        size="small"
        icon={isLoading ? 'vx vx-spinner fa-spin' : 'vx vx-filter'}
        label={title}
        aria-label={counts ? `${title}: ${counts}` : title}
      >
        {counts}
      </Button>
      {hidesSome && <Button size="small" icon="vx vx-close" label={t('FILTERS.CLEAR_FILTER')} onClick={clear} />}
    </div>
  );
}
