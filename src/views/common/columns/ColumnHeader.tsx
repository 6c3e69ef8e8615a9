import { ListElementHeaderDialog } from '@/collection/fieldHeader/ListElementHeaderDialog';
import type { ViewModel } from '@/collection/viewModel/ViewModel';
import { getIconClassNamesForListElement } from '@/ui/icons/fieldIcons';
import { t } from '@/localization/t';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import type { FilterTree } from '@/shared/records/view';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { Button } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { Icon } from '@/ui/icons/Icon';
import type { CellPlace } from '@/ui/scroll/placeColumns';
import { holdsNumbers } from '../aggregation/aggregationsOf';
import type { AggregationResults } from '../aggregation/describeAggregation';
import { VoxnikAggregation } from '../aggregation/VoxnikAggregation';
import { ResizeGrip, type ColumnWidth } from './ResizeGrip';
import './ColumnHeader.css';

interface Props {
  list: List;
  listElements: readonly Element[];
  view: ViewModel;
  field: Element;
  place: CellPlace;
  /**
   * Props of the column drag: `item` makes the header a draggable item, `handle` makes its name the part to drag by.
   */
  item: { class: string };
  handle: object;
  width: ColumnWidth;
  /** How the rows are sorted by this field, if they are. */
  direction?: 'asc' | 'desc';
  /** True when entries have changed since the rows were sorted, and may be out of order. */
  isInconsistent?: boolean;
  aggregations: AggregationResults | null | undefined;
  /** The filter of the view, for actions on all entries that it shows. */
  getFilterTree(): FilterTree;
  onSort(field: Element): void;
}

const sortings = { asc: 'ascending', desc: 'descending' } as const;

/** The name of a grid's column with its menu, its sorting and its figure. */
export function ColumnHeader(props: Props) {
  const { list, listElements, view, field, place, item, handle, width, direction, isInconsistent = false } = props;
  const { aggregations, getFilterTree, onSort } = props;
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
        holdsNumbers(field) && 'voxnik-collection-header-cell--number',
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
          class="voxnik-collection-header-sort"
          icon={direction ? `vx vx-sort-${direction}` : 'vx vx-change-position'}
          label={t('TABLE_VIEW.HEADER_CELL.SORT_BY_ELEMENT', { element: field.name })}
          onClick={() => onSort(field)}
        />
      </div>
      <VoxnikAggregation list={list} listElement={field} view={view} aggregations={aggregations} />
      <ResizeGrip {...width} />
    </div>
  );
}
