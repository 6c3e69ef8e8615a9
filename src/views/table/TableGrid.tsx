import { useLayoutEffect, useMemo } from 'preact/hooks';
import { highlightedFilterStrings } from '@/controls/filter/highlightedFilterStrings';
import { ElementSettingsDialog } from '@/controls/settings/fieldDialogs';
import { t } from '@/localization/t';
import type { Entry } from '@/shared/records/entry';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { Scope } from '@/shell/Scope';
import { AuthenticationService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { mayInList } from '@/ui/permissions/mayInList';
import type { CellPlace } from '@/ui/scroll/placeColumns';
import { VirtualGrid } from '@/ui/scroll/VirtualGrid';
import { AddEntryRow } from '../common/cells/AddEntryRow';
import { DetailsCell } from '../common/cells/DetailsCell';
import { RowNumber } from '../common/cells/RowNumber';
import { SelectAllBox } from '../common/cells/SelectAllBox';
import { TableCell } from '../common/cells/TableCell';
import { useCellCursor } from '../common/cells/useCellCursor';
import { ColumnHeader } from '../common/columns/ColumnHeader';
import { useFieldColumns } from '../common/columns/useFieldColumns';
import type { TableView } from './createTableView';
import {
  addFieldColumn,
  detailsColumn,
  leastWidthOfField,
  numberColumn,
  rowHeight,
  widthOfField,
  type TableColumn,
} from './tableColumns';
import '../common/cells/cellGrid.css';
import './TableGrid.css';

const HEADER_HEIGHT = 52;

function AddFieldHeader({ table, place }: { table: TableView; place: CellPlace }) {
  const list = table.list$.getValue();
  return (
    <div {...place} class="voxnik-collection-cell voxnik-collection-header-cell voxnik-collection-last-cell">
      {mayInList(list, 'createListElements') && (
        <DialogToggle
          mode="dropdown"
          open={() => ElementSettingsDialog({ list, modus: 'add', elements: table.listElements$.getValue() })}
          onResult={field => field && table.onElementAdded(field)}
        >
          {toggle => (
            <Button {...toggle} class="voxnik-collection-add-field-button" icon="vx vx-add">
              {t('TABLE_VIEW.ADD_ELEMENT')}
            </Button>
          )}
        </DialogToggle>
      )}
    </div>
  );
}

function useColumns(table: TableView) {
  const { view } = table;
  const fields = useFieldColumns(view, {
    fields: table.columns$.getValue(),
    pane: () => table.grid$.getValue()!.pane,
    widthOf: field => widthOfField(view, field),
    leastWidthOf: leastWidthOfField,
  });
  const settings = view.settings$.getValue();
  const filter = table.filter$.getValue();
  const isGuest = AuthenticationService().isGuest();
  const columns = useMemo(
    (): TableColumn[] => [
      numberColumn,
      detailsColumn,
      ...fields.toArray().map(field => ({
        key: field.uuid,
        width: widthOfField(view, field),
        field,
        searchWords: highlightedFilterStrings(field),
      })),
      ...(isGuest ? [] : [addFieldColumn]),
    ],
    [fields.shown, settings, filter, isGuest],
  );
  return { fields, columns };
}

export function TableGrid({ table }: { table: TableView }) {
  const { cursor, view } = table;
  const { fields, columns } = useColumns(table);
  const list = table.list$.getValue();
  const listElements = table.listElements$.getValue();
  const rows = table.shownRows$.getValue();
  const sort = table.sort$.getValue();
  const editing = cursor.editing$.getValue();
  const showsComments = mayInList(list, 'getListActivities');
  const gridAttributes = useCellCursor(cursor);

  useLayoutEffect(() => {
    const scope = new Scope();
    const { pane, viewport$ } = table.grid$.getValue()!;
    scope.add(
      viewport$.stream(({ rows: { partiallyVisible } }) =>
        table.wantRows(partiallyVisible.firstIndex, partiallyVisible.lastIndex + 1),
      ),
    );
    scope.add(cursor.cell$.stream(cell => pane.classList.toggle('voxnik-cell-grid--has-cursor', !!cell)));
    return () => scope.destroy();
  }, []);

  const drawRow = useMemo(
    () => (entry: Entry | undefined, rowIndex: number) => {
      const marks = entry && cursor.marksOf(entry.uuid);
      return {
        class: classNames(
          'voxnik-collection-row-container voxnik-collection-row',
          marks?.isSelected && 'voxnik-collection-selected',
        ),
        attributes: { 'list-entry-uuid': entry?.uuid, 'aria-selected': !!marks?.isSelected },
        cell({ key, field, searchWords }: TableColumn, place: CellPlace) {
          if (key === numberColumn.key)
            return <RowNumber key={key} place={place} cursor={cursor} entry={entry} number={rowIndex + 1} />;
          if (!entry)
            return <div key={key} {...place} class="voxnik-collection-cell voxnik-collection-cell-placeholder" />;
          if (key === detailsColumn.key) return <DetailsCell key={key} {...{ cursor, entry, place, showsComments }} />;
          if (!field) return <div key={key} {...place} class="voxnik-collection-cell voxnik-collection-last-cell" />;
          const value = { list, listElements, listElement: field, listEntry: entry, searchWords };
          return <TableCell key={key} place={place} marks={marks} {...value} />;
        },
      };
    },
    [list, listElements, showsComments],
  );

  function headerCell({ key, field }: TableColumn, place: CellPlace) {
    if (field)
      return (
        <ColumnHeader
          key={key}
          {...{ list, listElements, view, field, place }}
          {...fields.headerProps(field)}
          direction={sort?.fieldUuid === field.uuid ? sort.direction : undefined}
          isInconsistent={table.sortOrderIsInconsistent$.getValue()}
          aggregations={table.aggregations$.getValue()}
          getFilterTree={() => table.filter$.getValue().buildFilterCriteria()}
          onSort={table.sortByListElement}
        />
      );
    if (key === addFieldColumn.key) return <AddFieldHeader key={key} table={table} place={place} />;
    const isNumber = key === numberColumn.key;
    return (
      <div
        key={key}
        {...place}
        class={classNames(
          'voxnik-collection-cell voxnik-collection-header-cell',
          isNumber ? 'voxnik-collection-select-field' : 'voxnik-collection-edit-button-field',
        )}
      >
        {isNumber && <SelectAllBox list={list} />}
        {!isNumber && !voxnikIsOnMobile && mayInList(list, 'createListEntries') && (
          <Button
            icon="vx vx-add"
            label={t('TABLE_VIEW.ADD_ITEM')}
            onClick={() => table.createEntryAndScrollDown().catch(reportDialogFailure)}
          />
        )}
      </div>
    );
  }

  return (
    <VirtualGrid
      {...gridAttributes}
      {...{ 'keep-entry-details-open-on-click': '' }}
      id="content-table"
      class="voxnik-collection voxnik-view-mode voxnik-cell-grid voxnik-table-view"
      aria-label={list.name}
      apiRef={api => table.grid$.setValue(api)}
      rows={rows}
      keyOf={entry => entry.uuid}
      rowHeight={rowHeight()}
      headerHeight={HEADER_HEIGHT}
      columns={columns}
      fixedColumns={2}
      drawRow={drawRow}
      headerCell={headerCell}
      headerRef={fields.headerRef}
      keptCell={editing && { rowIndex: table.rowOf(editing.entryUuid), columnKey: editing.fieldUuid }}
      footer={<AddEntryRow list={list} onAdd={table.createEntryAndScrollDown} />}
    />
  );
}
