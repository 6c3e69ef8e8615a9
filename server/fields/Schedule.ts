import { dayOf } from '@/shared/dates/dayOf';
import { addDuration } from '@/shared/dates/durations';
import { getDefaultDependencyTag, getMinDiffForDependencyType, getTimeSpanInDays } from '@/shared/dates/entryDates';
import { DAY } from '@/shared/dates/zonedTime';
import type { Element } from '@/shared/records/element';
import { type DependencyTag, type SavedEntry, valueOf } from '@/shared/records/entry';

/** An entry's first and last day, counted from 1970. */
interface Task {
  entry: SavedEntry;
  start: number;
  end: number;
  /** By how many days it has been moved. */
  shift: number;
  isMilestone: boolean;
  before: Link[];
  after: Link[];
}

interface Link extends DependencyTag {
  predecessor: Task;
  dependent: Task;
}

const dayOfPoint = (task: Task, point: string | undefined) => (point === 's' ? task.start : task.end) + task.shift;

/** The days that the dependent could move earlier; negative when it is too early. */
function slackOf({ type, lag, predecessor, dependent }: Link): number {
  const earliest = addDuration(dayOfPoint(predecessor, type[1]) * DAY, lag, 'UTC') / DAY;
  return Math.floor(dayOfPoint(dependent, type[0]) - earliest) - getMinDiffForDependencyType(type);
}

/** The live, dated entries of a list with the dependencies between them, in whole days as a timeline shows them. */
export class Schedule {
  /** Each after all that it waits for. */
  readonly #tasks: Task[];

  constructor(entries: readonly SavedEntry[], dependencies: Element, dates: Element, timezone?: string) {
    const dayNumber = (midnight: { toISOString(): string }) =>
      Date.parse(dayOf(midnight.toISOString(), timezone)!) / DAY;
    const tasks = new Map<string, Task>();
    for (const entry of entries) {
      const { start, end } = getTimeSpanInDays({ listEntry: entry, listElement: dates, timezone });
      if (!start || entry.deprecated_at) continue;
      const days = { start: dayNumber(start), end: dayNumber(end.isValid() ? end : start), shift: 0 };
      const isMilestone = !!valueOf(entry, dependencies, 'milestone');
      tasks.set(entry.uuid, { entry, ...days, isMilestone, before: [], after: [] });
    }
    for (const dependent of tasks.values())
      for (const uuid of valueOf(dependent.entry, dependencies, 'references') ?? []) {
        const predecessor = tasks.get(uuid);
        if (!predecessor) continue;
        const tag = valueOf(dependent.entry, dependencies, 'tags')?.[uuid] ?? getDefaultDependencyTag();
        const link = { ...tag, predecessor, dependent };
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
    const lastDay = this.#tasks.reduce((last, task) => Math.max(last, task.end), -Infinity);
    const waiting = this.#tasks.filter(task => task.end === lastDay).map(task => [task]);
    const reached = new Set<Task>();
    const paths: string[][] = [];
    for (let path = waiting.pop(); path; path = waiting.pop()) {
      const task = path.at(-1)!;
      const isKnown = reached.has(task);
      const [next, ...branches] = isKnown ? [] : task.before.filter(link => slackOf(link) <= 0);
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
      const missing = Math.max(0, ...(isForwards ? task.before : task.after).map(link => -slackOf(link)));
      if (!task.isMilestone) task.shift = isForwards ? missing : -missing;
    }
    return this.#tasks.filter(task => task.shift);
  }
}
