import { computed } from '@preact/signals';
import type { CSSProperties } from 'preact';
import { useMemo, useRef } from 'preact/hooks';
import { editDependencies } from '@/controls/dependencies/editDependencies';
import { storedDateOf } from '@/controls/dates/storedDateOf';
import { getDisplayString } from '@/controls/dates/getDisplayString';
import { tintingLabelOf } from '@/entries/card/tintingLabelOf';
import { VoxnikBadge } from '@/entries/card/VoxnikBadge';
import { openEntry } from '@/entries/openEntry';
import { t } from '@/localization/t';
import { getTaskProgress } from '@/shared/entries/getTaskProgress';
import { isTaskDone } from '@/shared/entries/isTaskDone';
import { valueOf, type Entry } from '@/shared/records/entry';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { CollectionServiceSelectedEntries } from '@/shell/services';
import { taskDataOf } from '@/shell/taskDataOf';
import { Button } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Icon } from '@/ui/icons/Icon';
import { placeOfSpan, type BarPlace, type GrabbedEnd } from './barGeometry';
import { titleOf } from './ChartLayers';
import type { Chart } from './createChart';
import type { Gantt } from './createGantt';
import './ganttChart.css';

interface Props {
  chart: Chart;
  entry: Entry;
}

const block = 'voxnik-gantt-view';

/** In px: in a narrower bar the title stands beside it. */
const LEAST_TITLE_WIDTH = 80;

const styleOf = ({ left, width }: BarPlace): CSSProperties => ({ left: `${left}px`, width: `${width}px` });

/** The bar of the second date. A collapsed branch shows all of its second dates as one. */
function SecondaryBar({ chart: { gantt, hullOf }, entry }: Props) {
  const isCollapsed = gantt.outline.isEntryCollapsed(entry.uuid);
  const span = isCollapsed ? hullOf(entry, gantt.secondarySpanOf) : gantt.secondarySpanOf(entry);
  return (
    span && (
      <div class={`${block}__secondary-time-span`} style={styleOf(placeOfSpan(span, gantt.timeline$.getValue()))} />
    )
  );
}

/** The days that a collapsed branch takes, with all that is folded into it. */
function Hull({ chart: { gantt, hullOf }, entry }: Props) {
  const span = gantt.outline.isEntryCollapsed(entry.uuid) && hullOf(entry);
  return span && <div class={`${block}__hull`} style={styleOf(placeOfSpan(span, gantt.timeline$.getValue()))} />;
}

function Lags({ chart: { gantt, bars, lagsOf }, entry }: Props) {
  const timeline = gantt.timeline$.getValue();
  const pull = bars.pullOf(entry);
  const shift = pull && pull.end !== 'start-date' ? pull.travel * timeline.widthPerDay : 0;
  return lagsOf(entry).map(({ id, isLead, ...span }) => {
    const { left, width } = placeOfSpan(span, timeline, { leastWidth: 5, inset: 0 });
    return (
      <div
        key={id}
        class={classNames(`${block}__lag-time-span`, isLead && `${block}__lag-time-span--lead`)}
        style={styleOf({ left: left + shift, width })}
      />
    );
  });
}

/** Without a column beside the timeline, as on a phone, the timeline itself has to say whose row it is. */
const needsTitles = ({ columns$ }: Gantt) => columns$.getValue().length === 0;

/** Shown while the row's bar is out of view. A click scrolls to the bar. */
function AwayMark({ chart: { gantt, placeOf }, entry }: Props) {
  const side = computed(() => {
    const place = placeOf(entry);
    const { left, width } = gantt.window$.getValue();
    if (!place || width === 0) return null;
    if (place.left + place.width <= left) return 'left';
    return place.left >= left + width ? 'right' : null;
  }).value;
  return (
    side && (
      <Button
        class={`${block}__out-of-viewport-indicator ${block}__out-of-viewport-indicator--${side}`}
        icon="vx vx-arrow-triangle-left"
        label={titleOf(gantt, entry)}
        tabIndex={-1}
        onClick={() => gantt.ensureVisibilityOfListEntryDate(entry)}
      >
        {needsTitles(gantt) && <span class="voxnik-one-line-ellipsis">{titleOf(gantt, entry)}</span>}
      </Button>
    )
  );
}

/** The title of a row without a bar. */
const Undated = ({ chart: { gantt }, entry }: Props) => (
  <Button class={`${block}__undated`} onClick={() => openEntry({ list: gantt.list$.getValue(), listEntry: entry })}>
    <span class="voxnik-one-line-ellipsis">{titleOf(gantt, entry)}</span>
  </Button>
);

const pulledByKey: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1 };

