import { besideNumber } from '@/localization/besideNumber';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { withCount } from '@/localization/withCount';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { List } from '@/shared/records/list';
import type { PublicUser } from '@/shared/records/user';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { useShortcuts } from '@/shell/input/useShortcuts';
import { CollectionService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import { FilterButton } from './FilterButton';
import { SelectedFilterDialog } from './filterDialog';
import { FilterDialogService } from './FilterDialogService';
import type { ListFilter } from './ListFilter';

function OpenFilterButton({ list, filter }: { list: List; filter: ListFilter }) {
  const open = CollectionService();
  const toggle = useDialogToggle({
    mode: 'dropdown',
    modeOnMobilePhone: 'modal',
    dockableAs: 'filters',
    preferredDockMode: 'innerLeft',
    preferredDropdownPositionX: 'right',
    open: () =>
      SelectedFilterDialog({
        list,
        filter,
        onFilterChanged: open.setFilter,
        followFilter: open.onSelectedFilterChanged,
      }),
  });
  useShortcuts('globalFilterPopupScope', {
    OPEN_FILTER_DROPDOWN(_, event) {
      event.preventDefault();
      toggle.open();
    },
  });
  const isActive = filter.getTotal() > 0;
  const isLoading = open.isCollectionLoading();
  const [itemCount, filteredItemCount] = [open.countEntries(), open.countFilteredEntries()];
  const itemName = entryNameOf(isActive ? { list, plural: true } : { list, amount: itemCount });
  const info = isActive
    ? t('FILTERS.FILTERS_POPUP.FILTERED_INFO', { filteredItemCount, itemCount, itemName: besideNumber(itemName) })
    : withCount(itemCount, itemName);
  const persons = open.getElements().find(field => elementCategoryOf(field)?.name === 'Persons');
  const addUserToFilter = (user: PublicUser) =>
    filter.changeTerm(filter.addTerm(persons!), { values: { filterPersons: [user.id], filterPersonsObjects: [user] } });
  const resetFilter = () => open.setFilter(FilterDialogService.createDefaultFilter());

  return (
    <FilterButton
      toggle={toggle.props}
      // A filter that was renamed is still the same object. Read from the open list, its name shows at once.
      name={filter.isStatic ? undefined : open.getFilter()?.name}
      // While the counts are loaded again, the old ones stay, so that the bar does not change its width at every key
      // press.
      info={!(isLoading && itemCount === 0) && info}
      isActive={isActive}
      isLoading={isLoading && !voxnikIsOnMobilePhone}
      onClear={isActive || !filter.isStatic ? resetFilter : undefined}
      onUser={persons && addUserToFilter}
    />
  );
}

/** The open list's filter, in the bar. */
export function ListFilterButton({ list }: { list: List }) {
  const filter = CollectionService().getFilter();
  if (filter?.listId === list.id) return <OpenFilterButton key={list.id} list={list} filter={filter} />;
  return <Button icon="vx vx-filter" label={t('FILTERS.FILTERS_POPUP.TITLE')} disabled />;
}
