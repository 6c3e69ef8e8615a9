import type { QueueRow } from '../store/OfflineStore';
import type { AnyAction } from './ActionHandler';
import type { FailureWords } from './Saver';
import type { SaveProgress } from './savingOnce';

export type WaitingAction = AnyAction & {
  progress?: SaveProgress;
  /** The last number that it has used under its own name. */
  ownCount?: number;
  /** How its refusal is told: with the names that the person knew. By then the whole list may be gone. */
  words?: FailureWords;
  /**
   * Set on those that waited while the server went back to a backup: by the numbers that their lists had, which may now
   * be those of others.
   */
  listUuids?: Record<number, string>;
};

/** The lists that an action touches. */
export function listIdsOf({ resource, identifiers, payload, prepared }: AnyAction): number[] {
  const named = identifiers as { listId?: unknown; id?: unknown };
  const sent = payload as { listId?: unknown; targetListId?: unknown };
  const found = prepared as { listId?: unknown } | null | undefined;
  const ids = [named.listId, resource === 'LIST' && named.id, sent.listId, sent.targetListId, found?.listId];
  return ids.filter(id => typeof id === 'number');
}

/** The stored actions, oldest first, without damaged ones. */
export const actionsOf = (rows: QueueRow[]): WaitingAction[] =>
  rows
    .toSorted((a, b) => a.position - b.position)
    .map(row => row.action as WaitingAction | null)
    .filter((action): action is WaitingAction => Boolean(action?.identifiers && action.payload));

/** The actions that are shown but not saved, oldest first, and how they differ from the stored ones. */
export class ActionQueue {
  #actions = new Map<string, WaitingAction>();
  /** The places in the queue of the actions that the store holds. */
  #positions = new Map<string, number>();
  /** The actions that were added, changed or removed since the last commit. */
  #unstored = new Set<string>();
  /** The actions that were dispatched to this host, as opposed to found in the store. */
  readonly #own = new Set<string>();

  all(): WaitingAction[] {
    return [...this.#actions.values()];
  }

  get(uuid: string): WaitingAction | undefined {
    return this.#actions.get(uuid);
  }

  /** Whether the store has yet to learn of one of them. */
  hasUnstoredActions(): boolean {
    return this.all().some(({ uuid }) => !this.#positions.has(uuid));
  }

  isOwn(uuid: string): boolean {
    return this.#own.has(uuid);
  }

  add(action: WaitingAction): void {
    this.#own.add(action.uuid);
    this.set(action);
  }

  /** A changed action keeps its place. */
  set(action: WaitingAction): void {
    this.#actions.set(action.uuid, action);
    this.#unstored.add(action.uuid);
  }

  delete(uuid: string): void {
    this.#own.delete(uuid);
    if (this.#actions.delete(uuid)) this.#unstored.add(uuid);
  }

  clear(): void {
    this.#own.clear();
    this.#actions = new Map();
    this.#positions = new Map();
    this.#unstored = new Set();
  }

  /** The store is being emptied: everything that waits has to be written again. */
  markAllUnstored(): void {
    for (const uuid of this.#actions.keys()) this.#unstored.add(uuid);
  }

  /** The store holds none of them any more, though nobody has saved them. */
  forgetPositions(): void {
    this.#positions = new Map();
  }

  /** What the next commit has to write. Its outcome is told to `settle`. */
  takeUnstored(): { queued: QueueRow[]; unqueued: string[]; settle(isStored: boolean): void } {
    const [taken, positions] = [this.#unstored, this.#positions];
    const unstored = (this.#unstored = new Set());
    let last = 0;
    for (const position of positions.values()) last = Math.max(last, position);
    const queued = this.all()
      .filter(({ uuid }) => taken.has(uuid))
      .map(action => ({ uuid: action.uuid, position: positions.get(action.uuid) ?? ++last, action }));
    const unqueued = [...taken].filter(uuid => !this.#actions.has(uuid));
    return {
      queued,
      unqueued,
      settle(isStored) {
        if (!isStored) return taken.forEach(uuid => unstored.add(uuid));
        for (const { uuid, position } of queued) positions.set(uuid, position);
        for (const uuid of unqueued) positions.delete(uuid);
      },
    };
  }

  /** Takes over the stored queue, keeping what this host has yet to write. True if other actions wait now. */
  adopt(rows: QueueRow[]): boolean {
    const before = this.#actions;
    const actions = new Map<string, WaitingAction>();
    for (const stored of actionsOf(rows)) {
      const current = this.#unstored.has(stored.uuid) ? before.get(stored.uuid) : stored;
      if (current) actions.set(current.uuid, current);
    }
    for (const [uuid, action] of before) if (!this.#positions.has(uuid)) actions.set(uuid, action);
    this.#actions = actions;
    this.#positions = new Map(rows.map(row => [row.uuid, row.position]));

    const contentOf = (map: typeof actions) =>
      JSON.stringify([...map.values()].map(a => [a.uuid, a.identifiers, a.payload]));
    return contentOf(before) !== contentOf(actions);
  }
}
