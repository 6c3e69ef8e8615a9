import { LateCardSettings } from '@/collection/viewSettings/LateCardSettings';
import { viewSettingsContainerKey } from '@/collection/viewSettings/viewSettingsContainerKey';
import { t } from '@/localization/t';
import type { DialogOpener } from '@/ui/dialogs/createDialog';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import {
  ChooseColumnsDialog,
  ChooseDirectionDialog,
  ChooseLanesDialog,
  ChooseSortingDialog,
  KanbanAggregationSelectDialog,
  titleOfDirection,
} from './boardDialogs';
import type { KanbanView } from './createKanbanView';

interface RowProps<Choice> {
  icon: string;
  title: string;
  value: string;
  open(): DialogOpener<Choice>;
  onChosen(choice: Choice): void;
}

function ChoiceRow<Choice>({ icon, title, value, open, onChosen }: RowProps<Choice>) {
  return (
    <DialogToggle<Choice>
      mode="dropdown"
      showHeader
      containerKey={viewSettingsContainerKey}
      open={open}
      onResult={onChosen}
    >
      {toggle => (
        <VoxnikUiListRow
          {...toggle}
          icon={icon}
          title={title}
          right={<span class="voxnik-one-line-ellipsis">{value}</span>}
          disclosure
        />
      )}
    </DialogToggle>
  );
}

/** A board's own rows in the dialog of its settings, which saves them or takes them back. */
export function KanbanSettingsRows({ controller: { list$, settings } }: { controller: KanbanView }) {
  const shown = { list: list$.getValue(), settings };
  const [none, sorting] = [t('KANBAN_VIEW.VIEW_SETTINGS.NONE'), settings.sortingListElement()];
  return (
    <>
      <VoxnikUiListSection header={t('KANBAN_VIEW.VIEW_SETTINGS.GROUPING')}>
        <ChoiceRow
          icon="vx vx-column"
          title={t('KANBAN_VIEW.VIEW_SETTINGS.HORIZONTAL_GROUPING')}
          value={settings.fieldX().name}
          open={() => ChooseColumnsDialog(shown)}
          onChosen={field => settings.selectKanbanListElement(field, 'x')}
        />
        <ChoiceRow
          icon="vx vx-row"
          title={t('KANBAN_VIEW.VIEW_SETTINGS.VERTICAL_GROUPING')}
          value={settings.fieldY()?.name ?? none}
          open={() => ChooseLanesDialog(shown)}
          onChosen={field => settings.selectKanbanListElement(field, 'y')}
        />
        <ChoiceRow
          icon="vx vx-sum"
          title={t('KANBAN_VIEW.VIEW_SETTINGS.AGGREGATION')}
          value={settings.aggregationName() ?? none}
          open={() => KanbanAggregationSelectDialog(shown, { nullable: true })}
          onChosen={field => settings.selectAggregationListElement(field?.shortId ?? null)}
        />
      </VoxnikUiListSection>
      <VoxnikUiListSection header={t('KANBAN_VIEW.VIEW_SETTINGS.SORTING')}>
        <ChoiceRow
          icon="vx vx-change-position"
          title={t('KANBAN_VIEW.VIEW_SETTINGS.SORT_BY_ELEMENT')}
          value={sorting?.name ?? t('KANBAN_VIEW.VIEW_SETTINGS.SORT_BY_DEFAULT')}
          open={() => ChooseSortingDialog(shown)}
          onChosen={field => settings.selectKanbanSortingListElement(field)}
        />
        {sorting && (
          <ChoiceRow
            icon={`vx vx-sort-${settings.sortingDirection() === 'ASC' ? 'asc' : 'desc'}`}
            title={t('KANBAN_VIEW.VIEW_SETTINGS.SORT_DIRECTION')}
            value={titleOfDirection(settings.sortingDirection())}
            open={() => ChooseDirectionDialog(shown)}
            onChosen={choice => choice && settings.selectSortingDirection(choice.direction)}
          />
        )}
      </VoxnikUiListSection>
      <LateCardSettings view={settings.view} />
    </>
  );
}
