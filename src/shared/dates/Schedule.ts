import type { Element } from '../records/element';
import { type DependencyTag, type EntryValues, type SavedEntry, valueOf } from '../records/entry';
import { daySpanOf, type DaySpan } from './daySpan';
import { addDuration } from './durations';
import { getDefaultDependencyTag, getMinDiffForDependencyType } from './entryDates';
import { DAY, type Timezone } from './zonedTime';

interface Task {
  entry: SavedEntry;
  span: DaySpan;
  /** By how many days it has been moved. */
  shift: number;
  isMilestone: boolean;
  before: Link[];
  after: Link[];
}

interface Link {
  tag: DependencyTag;
  predecessor: Task;
  dependent: Task;
}

/** A tag's two letters name a day of the dependent and one of its predecessor. */
const dayOfPoint = ({ start, end }: DaySpan, point: string | undefined): number => (point === 's' ? start : end);

/** The days that the dependent could move earlier; negative when it is too early. */
export function slackOf({ type, lag }: DependencyTag, dependent: DaySpan, predecessor: DaySpan): number {
  const earliest = addDuration(dayOfPoint(predecessor, type[1]) * DAY, lag, 'UTC') / DAY;
  return Math.floor(dayOfPoint(dependent, type[0]) - earliest) - getMinDiffForDependencyType(type);
}

export const dependencyTagOf = (
  dependent: EntryValues,
  dependencies: { uuid: string },
  predecessorUuid: string,
): DependencyTag => valueOf(dependent, dependencies, 'tags')?.[predecessorUuid] ?? getDefaultDependencyTag();

const shifted = ({ span, shift }: Task): DaySpan => ({ start: span.start + shift, end: span.end + shift });
const slackIn = ({ tag, dependent, predecessor }: Link) => slackOf(tag, shifted(dependent), shifted(predecessor));

/** The live, dated entries of a list with the dependencies between them, in whole days as a timeline shows them. */
export class Schedule {
  /** Ordered so that each task follows those that it waits for. */
  readonly #tasks: Task[];

  constructor(entries: readonly SavedEntry[], dependencies: Element, dates: Element, timezone?: Timezone) {
    const tasks = new Map<string, Task>();
    for (const entry of entries) {
      const span = entry.deprecated_at ? null : daySpanOf(entry, dates, timezone);
      if (!span) continue;
      const isMilestone = !!valueOf(entry, dependencies, 'milestone');
      tasks.set(entry.uuid, { entry, span, shift: 0, isMilestone, before: [], after: [] });
    }
    for (const dependent of tasks.values())
      for (const uuid of valueOf(dependent.entry, dependencies, 'references') ?? []) {
        const predecessor = tasks.get(uuid);
        if (!predecessor) continue;
        const link = { tag: dependencyTagOf(dependent.entry, dependencies, uuid), predecessor, dependent };
        dependent.before.push(link);
        predecessor.after.push(link);
      }

    const ordered = new Set([...tasks.values()].filter(task => !task.before.length));
    for (const task of ordered)
      for (const { dependent } of task.after)
        if (dependent.before.every(link => ordered.has(link.predecessor))) ordered.add(dependent);
    this.#tasks = [...ordered];
  }

  /**
   * The chains without slack that lead to the last day: a delay in any of them delays the end. Where chains meet, only
   * the first goes on, so that their number stays that of the dependencies. Each runs from earliest to latest.
   */
  criticalPaths(): string[][] {
    const lastDay = this.#tasks.reduce((last, task) => Math.max(last, task.span.end), -Infinity);
    const waiting = this.#tasks.filter(task => task.span.end === lastDay).map(task => [task]);
    const reached = new Set<Task>();
    const paths: string[][] = [];
    for (let path = waiting.pop(); path; path = waiting.pop()) {
      const task = path.at(-1)!;
      const isKnown = reached.has(task);
      const [next, ...branches] = isKnown ? [] : task.before.filter(link => slackIn(link) <= 0);
      reached.add(task);
      for (const link of branches) waiting.push([task, link.predecessor]);
      if (next) {
        path.push(next.predecessor);
        waiting.push(path);
      } else if (!isKnown || path.length > 1) paths.push(path.map(({ entry }) => entry.uuid).reverse());
    }
    return paths;
  }

  /** Moves dependents later, or predecessors earlier, as little as meets the dependencies. Milestones stay. */
  adjust(strategy: 'forwards' | 'backwards'): { entry: SavedEntry; shift: number }[] {
    const isForwards = strategy === 'forwards';
    for (const task of isForwards ? this.#tasks : this.#tasks.toReversed()) {
      const missing = Math.max(0, ...(isForwards ? task.before : task.after).map(link => -slackIn(link)));
      if (!task.isMilestone) task.shift = isForwards ? missing : -missing;
    }
    return this.#tasks.filter(task => task.shift);
  }
}
