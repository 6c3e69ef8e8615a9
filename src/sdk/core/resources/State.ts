import { ChangeCallbackMixin } from '@/shared/ChangeCallbackMixin';
import type { PublicUser } from '@/shared/records/user';
import { createDraft, type Layer } from './createDraft';
import type { Change, Data, Draft } from './Data';
import { entryOf } from './entryOf';
import { Partition } from './Partition';
import { Step } from './Step';
import type { Key, TableName } from './tables';

export interface PublishOptions {
  /**
   * What the screens are told. `known`, for the answer to a read, leaves out records that the host did not hold
   * before: they are no news, whereas a change of a held one is. `eager`, for reading the lazy tables, tells only of
   * the others, where waiting actions may now show differently. The default is `all`.
   */
  publish?: 'all' | 'known' | 'eager' | 'nothing';
  /** Who made the change, if a push names them. */
  user?: PublicUser;
}

export interface StateChange extends PublishOptions {
  changes: Change[];
  /** `store`: read from the offline store. `reset`: everything held before is gone, and is not among the changes. */
  cause: 'action' | 'server' | 'store' | 'reset';
}

interface WriteOptions extends PublishOptions {
  cause?: StateChange['cause'];
  /** The queue is another than at the last step. */
  queueChanged?: boolean;
}

/**
 * The user's data in two layers: what the server is known to hold, and over it what the waiting actions make of
 * that. Every change is one synchronous step, all or nothing, and ends in one list of {old, new}.
 */
export class State {
  readonly #partitions = new Map<TableName, Map<number, Partition>>();
  readonly #overlaid = new Set<Partition>();
  readonly #changed = ChangeCallbackMixin<StateChange>();
  readonly #written = ChangeCallbackMixin<Map<Partition, Set<Key>>>();
  #running: { step: Step; layer: Layer } | undefined;
  readonly #server = this.#draft('server');
  readonly #shown = this.#draft('shown');

  /** What the person sees: the server's data with the waiting actions applied. */
  readonly shown: Data = this.#shown;
  readonly server: Data = this.#server;
  /** The last time that the server is known to have given. */
  latestTime: () => string | undefined = () => undefined;

  /** `waiting` gives the change of each waiting action, oldest first. */
  constructor(private readonly waiting: () => Iterable<(draft: Draft) => void>) {}

  /** Called after every step that changed what is shown. Records that stay equal are not named. */
  onChange(listener: (change: StateChange) => void): () => void {
    return this.#changed.onChange(listener);
  }

  /** Called after every step that changed the server's layer, before `onChange`. */
  onWritten(listener: (written: Map<Partition, Set<Key>>) => void): () => void {
    return this.#written.onChange(listener);
  }

  partition(table: TableName, scope: number): Partition {
    const scopes = entryOf(this.#partitions, table, () => new Map());
    return entryOf(scopes, scope, () => new Partition(table, scope));
  }

  /** A new action runs alone, on top of those that wait. */
  apply(change: (draft: Draft) => void): void {
    const step = new Step(this.#overlaid);
    this.#layOver(step, change);
    this.#finish(step, { cause: 'action' });
  }

  /** Changes the server's layer and replays the waiting actions over it. */
  write(change: (draft: Draft, step: Step) => void, options: WriteOptions = {}): void {
    const step = new Step(this.#overlaid, this.latestTime());
    this.#run(step, 'server', () => change(this.#server, step));
    if (options.queueChanged || [...step.written.keys()].some(partition => !partition.rules.isBookkeeping)) {
      step.emptyOver();
      for (const waiting of this.waiting()) this.#layOver(step, waiting);
    }
    this.#finish(step, options);
  }

  /** Empties both layers, then lets `refill` put back what is to stay. */
  reset(refill: (draft: Draft, step: Step) => void): void {
    for (const scopes of this.#partitions.values()) for (const partition of scopes.values()) partition.empty();
    this.#overlaid.clear();
    this.write(refill, { cause: 'reset', publish: 'nothing', queueChanged: true });
  }

  /** An action that no longer fits must not hide the others; the server will have the last word on it. */
  #layOver(step: Step, change: (draft: Draft) => void): void {
    try {
      this.#run(step, 'shown', () => change(this.#shown));
    } catch (error) {
      console.warn('Optimistic update failed.', error);
    }
  }

  #run(step: Step, layer: Layer, change: () => void): void {
    if (this.#running) throw new Error('A step of the state cannot begin inside another.');
    this.#running = { step, layer };
    try {
      step.attempt(change);
    } finally {
      this.#running = undefined;
    }
  }

  #finish(step: Step, { cause = 'server', publish, user }: WriteOptions): void {
    const changes = step.changes();
    if (step.written.size) this.#written.triggerChange(step.written);
    if (changes.length || cause === 'reset') this.#changed.triggerChange({ changes, cause, publish, user });
  }

  #draft(layer: Layer): Draft {
    return createDraft(
      layer,
      (table, scope) => this.partition(table, scope),
      () => {
        if (this.#running?.layer !== layer)
          throw new Error('A draft is written only by the function that was given it.');
        return this.#running.step;
      },
    );
  }
}
