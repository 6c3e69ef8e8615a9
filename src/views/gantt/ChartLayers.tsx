import type { ComponentProps } from 'preact';
import { VoxnikDependencySettingsDialog } from '@/controls/dependencies/VoxnikDependencySettingsDialog';
import { openEntry } from '@/entries/openEntry';
import { getDisplayStringContainer } from '@/localization/getDisplayStringContainer';
import { t } from '@/localization/t';
import { dependencyTypes } from '@/shared/constants/dependencyTypes';
import type { Entry } from '@/shared/records/entry';
import { didCursorMoveDuringLastClick } from '@/shell/input/inputState';
import { classNames } from '@/ui/classNames';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { DrawnArrow } from './arrowPath';
import { placeOfSpan } from './barGeometry';
import type { Chart } from './createChart';
import { ROW_HEIGHT, type Gantt } from './createGantt';
import type { DependencyArrow } from './dependencyLinks';
import './ganttChart.css';

const block = 'voxnik-gantt-view';

interface Props {
  chart: Chart;
}

export const titleOf = ({ list$ }: Gantt, { displayString, id }: Entry): string =>
  getDisplayStringContainer(displayString, id, { list: list$.getValue() }).displayString;

const heightOf = ({ rows$ }: Gantt) => rows$.getValue().length * ROW_HEIGHT;

const rowStyle = (row: number) => ({ top: `${row * ROW_HEIGHT}px`, height: `${ROW_HEIGHT}px` });

/** The day on which a pulled end of a bar would land. */
function TargetDay({ chart: { gantt, bars, spanOf } }: Props) {
  const pull = bars.pull$.getValue();
  const span = pull && spanOf(pull.entry);
  if (!span) return null;
  const timeline = gantt.timeline$.getValue();
  const day = pull.end === 'end-date' ? span.end : span.start;
  return (
    <div
      class={`${block}__target-day`}
      style={{
        left: `${timeline.xOf(day)}px`,
        width: `${Math.max(1, timeline.widthPerDay)}px`,
        height: `${heightOf(gantt)}px`,
      }}
    />
  );
}

/**
 * Each milestone is a vertical band through all rows, on its last day. Keyboard and screen reader reach it through its
 * own bar.
 */
function Milestones({ chart: { gantt, milestones$, placeOf } }: Props) {
  const { width, widthPerDay } = gantt.timeline$.getValue();
  const height = `${heightOf(gantt)}px`;
  return milestones$.getValue().map(entry => {
    const place = placeOf(entry);
    const left = place && place.left + place.width - (5 / 8) * widthPerDay;
    if (left === null || left < 0 || left > width) return null;
    return (
      <button
        key={entry.uuid}
        type="button"
        class={`${block}__milestone`}
        tabIndex={-1}
        aria-hidden
        title={`${titleOf(gantt, entry)}\n${t('MILESTONE')}`}
        style={{ left: `${left}px`, width: `${widthPerDay / 4}px`, height }}
        onClick={() => !didCursorMoveDuringLastClick() && openEntry({ list: gantt.list$.getValue(), listEntry: entry })}
      />
    );
  });
}

/** The day under the mouse in the row of an entry without a date. A click gives the entry this day. */
function HoveredDay({ chart: { gantt, hoveredDay$, newLink } }: Props) {
  const hovered = hoveredDay$.getValue();
  if (!hovered || newLink.link$.getValue()) return null;
  const { entry, row, day } = hovered;
  const timeline = gantt.timeline$.getValue();
  return (
    <div
      class={`${block}__highlighted-assign-date-target-cell`}
      style={{ ...rowStyle(row), left: `${timeline.xOf(day)}px`, width: `${Math.max(1, timeline.widthPerDay)}px` }}
      onClick={() => !didCursorMoveDuringLastClick() && void gantt.setDay(entry, day)}
    />
  );
}

interface ArrowProps extends Omit<ComponentProps<'g'>, 'title'> {
  drawn: DrawnArrow;
  title?: string;
}

const Arrow = ({ drawn, title, children, ...attributes }: ArrowProps) => (
  <g {...attributes} class={classNames(`${block}__arrow`, attributes.class as string)}>
    {title && <title>{title}</title>}
    <path class={`${block}__arrow__path`} d={drawn.path} />
    {children}
    <polygon class={`${block}__arrow__polygon`} points={drawn.head} />
  </g>
);

/** The arrow of a dependency that is being drawn, and the row to which it would lead. */
function NewLink({ chart }: Props) {
  const { newLink, drawNewLink } = chart;
  const link = newLink.link$.getValue();
  const drawn = link && drawNewLink(link);
  return drawn && <Arrow drawn={drawn} class={`${block}__arrow--virtual`} />;
}

function NewLinkRow({ chart: { gantt, newLink } }: Props) {
  const link = newLink.link$.getValue();
  if (!link) return null;
  const { source, target } = link;
  const day = Math.floor(link.day);
  const timeline = gantt.timeline$.getValue();
  const style = rowStyle(gantt.rowOf((target ?? source).uuid));
  const place = target && !gantt.spanOf(target) && placeOfSpan({ start: day, end: day }, timeline);
  return (
    <>
      <div class={`${block}__target-row`} style={{ ...style, width: `${timeline.width}px` }} />
      {place && (
        <div
          class={`${block}__virtual-entry-in-hovered-cell`}
          style={{ ...style, left: `${place.left}px`, width: `${place.width}px` }}
        />
      )}
    </>
  );
}

/** A component of its own, so that a drag draws only the arrows of the dragged bar again. */
function Dependency({ chart, arrow }: Props & { arrow: DependencyArrow }) {
  const { gantt, draw } = chart;
  const drawn = draw(arrow);
  if (!drawn) return null;
  const { tag, dependent, predecessor, tip, end } = arrow;
  const names = { entryA: titleOf(gantt, dependent), entryB: titleOf(gantt, predecessor) };
  const title = [t('DEPENDENCIES.IS_DEPENDENT_ON', names), t(dependencyTypes[tag.type].titleTranslateId), tag.text]
    .filter(Boolean)
    .join('\n');

  function openDependencyArrowSettings() {
    VoxnikDependencySettingsDialog({
      sourceListEntry: dependent,
      targetListEntry: predecessor,
      listElement: gantt.dependenciesElement$.getValue(),
    })
      .open()
      .catch(reportDialogFailure);
  }

  return (
    <Arrow
      drawn={drawn}
      title={title}
      class={classNames(
        drawn.isBroken && `${block}__arrow--invalid-timing`,
        (tip.hull || end.hull) && `${block}__arrow--points-to-or-from-hull`,
      )}
      onClick={openDependencyArrowSettings}
    >
      <path class={`${block}__arrow__click-area`} d={drawn.path} />
    </Arrow>
  );
}

const Dependencies = ({ chart }: Props) =>
  chart.arrows().map(arrow => <Dependency key={arrow.id} chart={chart} arrow={arrow} />);

/** Everything that is drawn behind the bars. Its top left corner is the start of the timeline in the first row. */
export const BackLayer = ({ chart }: Props) => (
  <>
    <TargetDay chart={chart} />
    <HoveredDay chart={chart} />
    <Milestones chart={chart} />
    <NewLinkRow chart={chart} />
    {/* Hidden from screen readers, which learn of dependencies from the entry's field and from the button of its
        bar. */}
    <svg class={`${block}__arrows`} aria-hidden>
      <Dependencies chart={chart} />
      <NewLink chart={chart} />
    </svg>
  </>
);
