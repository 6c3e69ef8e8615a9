import { dependencyTypes } from '@/shared/constants/dependencyTypes';
import type { DaySpan } from '@/shared/dates/daySpan';
import { addDuration, splitDurationString } from '@/shared/dates/durations';
import { dependencyTagOf } from '@/shared/dates/Schedule';
import { DAY } from '@/shared/dates/zonedTime';
import { valueOf, type DependencyTag, type Entry } from '@/shared/records/entry';
import type { OutlineTree } from '../common/outline/OutlineTree';

export interface DependencyLink {
  id: string;
  tag: DependencyTag;
  dependent: Entry;
  predecessor: Entry;
}

/** Where one end of an arrow lies. */
export interface ArrowEnd {
  entry: Entry;
  /**
   * If the entry is a collapsed branch or lies in one, that branch's first entry. The arrow then ends at the outline of
   * the whole branch.
   */
  hull: Entry | undefined;
  /** -1 when it is filtered out: the arrow then ends above the first row. */
  row: number;
}

export interface DependencyArrow extends DependencyLink {
  tip: ArrowEnd;
  end: ArrowEnd;
}

interface ShownRows {
  tree: OutlineTree;
  rowOf(uuid: string): number;
  isCollapsed(uuid: string): boolean;
}

function tagOf(dependent: Entry, field: { uuid: string }, uuid: string): DependencyTag {
  const tag = dependencyTagOf(dependent, field, uuid);
  return tag.type in dependencyTypes ? tag : { ...tag, type: 'sf' };
}

/** All dependencies between the given entries. */
export function linksIn(tree: OutlineTree, field: { uuid: string }): DependencyLink[] {
  const links: DependencyLink[] = [];
  for (const dependent of tree.inOrder)
    for (const uuid of valueOf(dependent, field, 'references') ?? []) {
      const predecessor = tree.get(uuid);
      if (!predecessor) continue;
      links.push({ id: `${dependent.uuid}-${uuid}`, tag: tagOf(dependent, field, uuid), dependent, predecessor });
    }
  return links;
}

export function arrowEndOf(entry: Entry, { tree, rowOf, isCollapsed }: ShownRows): ArrowEnd {
  const hull = [...tree.ancestorsOf(entry), entry].find(({ uuid }) => isCollapsed(uuid));
  return { entry, hull, row: rowOf((hull ?? entry).uuid) };
}

/** The arrows to draw: at least one of the two entries has a row, and they do not lie in the same collapsed branch. */
export function arrowsOf(links: readonly DependencyLink[], rows: ShownRows): DependencyArrow[] {
  return links.flatMap(link => {
    const { dependent, predecessor } = link;
    if (rows.rowOf(dependent.uuid) < 0 && rows.rowOf(predecessor.uuid) < 0) return [];
    const [tip, end] = [arrowEndOf(dependent, rows), arrowEndOf(predecessor, rows)];
    return tip.hull && tip.hull === end.hull ? [] : [{ ...link, tip, end }];
  });
}

/** The days of a lag after the predecessor, or of a lead over its last ones. Null for none. */
export function lagSpan({ lag }: DependencyTag, { end }: DaySpan): (DaySpan & { isLead: boolean }) | null {
  const [amount = 0] = splitDurationString(lag);
  if (!amount) return null;
  const until = (day: number) => Math.floor(addDuration(day * DAY, lag, 'UTC') / DAY);
  return amount > 0 ? { start: end + 1, end: until(end), isLead: false } : { start: until(end + 1), end, isLead: true };
}
