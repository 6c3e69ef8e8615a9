import { GlobalAddEntryDialog } from '@/collection/quickAdd/quickAddDialog';
import { t } from '@/localization/t';
import { Portal } from '@/shell/components/Portal';
import { voxnikIsOnMobile, voxnikIsOnMobilePhone } from '@/shell/device/device';
import { Button } from '@/ui/buttons/Button';
import { VoxnikUiSlider } from '@/ui/controls/VoxnikUiSlider';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';
import { mayInList } from '@/ui/permissions/mayInList';
import { AddEntryFooterButton } from '../common/AddEntryFooterButton';
import { unconnectedFilter } from '../common/entriesPanel/createPanelEntries';
import { EntriesPanel } from '../common/entriesPanel/EntriesPanel';
import { UnconnectedButton } from '../common/entriesPanel/UnconnectedButton';
import type { Gantt } from './createGantt';
import { today } from './createTimeline';
import { GanttGrid } from './GanttGrid';
import { MAX_ZOOM, MIN_ZOOM, type TimelineUnit } from './Timeline';

const units = [
  { unit: 'day', text: 'DATE_AND_TIME.DURATION_UNITS.DAYS', icon: 'vx vx-day' },
  { unit: 'week', text: 'DATE_AND_TIME.DURATION_UNITS.WEEKS', icon: 'vx vx-week' },
  { unit: 'month', text: 'DATE_AND_TIME.DURATION_UNITS.MONTHS', icon: 'vx vx-month' },
  { unit: 'quarter', text: 'DATE_AND_TIME.DURATION_UNITS.QUARTERS', icon: 'vx vx-calendar' },
  { unit: 'year', text: 'DATE_AND_TIME.DURATION_UNITS.YEARS', icon: 'vx vx-calendar' },
] as const;

type Unit = (typeof units)[number];

function nameOf({ text }: Unit): string {
  const name = t(text);
  return name.charAt(0).toUpperCase() + name.slice(1).toLowerCase();
}

const unitOf = (wanted: TimelineUnit) => units.find(({ unit }) => unit === wanted)!;

function UnitButton({ gantt: { unit$ } }: { gantt: Gantt }) {
  const current = unitOf(unit$.getValue());
  const getUnitSelectionDialog = () =>
    VoxnikUiSelectDialog<Unit>({
      title: 'Scale',
      options: units,
      key: 'unit',
      getTitleForOption: nameOf,
      getIconClassNamesForOption: ({ icon }) => icon,
      initialOption: current,
    });
  return (
    <DialogToggle
      mode="dropdown"
      open={getUnitSelectionDialog}
      onResult={chosen => chosen && unit$.setValue(chosen.unit)}
    >
      {toggle => (
        <Button {...toggle} class="voxnik-textbutton" icon={current.icon} title={nameOf(current)}>
          <span class="voxnik-button__label">{nameOf(current)}</span>
        </Button>
      )}
    </DialogToggle>
  );
}

function Controls({ gantt }: { gantt: Gantt }) {
  const { list$, listElements$, filter$, subentriesElement$, zoom$ } = gantt;
  return (
    <Portal name="voxnik-navigation-bar:view-specific">
      <div class="voxnik-gantt-view__controls">
        <UnconnectedButton
          dockableAs="ganttUnconnectedEntries"
          panel={dialog => (
            <EntriesPanel
              dialog={dialog}
              list$={list$}
              listElements$={listElements$}
              filter={() => unconnectedFilter(subentriesElement$.getValue(), filter$.getValue().buildFilterCriteria())}
              filterDependencies={[subentriesElement$, filter$]}
              orderBy={() => ({ elementId: subentriesElement$.getValue().id })}
              searchPlaceholder={count => t('MINDMAP_VIEW.UNCONNECTED_ENTRIES.SEARCH_ENTRIES', { count })}
              cards={{ badgeConfig: { maxNumberOfElementsInBadge: 4, imagePosition: 'top' } }}
              dropTargets={{
                selector: '.voxnik-gantt-view__scroller',
                hoverClass: 'voxnik-gantt-view-unconnected-entries--drop-target',
                onDrop: entry => void gantt.connectListEntry(entry).catch(reportDialogFailure),
              }}
            />
          )}
        />
        <UnitButton gantt={gantt} />
        <Button
          class="voxnik-textbutton"
          icon="vx vx-today"
          title={t('DATE_AND_TIME.TODAY')}
          onClick={() => gantt.showDay(today())}
        >
          <span class="voxnik-button__label">{t('DATE_AND_TIME.TODAY')}</span>
        </Button>
        {!voxnikIsOnMobilePhone && (
          <div class="voxnik-gantt-view__zoom">
            <VoxnikUiSlider
              label={t('MINDMAP_VIEW.VIEW_HEADER.ZOOM')}
              minValue={MIN_ZOOM}
              maxValue={MAX_ZOOM}
              value={zoom$.getValue()}
              onChange={zoom => zoom$.setValue(zoom)}
            />
          </div>
        )}
      </div>
    </Portal>
  );
}

function AddButton({ gantt }: { gantt: Gantt }) {
  const list = gantt.list$.getValue();
  return (
    <AddEntryFooterButton
      list={list}
      open={() =>
        GlobalAddEntryDialog({
          selectedList: list,
          showListSelection: false,
          getFilterForList: () => gantt.filterTree$.getValue(),
          getDateElementForList: () => gantt.dateElement$.getValue(),
          date$: gantt.firstDate(),
        })
      }
      onResult={gantt.ensureVisibilityOfListEntry}
    />
  );
}

export function VoxnikGanttView({ controller: gantt }: { controller: Gantt }) {
  return (
    <>
      <Controls gantt={gantt} />
      {voxnikIsOnMobile && mayInList(gantt.list$.getValue(), 'createListEntries') && <AddButton gantt={gantt} />}
      {gantt.isLoaded$.getValue() && gantt.hasFaces() && <GanttGrid gantt={gantt} />}
    </>
  );
}
