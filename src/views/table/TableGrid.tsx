import { useLayoutEffect, useMemo } from 'preact/hooks';
import { highlightedFilterStrings } from '@/controls/filter/highlightedFilterStrings';
import { ElementSettingsDialog } from '@/controls/settings/fieldDialogs';
import { t } from '@/localization/t';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { Scope } from '@/shell/Scope';
import { AuthenticationService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { toArray } from '@/ui/drag/rearrange';
import { useDragContainer } from '@/ui/drag/useDragContainer';
import { useDragGroup } from '@/ui/drag/useDragGroup';
import { Icon } from '@/ui/icons/Icon';
import { mayInList } from '@/ui/permissions/mayInList';
import type { CellPlace } from '@/ui/scroll/placeColumns';
import { VirtualGrid } from '@/ui/scroll/VirtualGrid';
import { AddEntryRow } from '../common/cells/AddEntryRow';
import type { CellCursor } from '../common/cells/CellCursor';
import { openRow } from '../common/cells/openRow';
import { RowNumber } from '../common/cells/RowNumber';
import { SelectAllBox } from '../common/cells/SelectAllBox';
import { TableCell } from '../common/cells/TableCell';
import { useCellCursor } from '../common/cells/useCellCursor';
import type { TableView } from './createTableView';
import { VoxnikTableViewListElementHeaderCell } from './VoxnikTableViewListElementHeaderCell';
import { listenForResize } from './listenForResize';
import {
  addFieldColumn,
  detailsColumn,
  leastWidthOfField,
  numberColumn,
  rowHeight,
  widthOfField,
  type TableColumn,
} from './tableColumns';
import './TableGrid.css';

const HEADER_HEIGHT = 52;

interface DetailsProps {
  cursor: CellCursor;
  entry: Entry;
  place: CellPlace;
  showsComments: boolean;
}

/** Opens the entry. The keyboard does that from any cell, so Tab need not stop here in every row. */
const DetailsCell = ({ cursor, entry, place, showsComments }: DetailsProps) => (
  <div {...place} class="voxnik-collection-cell voxnik-collection-edit-button-field">
    {showsComments && entry.comment_count > 0 && (
      <span class="voxnik-collection-listentry-comment-count">
        <Icon name="vx vx-comments" />
        {entry.comment_count}
      </span>
    )}
    <button
      type="button"
      class="voxnik-collection-details"
      tabIndex={-1}
      aria-label={t('TABLE_VIEW.OPEN_DETAILS', { entry: entry.displayString })}
      onClick={() => void openRow(cursor, entry)}
    >
      <Icon name="vx vx-enlarge" />
    </button>
  </div>
);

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

/** Columns are moved by their names. While one is dragged, the cells below follow it. */
function useColumns(table: TableView) {
  const group = useDragGroup<Element>({
    name: 'voxnik-table-columns',
    keyOf: field => field.uuid,
    direction: 'horizontal',
    axis: 'x',
    hasHandles: true,
    moves: () => !voxnikIsOnMobile,
    onDrop: move => table.setColumns(move.getOrder()).catch(reportDialogFailure),
  });
  const zone = useDragContainer(group, { id: undefined, items: table.columns$.getValue() });
  const settings = table.view.settings$.getValue();
  const filter = table.filter$.getValue();
  const isGuest = AuthenticationService().isGuest();
  const columns = useMemo(
    (): TableColumn[] => [
      numberColumn,
      detailsColumn,
      ...toArray(zone.shown).map(field => ({
        key: field.uuid,
        width: widthOfField(table.view, field),
        field,
        searchWords: highlightedFilterStrings(field),
      })),
      ...(isGuest ? [] : [addFieldColumn]),
    ],
    [zone.shown, settings, filter, isGuest],
  );
  return { group, zone, columns };
}

export function TableGrid({ table }: { table: TableView }) {
  const { cursor, view } = table;
  const { group, zone, columns } = useColumns(table);
  const list = table.list$.getValue();
  const listElements = table.listElements$.getValue();
  const rows = table.shownRows$.getValue();
  const editing = cursor.editing$.getValue();
  const showsComments = mayInList(list, 'getListActivities');
  const gridAttributes = useCellCursor(cursor);

  useLayoutEffect(() => {
    const scope = new Scope();
    const { pane, viewport$ } = table.grid$.getValue()!;
    const fieldOf = (uuid: string) => table.columns$.getValue().find(field => field.uuid === uuid)!;
    listenForResize(scope, pane, {
      widthOf: uuid => widthOfField(view, fieldOf(uuid)),
      setWidth(uuid, width) {
        const field = fieldOf(uuid);
        view.setWidthOfElement(field, `${Math.max(Math.round(width), leastWidthOfField(field))}px`);
      },
      onEnd: table.saveColumns,
    });
    scope.add(
      viewport$.stream(({ rows: { partiallyVisible } }) =>
        table.wantRows(partiallyVisible.firstIndex, partiallyVisible.lastIndex + 1),
      ),
    );
    scope.add(cursor.cell$.stream(cell => pane.classList.toggle('voxnik-table-view--has-cursor', !!cell)));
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
        <VoxnikTableViewListElementHeaderCell
          key={key}
          table={table}
          field={field}
          place={place}
          item={zone.item(field)}
          handle={group.handle}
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
      class="voxnik-collection voxnik-view-mode voxnik-table-view"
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
      headerRef={zone.ref}
      keptCell={editing && { rowIndex: table.rowOf(editing.entryUuid), columnKey: editing.fieldUuid }}
      footer={<AddEntryRow list={list} cursor={cursor} onAdd={table.createEntryAndScrollDown} />}
    />
  );
}
