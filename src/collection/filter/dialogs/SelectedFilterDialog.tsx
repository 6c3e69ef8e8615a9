import { partition } from 'es-toolkit';
import { loadFacesOf } from '@/controls/fieldTypes';
import { loadFilterControls } from '@/controls/filter/loadFilterControls';
import { t } from '@/localization/t';
import type { Element } from '@/shared/records/element';
import { VoxnikStore } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { VoxnikUiTabs } from '@/ui/controls/VoxnikUiTabs';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { useDialog } from '@/ui/dialogs/useDialog';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import { useAutofocus } from '@/ui/fields/useAutofocus';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { useMergedRef } from '@/ui/useMergedRef';
import type { FilterRecord } from '../ListFilter';
import { filterAllElements } from '../ListFilterTerm';
import { createFilterChoice, type FilterChoice, type FilterChoiceInput, type FilterTab } from './createFilterChoice';
import { FilterDetailsDialog } from './FilterDetailsDialog';
import { FilterEditor } from './FilterEditor';
import { SaveAsRow } from './SaveFilterDialog';
import './SelectedFilterDialog.css';

function VoxnikCreateFilter({ c }: { c: FilterChoice }) {
  const filter = c.selectedFilter$.getValue();
  // A docked panel opens together with its list, which must keep the keyboard.
  const isDocked = useDialog()?.docked$.getValue();
  return (
    <FilterEditor filter={filter} listElements={c.listElements$.getValue()} autofocus={!isDocked}>
      <VoxnikUiListRow
        icon="vx vx-undo"
        title={t('CONTROLS.DATE.OPTIONS_DROPDOWN.CLEAR')}
        onClick={() => c.select(c.createDefaultFilter())}
      />
      <SaveAsRow c={c} filter={filter} onSaved={c.select} />
    </FilterEditor>
  );
}

function VoxnikSavedFilters({ c }: { c: FilterChoice }) {
  const selected = c.selectedFilter$.getValue();
  const groups = partition(c.savedFilters$.getValue() ?? [selected.serializeToJSON()], record => !record.isPublic);
  const hasBoth = groups.every(group => group.length > 0);
  const details = useDialogToggle({
    containerKey: useDialog()?.containerKey,
    open: () => FilterDetailsDialog({ c, filter: selected }),
    onResult: c.select,
  });
  const editButton = useMergedRef<HTMLButtonElement>(details.props.ref);
  // "Save as..." removes the row that had the focus, so the edit button takes it.
  useAutofocus(editButton, !useDialog()?.docked$.getValue() && { stealFocus: false, onMobile: true });

  const row = (record: FilterRecord) => (
    <VoxnikUiListRow
      key={record.uuid}
      icon="vx vx-filter"
      title={record.name}
      current={record.uuid === selected.uuid}
      onClick={() => c.select(c.read(record))}
      right={
        record.uuid === selected.uuid && (
          <Button {...details.props} ref={editButton} kind="link" size="small">
            {t('ACTIVITIES.EDIT')}
          </Button>
        )
      }
    />
  );
  return groups.map((group, index) => (
    <VoxnikUiListSection key={index} header={hasBoth && t(index === 0 ? 'PRIVATE' : 'PUBLIC')}>
      {group.map(row)}
    </VoxnikUiListSection>
  ));
}

function Filters(input: FilterChoiceInput) {
  const c = useController(createFilterChoice, input);
  const tab = c.tab$.getValue();
  return (
    <>
      {/* Every change applies at once, so there is nothing to cancel. */}
      <DialogHeader cancelButton={null} />
      {(tab === 'saved' || !!c.savedFilters$.getValue()?.length) && (
        <VoxnikUiTabs<FilterTab>
          label={t('FILTERS.FILTERS_POPUP.TITLE')}
          tabs={['new', 'saved']}
          getTitle={shown => t(shown === 'new' ? 'FILTERS.NEW' : 'FILTERS.SAVED')}
          value={tab}
          onChange={c.showTab}
        />
      )}
      <DialogContent>
        <VoxnikUiList look="grouped">
          {tab === 'new' ? <VoxnikCreateFilter c={c} /> : <VoxnikSavedFilters c={c} />}
        </VoxnikUiList>
      </DialogContent>
    </>
  );
}

/**
 * Lets the person make or choose a filter for any list. Fields, saved filters and rights are those of that list, and
 * not of the open one.
 */
export const SelectedFilterDialog = (params: Omit<FilterChoiceInput, 'listElements'>) =>
  createDialog<void, Element[]>({
    title: t('FILTERS.FILTERS_POPUP.TITLE'),
    dialogClassNames: ['voxnik-filter-dialog'],
    maxHeightInDropdownMode: 560,
    async load() {
      const fields = VoxnikStore().elements({ listId: params.list.id });
      const [listElements] = await Promise.all([fields.load(), loadFilterControls()]);
      await loadFacesOf([filterAllElements(), ...listElements]);
      return listElements;
    },
    body: ({ data }) => <Filters {...params} listElements={data} />,
  });
