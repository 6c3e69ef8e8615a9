import { viewSettingsContainerKey } from '@/collection/viewSettings/viewSettingsContainerKey';
import { SelectOrCreateElementDialog } from '@/controls/settings/fieldDialogs';
import { t } from '@/localization/t';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import type { Element } from '@/shared/records/element';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { SwitchVisibleElementsDialog } from '../common/SwitchVisibleElementsDialog';
import type { Gantt } from './createGantt';

interface DateRowProps {
  gantt: Gantt;
  title: string;
  field: Element | undefined;
  /** The other of the two date fields, which is not offered. */
  other: Element | undefined;
  nullable?: boolean;
  onChosen(field: Element | null): void;
}

function DateRow({ gantt, title, field, other, nullable, onChosen }: DateRowProps) {
  return (
    <DialogToggle
      mode="dropdown"
      showHeader
      containerKey={viewSettingsContainerKey}
      open={() =>
        SelectOrCreateElementDialog({
          list: gantt.list$.getValue(),
          elements: gantt.listElements$.getValue().filter(({ uuid }) => uuid !== other?.uuid),
          validElementcategories: [elementCategoryByName('Date')],
          selectedElementUUID: field?.uuid,
          dialogTitleTranslateId: 'KANBAN_VIEW.VIEW_SETTINGS.CHOOSE_ELEMENT',
          createElementTranslateId: 'KANBAN_VIEW.VIEW_SETTINGS.CREATE_ELEMENT',
          nullable,
          nullableTranslateId: 'KANBAN_VIEW.VIEW_SETTINGS.NONE',
        })
      }
      onResult={onChosen}
    >
      {toggle => (
        <VoxnikUiListRow
          {...toggle}
          title={title}
          right={<span class="voxnik-one-line-ellipsis">{field?.name}</span>}
          disclosure
        />
      )}
    </DialogToggle>
  );
}

/** The chart's own rows in the dialog of its settings, which saves them or takes them back. */
export function GanttSettings({ controller: gantt }: { controller: Gantt }) {
  const { view } = gantt;
  const [date, secondary] = [gantt.dateElement$.getValue(), gantt.secondaryDateElement$.getValue()];
  const showCriticalPaths = !!view.settings$.getValue().showCriticalPaths;
  const columnsTitle = t('TABLE_VIEW.VIEW_SETTINGS.VISIBLE_COLUMNS_LABEL');
  const adjust = (strategy: 'forwards' | 'backwards') => () =>
    void gantt.adjustDates(strategy).catch(reportDialogFailure);
  return (
    <>
      {gantt.mayUpdate() && (
        <VoxnikUiListSection header={t('ADJUST_DATES')} footer={t('ADJUST_DATES_EXPLANATION')}>
          <VoxnikUiListRow
            kind="action"
            icon="vx vx-scroll-right"
            title={t('ADJUST_DATES_FORWARDS')}
            onClick={adjust('forwards')}
          />
          <VoxnikUiListRow
            kind="action"
            icon="vx vx-scroll-left"
            title={t('ADJUST_DATES_BACKWARDS')}
            onClick={adjust('backwards')}
          />
        </VoxnikUiListSection>
      )}
      <VoxnikUiListSection header={t('DATE_ELEMENTS')}>
        <DateRow
          gantt={gantt}
          title={t('LIST_ADD_ONS.CALENDAR_SYNC.DATE_ELEMENT')}
          field={date}
          other={secondary}
          onChosen={field => field && view.extendSettings({ dateElementShortId: field.shortId })}
        />
        <DateRow
          gantt={gantt}
          title={t('SECONDARY_DATE_ELEMENT')}
          field={secondary}
          other={date}
          nullable
          onChosen={field => view.extendSettings({ secondaryDateElementShortId: field?.shortId ?? null })}
        />
      </VoxnikUiListSection>
      <VoxnikUiListSection header={columnsTitle}>
        <DialogToggle
          mode="dropdown"
          containerKey={viewSettingsContainerKey}
          open={() =>
            SwitchVisibleElementsDialog({
              view,
              elements: gantt.listElements$.getValue(),
              whyMissing: ({ uuid }) => (gantt.widths$.getValue().has(uuid) ? undefined : t('NO_ROOM_BESIDE_CHART')),
            })
          }
        >
          {toggle => <VoxnikUiListRow {...toggle} title={columnsTitle} disclosure />}
        </DialogToggle>
      </VoxnikUiListSection>
      <VoxnikUiListSection>
        <VoxnikUiListRow
          title={t('CRITICAL_PATH')}
          onClick={() => view.extendSettings({ showCriticalPaths: !showCriticalPaths })}
          right={<VoxnikUiSwitch label={t('CRITICAL_PATH')} value={showCriticalPaths} readonly />}
        />
      </VoxnikUiListSection>
    </>
  );
}
