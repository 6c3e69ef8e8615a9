import { union, without } from 'es-toolkit';
import type { Engine } from '../../core/engine/Engine';
import { isRefusal } from '../../core/engine/savingOnce';
import type { ConnectionChecker } from '../../core/HostContext';
import type { Clock } from '../../core/HostEnvironment';
import type { SyncStatus } from '../../core/protocol/events';
import { serverTimeOf, synchronizeList, type ChangeReport } from './synchronizeList';

const idle: SyncStatus = { inProgress: false, current: undefined, todo: [], done: [], failed: [] };

/** Synchronizes lists one after the other. One request tells what has changed in all that wait. */
export class SyncQueue {
  status = idle;
  #running: Promise<void> | undefined;
  /** Wanted since their change times were last asked for, which therefore no longer count. */
  readonly #unasked = new Set<number>();
  readonly #reports = new Map<number, ChangeReport>();
  /** Their run was ended by the network or by trouble at the server. They are taken up again after the next probe. */
  readonly #interrupted = new Set<number>();

  constructor(
    private readonly host: Engine,
    private readonly connection: ConnectionChecker,
    private readonly clock: Clock,
  ) {
    host.onChange(({ cause }) => {
      if (cause === 'reset' && this.status !== idle) this.#end();
    });
    connection.onConnectionChanged(({ onLine }) => {
      if (onLine) this.add([...this.#interrupted]).catch(() => {});
    });
  }

  /** Ends when no list waits any more. It fails if the server cannot be asked at all, but not for a single list. */
  async add(listIds: number[]): Promise<void> {
    if (!listIds.length) return;
    const { todo, done, failed } = this.status;
    for (const listId of listIds) this.#unasked.add(listId);
    this.#set({ todo: union(todo, listIds), done: without(done, ...listIds), failed: without(failed, ...listIds) });
    if (!this.#running && !this.connection.isOnline()) throw new Error('Cannot sync lists when offline.');
    return (this.#running ??= this.#run());
  }

  announce(): void {
    this.host.emit({ name: 'syncStatusChanged', syncStatus: this.status });
  }

  async #run(): Promise<void> {
    try {
      do {
        const listId = this.status.todo[0]!;
        await (this.#unasked.has(listId) ? this.#askForReports() : this.#synchronize(listId));
      } while (this.status.todo.length);
      this.#end();
    } catch (error) {
      for (const listId of this.status.todo) this.#unasked.add(listId);
      this.#set({ ...idle, todo: this.status.todo });
      throw error;
    } finally {
      this.#running = undefined;
    }
  }

  async #askForReports(): Promise<void> {
    await this.host.makeSure();
    const listIds = [...this.#unasked];
    this.#unasked.clear();
    let serverTime: number | undefined;
    const onResponse = (response: Response) => void (serverTime = serverTimeOf(response));
    const answer = await this.host.rest('POST multiple-lists/updated-at', { body: { listIds }, onResponse });
    for (const listId of listIds) {
      const times = answer[listId];
      if (times) this.#reports.set(listId, { times, serverTime });
      else this.#reports.delete(listId);
    }
  }

  async #synchronize(listId: number): Promise<void> {
    this.#interrupted.delete(listId);
    const isKept = () => Boolean(this.host.serverData.listSynchronizations.get(listId));
    if (!isKept()) return this.#set({ todo: without(this.status.todo, listId) });

    this.#set({ inProgress: true, current: listId });
    let outcome: 'done' | 'failed' = 'done';
    try {
      await synchronizeList(this.host, this.clock, listId, this.#reports.get(listId));
    } catch (error) {
      if (isKept()) console.error('Synchronization failed: ', error);
      if (isKept() && !isRefusal(error)) this.#interrupted.add(listId);
      outcome = 'failed';
    }
    // If another list is current, or none, the data has been cleared meanwhile.
    if (this.status.current !== listId) return;
    const todo = without(this.status.todo, listId);
    if (this.#unasked.has(listId)) this.#set({ current: undefined, todo: [...todo, listId] });
    else this.#set({ current: undefined, todo, [outcome]: [...this.status[outcome], listId] });
  }

  #set(changes: Partial<SyncStatus>): void {
    this.status = { ...this.status, ...changes };
    this.announce();
  }

  #end(): void {
    this.#unasked.clear();
    this.#reports.clear();
    this.status = idle;
    this.announce();
  }
}
