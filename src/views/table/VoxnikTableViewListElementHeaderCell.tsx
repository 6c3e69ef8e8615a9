import { ListElementHeaderDialog } from '@/collection/fieldHeader/ListElementHeaderDialog';
import { getIconClassNamesForListElement } from '@/controls/fieldTypes';
import { t } from '@/localization/t';
import type { Element } from '@/shared/records/element';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { Button } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { Icon } from '@/ui/icons/Icon';
import type { CellPlace } from '@/ui/scroll/placeColumns';
import { holdsNumbers } from '../common/aggregation/aggregationsOf';
import { VoxnikAggregation } from '../common/aggregation/VoxnikAggregation';
import type { TableView } from './createTableView';
import { RESIZE_GRIP } from './listenForResize';

interface Props {
  table: TableView;
  field: Element;
  place: CellPlace;
  /** What makes it an item, and its name the handle, of the drag of columns. */
  item: { class: string };
  handle: object;
}

const sortings = { asc: 'ascending', desc: 'descending' } as const;

/** A column's name with its menu, its sorting and its figure. */
export function VoxnikTableViewListElementHeaderCell({ table, field, place, item, handle }: Props) {
  const { view } = table;
  const list = table.list$.getValue();
  const listElements = table.listElements$.getValue();
  const sort = table.sort$.getValue();
  const direction = sort?.fieldUuid === field.uuid ? sort.direction : undefined;
  const isInconsistent = table.sortOrderIsInconsistent$.getValue();
  const getFilterTree = () => table.filter$.getValue().buildFilterCriteria();
  const title =
    direction && isInconsistent
      ? t('TABLE_VIEW.HEADER_CELL.COUNT_INCONSISTENT')
      : [field.name, field.description].filter(Boolean).join(': ');

  return (
    <div
      {...item}
      {...place}
      class={classNames(
        item.class,
        `voxnik-collection-cell voxnik-collection-header-cell voxnik-collection-cell-${field.uuid}`,
        holdsNumbers(field) && 'voxnik-table-view__header-cell--number',
      )}
      {...{ 'list-element-uuid': field.uuid }}
      aria-sort={direction && sortings[direction]}
    >
      <div
        class={classNames(
          'voxnik-collection-header-name',
          isInconsistent && 'voxnik-collection-header-name-inconsistent-sort-order',
          direction && `voxnik-collection-header-sort-${direction}`,
        )}
      >
        <DialogToggle
          mode="dropdown"
          open={() => ListElementHeaderDialog({ list, view, listElement: field, listElements, getFilterTree })}
        >
          {toggle => (
            <button type="button" {...toggle} {...handle} class="voxnik-collection-header-name-and-icon" title={title}>
              {!voxnikIsOnMobile && <Icon name={getIconClassNamesForListElement(field)} />}
              <span class="voxnik-one-line-ellipsis">{field.name}</span>
              {field.isPrimary && <Icon name="vx vx-primary" label={t('TABLE_VIEW.HEADER_CELL.IS_PRIMARY_ELEMENT')} />}
            </button>
          )}
        </DialogToggle>
        <Button
          class="voxnik-table-view__sort"
          icon={direction ? `vx vx-sort-${direction}` : 'vx vx-change-position'}
          label={t('TABLE_VIEW.HEADER_CELL.SORT_BY_ELEMENT', { element: field.name })}
          onClick={() => table.sortByListElement(field)}
        />
      </div>
      <VoxnikAggregation list={list} listElement={field} view={view} aggregations={table.aggregations$.getValue()} />
      {voxnikIsOnMobile && <span class={RESIZE_GRIP} />}
    </div>
  );
}
