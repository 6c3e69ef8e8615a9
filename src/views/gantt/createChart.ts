import type { DaySpan } from '@/shared/dates/daySpan';
import { slackOf } from '@/shared/dates/Schedule';
import { valueOf, type Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { arrowHead, drawArrow, type DrawnArrow } from './arrowPath';
import { placeOfSpan, placePulled, spanPulled, type BarPlace } from './barGeometry';
import { createBarDrag } from './createBarDrag';
import { ROW_HEIGHT, type Gantt } from './createGantt';
import { createLinkDrag, type NewLink } from './createLinkDrag';
import { followHoveredDay } from './followHoveredDay';
import { listenForRowMoves } from './listenForRowMoves';
import {
  arrowEndOf,
  arrowsOf,
  lagSpan,
  linksIn,
  type ArrowEnd,
  type DependencyArrow,
  type DependencyLink,
} from './dependencyLinks';

/** In rows. The range whose arrows are drawn changes in steps of this size, so that most scrolling draws nothing. */
const STEP = 10;

/** In px: the shortest line that is drawn for a new dependency without a target yet. */
const LEAST_LINE = 20;

export type Chart = ReturnType<typeof createChart>;

/** What lies on the timeline beside the rows: bars with their hulls and lags, arrows between them, and their drags. */
export function createChart(scope: Scope, gantt: Gantt) {
  const { outline, timeline$ } = gantt;
  const bars = createBarDrag(scope, gantt);
  const newLink = createLinkDrag(scope, gantt);
  listenForRowMoves(scope, gantt);
  const rows = () => ({
    tree: outline.tree$.getValue(),
    rowOf: gantt.rowOf,
    isCollapsed: gantt.isEntryCollapsed,
  });

  // The links are read from the entries. `rows$` is named here because it changes whenever an entry does.
  const dependencies$ = scope.ComputedObservableValue([gantt.rows$, gantt.dependenciesElement$], (_, field) => {
    const links = linksIn(outline.tree$.getValue(), field);
    const lags = new Map<string, DependencyLink[]>();
    for (const link of links)
      if (lagSpan(link.tag, { start: 0, end: 0 }))
        lags.set(link.predecessor.uuid, [...(lags.get(link.predecessor.uuid) ?? []), link]);
    return { arrows: arrowsOf(links, rows()), lags };
  });

  // ---- Places

  /** The days of an entry, as a running drag would change them. */
  function spanOf(entry: Entry): DaySpan | null {
    const span = gantt.spanOf(entry);
    const pull = span && bars.pullOf(entry);
    return pull ? spanPulled(span, pull.end, pull.days) : span;
  }

  function placeOf(entry: Entry): BarPlace | null {
    const span = gantt.spanOf(entry);
    if (!span) return null;
    const timeline = timeline$.getValue();
    const place = placeOfSpan(span, timeline);
    const pull = bars.pullOf(entry);
    return pull ? placePulled(place, pull.end, pull.travel * timeline.widthPerDay) : place;
  }

  /** From the first to the last day of an entry and all that lies below it. */
  function hullOf(entry: Entry, read: (entry: Entry) => DaySpan | null = spanOf): DaySpan | null {
    const hull = { start: Infinity, end: -Infinity };
    for (const each of [entry, ...outline.tree$.getValue().descendantsOf(entry)]) {
      const span = read(each);
      if (!span) continue;
      hull.start = Math.min(hull.start, span.start);
      hull.end = Math.max(hull.end, span.end);
    }
    return hull.end < hull.start ? null : hull;
  }

  // ---- Arrows

  const middleOf = (row: number) => (row + 0.5) * ROW_HEIGHT;

  function pointOf({ entry, hull, row }: ArrowEnd, side: string | undefined) {
    const hullSpan = hull && hullOf(hull);
    const place = hullSpan ? placeOfSpan(hullSpan, timeline$.getValue()) : placeOf(entry);
    return place && { x: side === 's' ? place.left : place.left + place.width, y: middleOf(row) };
  }

  /** Null when one of the entries has no date. */
  function draw({ tag, tip, end }: DependencyArrow): (DrawnArrow & { isBroken: boolean }) | null {
    const [dependent, predecessor] = [spanOf(tip.entry), spanOf(end.entry)];
    const [from, to] = [pointOf(tip, tag.type[0]), pointOf(end, tag.type[1])];
    if (!dependent || !predecessor || !from || !to) return null;
    return { ...drawArrow(tag.type, from, to, ROW_HEIGHT), isBroken: slackOf(tag, dependent, predecessor) < 0 };
  }

  /** The arrow under the pointer, which ends at the target or, without one, left of the bar that it comes from. */
  function drawNewLink({ source, target, day }: NewLink): DrawnArrow | null {
    const from = pointOf(arrowEndOf(source, rows()), 's');
    if (!from) return null;
    const { x, y } = from;
    if (!target) {
      const end = Math.min(timeline$.getValue().xOf(day), x - LEAST_LINE);
      return { path: `M ${x - 5},${y} L ${end}, ${y}`, head: arrowHead(from, true) };
    }
    const end = arrowEndOf(target, rows());
    const onDay = placeOfSpan({ start: Math.floor(day), end: Math.floor(day) }, timeline$.getValue());
    const to = pointOf(end, 'f') ?? { x: onDay.left + onDay.width, y: middleOf(end.row) };
    return drawArrow('sf', from, to, ROW_HEIGHT);
  }

  // ---- What is near

  const nearRows$ = new ObservableValue({ first: 0, last: 4 * STEP });
  let stopFollowing = () => {};
  scope.add(() => stopFollowing());
  scope.add(
    gantt.grid$.stream(grid => {
      stopFollowing();
      stopFollowing =
        grid?.viewport$.stream(({ rows: { partiallyVisible } }) => {
          const first = (Math.floor(partiallyVisible.firstIndex / STEP) - 1) * STEP;
          const last = (Math.ceil(partiallyVisible.lastIndex / STEP) + 1) * STEP;
          const near = nearRows$.getValue();
          if (first !== near.first || last !== near.last) nearRows$.setValue({ first, last });
        }) ?? (() => {});
    }),
  );

  return {
    gantt,
    bars,
    newLink,
    hoveredDay$: followHoveredDay(scope, gantt),
    spanOf,
    placeOf,
    hullOf,
    draw,
    drawNewLink,

    /** The arrows that may be in view. To be called in markup. */
    arrows(): DependencyArrow[] {
      const { first, last } = nearRows$.getValue();
      return dependencies$
        .getValue()
        .arrows.filter(({ tip, end }) => Math.min(tip.row, end.row) <= last && Math.max(tip.row, end.row) >= first);
    },

    /** The lags and leads after an entry that others wait for. */
    lagsOf(predecessor: Entry) {
      const span = gantt.spanOf(predecessor);
      const links = (span && dependencies$.getValue().lags.get(predecessor.uuid)) || [];
      return links.map(({ id, tag }) => ({ id, ...lagSpan(tag, span!)! }));
    },

    /** All milestones, including those in rows that are folded away or filtered out. */
    milestones$: scope.ComputedObservableValue([outline.tree$, gantt.dependenciesElement$], ({ inOrder }, field) =>
      inOrder.filter(entry => valueOf(entry, field, 'milestone')),
    ),
  };
}
