import { saveIfAllowed } from '@/collection/viewModel/saveIfAllowed';
import type { ViewModel } from '@/collection/viewModel/ViewModel';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import { CollectionService } from '@/shell/services';
import { classNames } from '@/ui/classNames';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';
import { aggregationsOf, chosenAggregationOf, type Aggregation } from './aggregationsOf';
import { describeAggregation, type AggregationResults } from './describeAggregation';
import './VoxnikAggregation.css';

interface Props {
  list: List;
  listElement: Element;
  view: ViewModel;
  /**
   * The results for `chosenAggregationOf` each field. The owner loads them, and draws this again when the view changes.
   */
  aggregations: AggregationResults | null | undefined;
}

/** One field's sum or count over the entries of a view. A click offers its other aggregations. */
export function VoxnikAggregation({ list, listElement, view, aggregations: results }: Props) {
  const aggregation = chosenAggregationOf(view, listElement);
  if (!aggregation || !results) return null;
  const isFiltered = !!CollectionService().getFilter()?.getTotal();
  const { text, iconClassNames, title } = describeAggregation({ list, listElement, aggregation, results, isFiltered });

  const AggregationSelectDialog = () =>
    VoxnikUiSelectDialog<Aggregation>({
      titleTranslateId: 'KANBAN_VIEW.VIEW_SETTINGS.AGGREGATION',
      options: aggregationsOf(listElement),
      key: 'id',
      displayKey: 'translateId',
      translateOptions: true,
      initialOption: aggregation,
      getIconClassNamesForOption: ({ iconClass }) => iconClass,
    });

  async function setAggregation(chosen: Aggregation | null) {
    if (!chosen) return;
    view.setElementConfig(listElement, { aggregationId: chosen.id });
    await saveIfAllowed(view);
  }

  return (
    <DialogToggle mode="dropdown" open={AggregationSelectDialog} onResult={setAggregation}>
      {toggle => (
        <button
          type="button"
          {...toggle}
          class={classNames('voxnik-aggregation', isFiltered && 'voxnik-aggregation--filtered')}
          title={title}
        >
          {iconClassNames && <Icon name={iconClassNames} />}
          <span class="voxnik-one-line-ellipsis">{text}</span>
        </button>
      )}
    </DialogToggle>
  );
}
