import { GlobalAddEntryDialog } from '@/collection/quickAdd/quickAddDialog';
import { viewSettingsContainerKey } from '@/collection/viewSettings/viewSettingsContainerKey';
import { t } from '@/localization/t';
import { Portal } from '@/shell/components/Portal';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { Button } from '@/ui/buttons/Button';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { mayInList } from '@/ui/permissions/mayInList';
import { AddEntryFooterButton } from '../common/AddEntryFooterButton';
import { SwitchVisibleElementsDialog } from '../common/SwitchVisibleElementsDialog';
import type { TableView } from './createTableView';
import { TableGrid } from './TableGrid';

const visibleColumnsDialog = ({ view, listElements$ }: TableView) =>
  SwitchVisibleElementsDialog({ view, elements: listElements$.getValue() });

export const TableViewSettingsRows = ({ controller: table }: { controller: TableView }) => (
  <VoxnikUiListSection>
    <DialogToggle mode="dropdown" containerKey={viewSettingsContainerKey} open={() => visibleColumnsDialog(table)}>
      {toggle => (
        <VoxnikUiListRow
          {...toggle}
          kind="selectable"
          icon="vx vx-column"
          title={t('TABLE_VIEW.VIEW_SETTINGS.VISIBLE_COLUMNS_LABEL')}
          disclosure
        />
      )}
    </DialogToggle>
  </VoxnikUiListSection>
);

function VisibleColumnsButton({ table }: { table: TableView }) {
  const title = t('TABLE_VIEW.VIEW_SETTINGS.VISIBLE_COLUMNS_LABEL');
  return (
    <DialogToggle mode="dropdown" open={() => visibleColumnsDialog(table)}>
      {toggle => (
        <Button {...toggle} class="voxnik-textbutton" icon="vx vx-column" title={title}>
          <span class="voxnik-button__label">{`${title} (${table.columns$.getValue().length})`}</span>
        </Button>
      )}
    </DialogToggle>
  );
}

export function VoxnikTableView({ controller: table }: { controller: TableView }) {
  const list = table.list$.getValue();
  return (
    <>
      <Portal name="voxnik-navigation-bar:view-specific">
        <VisibleColumnsButton table={table} />
      </Portal>
      {voxnikIsOnMobile && mayInList(list, 'createListEntries') && (
        <AddEntryFooterButton
          list={list}
          open={() => GlobalAddEntryDialog({ selectedList: list, showListSelection: false })}
          onResult={table.scrollDown}
        />
      )}
      {table.isLoaded() && <TableGrid table={table} />}
    </>
  );
}