/** What determines the look of an entry's bar. */
function looksOf({ chart: { gantt }, entry }: Props) {
  const [list, listElements] = [gantt.list$.getValue(), gantt.listElements$.getValue()];
  const taskData = taskDataOf({ list, listElements });
  const children = gantt.outline.tree$.getValue().childrenOf(entry);
  return {
    isDone: isTaskDone(entry, taskData),
    isParent: children.length > 0,
    progress: getTaskProgress({ taskData, listEntries: children }).percentage,
    isCritical: gantt.criticalEntryUuids$.getValue().has(entry.uuid),
    isMilestone: !!valueOf(entry, gantt.dependenciesElement$.getValue(), 'milestone'),
    color: tintingLabelOf({ list, listEntry: entry }, listElements)?.colorHex,
  };
}

function Bar({ chart, entry, place }: Props & { place: BarPlace }) {
  const { gantt, bars, newLink } = chart;
  const bar = useRef<HTMLDivElement>(null);
  const [list, listElements] = [gantt.list$.getValue(), gantt.listElements$.getValue()];
  const looks = looksOf({ chart, entry });
  const isSelected = CollectionServiceSelectedEntries().isListEntrySelected({
    listId: list.id,
    listEntryUuid: entry.uuid,
  });
  const needsTap = voxnikIsOnMobile && !isSelected;

  // Kept between renders, so that the card is not drawn again in every frame of a drag.
  const card = useMemo(
    () => (
      <VoxnikBadge
        {...{ list, listEntry: entry, listElements }}
        oneLine
        maxListElements={1}
        checkboxPosition="none"
        showCommentCount={false}
        // Without a mouse there is no hovering, so the first tap only selects the bar and shows its handles.
        {...(needsTap && {
          noActionOnOpen: true,
          onOpen: () =>
            CollectionServiceSelectedEntries().replaceSelection({ listId: list.id, selectedUuids: [entry.uuid] }),
        })}
      />
    ),
    [list, listElements, entry, needsTap],
  );

  const press = (grabbed: GrabbedEnd) => (event: PointerEvent) => {
    event.stopPropagation();
    bars.press(event, entry, grabbed, grabbed !== 'both' || isSelected);
  };

  function onKeyDown(event: KeyboardEvent) {
    const days = event.altKey && !event.ctrlKey && !event.metaKey ? pulledByKey[event.key] : undefined;
    if (!days || (event.target as Element).closest(':read-write')) return;
    event.preventDefault();
    event.stopPropagation();
    void bars.moveByKey(entry, event.shiftKey ? 'end-date' : 'both', days);
  }

  function pickDependencies() {
    const listElement = gantt.dependenciesElement$.getValue();
    editDependencies({ list, listElements, listElement, listEntry: entry, domElement: bar.current! }).catch(
      reportDialogFailure,
    );
  }

  const { date, ...dateValues } = storedDateOf(entry, gantt.dateElement$.getValue());
  const title = [
    titleOf(gantt, entry),
    getDisplayString({ startDate: date, ...dateValues }),
    looks.isCritical && t('CRITICAL_PATH'),
  ];

  return (
    <div
      ref={bar}
      class={classNames(
        `${block}__badge-container`,
        place.width < LEAST_TITLE_WIDTH && `${block}__badge-container--tiny`,
        looks.isParent && `${block}__badge-container--parent`,
        looks.progress > 0 && `${block}__badge-container--progress`,
        looks.isCritical && `${block}__badge-container--critical`,
        looks.isDone && `${block}__badge-container--done`,
        isSelected && `${block}__badge-container--selected`,
      )}
      {...{ 'list-entry-uuid': entry.uuid }}
      title={title.filter(Boolean).join('\n')}
      style={{ ...styleOf(place), '--done': `${looks.progress}%`, ...(looks.color && { '--hue': looks.color }) }}
      onPointerDown={press('both')}
      onKeyDown={onKeyDown}
    >
      {looks.isMilestone && <Icon name="vx vx-milestone" label={t('MILESTONE')} />}
      {!looks.isMilestone && looks.isCritical && <Icon name="vx vx-critical-path" label={t('CRITICAL_PATH')} />}
      {card}
      {gantt.mayUpdate() && (
        <>
          <span class={`${block}__badge-handle ${block}__badge-handle--left`} onPointerDown={press('start-date')} />
          <Button
            class={`${block}__add-dependency-handle`}
            icon="vx vx-reference"
            label={t('ELEMENTCATEGORIES.DEPENDENCIES')}
            onPointerDown={event => {
              event.stopPropagation();
              newLink.press(event, entry);
            }}
            onClick={pickDependencies}
          />
          <span class={`${block}__badge-handle ${block}__badge-handle--right`} onPointerDown={press('end-date')} />
        </>
      )}
    </div>
  );
}

/** What lies in an entry's row of the timeline, in px from the timeline's start. */
export function RowBars({ chart, entry }: Props) {
  const place = chart.placeOf(entry);
  return (
    <>
      <SecondaryBar chart={chart} entry={entry} />
      <Hull chart={chart} entry={entry} />
      <Lags chart={chart} entry={entry} />
      {place && <Bar chart={chart} entry={entry} place={place} />}
      {!place && needsTitles(chart.gantt) && <Undated chart={chart} entry={entry} />}
      <AwayMark chart={chart} entry={entry} />
    </>
  );
}
