import { startOf } from '@/shared/dates/zonedTime';
import type { Entry } from '@/shared/records/entry';
import type { HostContext } from '../../core/HostContext';
import type { Change } from '../../core/resources/Data';

/** Something computed from entries that can follow their changes. */
export interface Follower {
  note(before: Entry | undefined, now: Entry | undefined): void;
}

export interface Dependencies {
  /** Equal for equal results. */
  key: string;
  listIds: readonly number[];
  readsTags: boolean;
}

/** What relative dates and "mine" mean at this moment. */
export function readerOf({ data, environment }: Pick<HostContext, 'data' | 'environment'>): string {
  const user = data.currentUser.get();
  const now = environment.clock.now();
  const days = [startOf(now, 'day'), startOf(now, 'day', user?.timezone || 'UTC')];
  return [user?.id, user?.timezone, user?.settings?.startOfTheWeek, ...days].join();
}

/**
 * Holds results over entries and tells them of every changed entry. A result is let go when anything else changes
 * that it was computed from, or when `capacity` others have been asked for since.
 */
export class KeptResults<Result extends Follower> {
  readonly #kept = new Map<string, Dependencies & { result: Result }>();

  constructor(
    host: Pick<HostContext, 'onChange'>,
    private readonly capacity: number,
  ) {
    host.onChange(({ cause, changes }) => {
      if (cause === 'reset') this.#kept.clear();
      for (const change of changes) this.#follow(change);
    });
  }

  get(dependencies: Dependencies, compute: () => Result): Result {
    const { key } = dependencies;
    const kept = this.#kept.get(key) ?? { ...dependencies, result: compute() };
    this.#kept.delete(key);
    this.#kept.set(key, kept);
    if (this.#kept.size > this.capacity) this.#kept.delete(this.#kept.keys().next().value!);
    return kept.result;
  }

  #follow(change: Change): void {
    const listId = listOf(change);
    if (listId === undefined) return;
    for (const { key, listIds, readsTags, result } of this.#kept.values()) {
      if (!listIds.includes(listId)) continue;
      if (change.table === 'entries') result.note(change.old, change.new);
      else if (readsTags || change.table !== 'userTagAssignments') this.#kept.delete(key);
    }
  }
}

function listOf(change: Change): number | undefined {
  if (change.table === 'entries' || change.table === 'elements') return change.scope;
  if (change.table === 'lists') return (change.new ?? change.old)!.id;
  return change.table === 'userTagAssignments' ? (change.new ?? change.old)!.listId : undefined;
}
