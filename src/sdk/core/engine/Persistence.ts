import { isQuotaExceededError } from '@/shared/isQuotaExceededError';
import type { HostEnvironment } from '../HostEnvironment';
import type { State } from '../resources/State';
import { START_SHELF, type Chunk, type Contents, type Head, type OfflineStore } from '../store/OfflineStore';
import { isSound, StoredRecords } from '../store/StoredRecords';
import { actionsOf, listIdsOf, type ActionQueue } from './ActionQueue';
import { withMoments, type Moment } from './hasGoneBack';
import type { SaveNumber } from './savingOnce';

const LAYOUT = 17;
const READ_RETRY_DELAYS = [50, 250, 1000];
const WRITE_RETRY_DELAY = 5000;

interface Clearing {
  stayLoggedIn: boolean;
  keepsQueue?: boolean;
  /** The server has gone back to a backup. */
  isRestored?: boolean;
}

interface Listener {
  /** Other actions wait now; the state is about to show that. */
  onQueueAdopted(): void;
  /** Another host has found that the server goes on from a backup, and has let go of what both held. */
  onRestored(): void;
  /** Writing has begun to fail. */
  onTrouble(): void;
  /** A write has changed the answer of `holdsChangesInMemoryOnly`. */
  onMemoryOnlyChanged(): void;
}

/**
 * Keeps the offline store level with state and queue. Whatever changed since the last commit goes into the next
 * one, so the store always holds the host as it stood between two steps: an answer with its shortened queue, a
 * watermark with its records. A commit only counts on top of the revision that this host knows; if another host was
 * faster, its changes are taken in first.
 */
export class Persistence {
  #store: OfflineStore | null;
  #head: Head;
  readonly #records: StoredRecords;
  #loadedShelves = new Set([START_SHELF]);
  /** The store has yet to be emptied; what it holds no longer counts. */
  #clearing: { keepsQueue: boolean } | undefined;
  /** Reads and commits run one after the other. */
  #chain: Promise<unknown> = Promise.resolve();
  #nextCommit: Promise<boolean> | undefined;
  #nextCatchUp: Promise<void> | undefined;
  #isInTrouble = false;
  #isQueueRefused = false;
  #wasMemoryOnly = false;
  #cancelRetry: (() => void) | undefined;
  isSupported = false;

  constructor(
    private readonly environment: HostEnvironment,
    private readonly state: State,
    private readonly queue: ActionQueue,
    private readonly listener: Listener,
  ) {
    this.#store = environment.store;
    this.#head = { layout: LAYOUT, revision: 0, clearedAt: 0, name: environment.newUuid(), lastSaveNumber: 0 };
    this.#records = new StoredRecords(state);
    state.latestTime = () => this.moments.at(-1)?.time;
    state.onWritten(() => void this.stored());
    environment.neighbours?.onNotice(() => void this.catchUp());
  }

  /** Reads all that the start needs. A store that cannot be read is never written: it may hold unsent work. */
  start(): Promise<void> {
    return this.#inTurn(async () => {
      const contents = await this.#readPatiently(START_SHELF).catch((error: unknown) => {
        console.error('Loading intial state failed.', error);
      });
      if (!contents) {
        this.#store = null;
        return console.info('Offline use is not available in this browser.');
      }
      this.isSupported = true;
      const isUsable = (contents.head?.layout ?? LAYOUT) === LAYOUT && contents.chunks.every(isSound);
      this.#head = contents.head ?? this.#head;
      this.#takeIn(contents, contents.chunks, 'nothing');
      if (!isUsable) this.#startAnew();
    });
  }

  isLoaded(listId: number): boolean {
    return this.#loadedShelves.has(listId);
  }

  /** The lists of the waiting actions come along, since an action may carry an entry from one into another. */
  load(listIds: number[]): Promise<void> {
    return this.#inTurn(() => this.#load([...listIds, ...this.queue.all().flatMap(listIdsOf)]));
  }

  /** Ends when all changes so far are written. False if the queue could not be; it is then kept in memory. */
  stored(): Promise<boolean> {
    return (this.#nextCommit ??= this.#inTurn(async () => {
      this.#nextCommit = undefined;
      const isStored = await this.#write();
      this.#isQueueRefused = !isStored;
      if (this.#wasMemoryOnly !== this.holdsChangesInMemoryOnly()) {
        this.#wasMemoryOnly = !this.#wasMemoryOnly;
        this.listener.onMemoryOnlyChanged();
      }
      return isStored;
    }));
  }

  /** Whether actions wait that the store could not take: they would end with this host. */
  holdsChangesInMemoryOnly(): boolean {
    return this.#isQueueRefused && this.queue.hasUnstoredActions();
  }

  /** Takes in what other hosts have written. */
  catchUp(): Promise<void> {
    return (this.#nextCatchUp ??= this.#inTurn(() => {
      this.#nextCatchUp = undefined;
      return this.#catchUp().catch(console.error);
    }));
  }

  /** Whether the browser has thrown the store away, and this host has not written it anew. */
  isErased(): Promise<boolean> {
    return this.#inTurn(async () => {
      const contents = await this.#store?.read({ afterRevision: this.#head.revision });
      return !!contents && (contents.head?.revision ?? 0) < this.#head.revision;
    });
  }

  /** How far the data has followed the server's. What is set is stored with the next commit, never after its records. */
  get moments(): Moment[] {
    return this.#head.moments ?? [];
  }

  set moments(moments: Moment[]) {
    this.#head = { ...this.#head, moments };
  }

  /** It counts once the next commit has stored it. */
  nextSaveNumber(): SaveNumber {
    return { name: this.#head.name, number: ++this.#head.lastSaveNumber };
  }

  /** Empties the state at once and the store with the next commit. */
  clear({ stayLoggedIn, keepsQueue = stayLoggedIn, isRestored = false }: Clearing): void {
    const { accessToken, currentUser, elementcategories } = this.state.server;
    const [token, user, fieldTypes] = [accessToken.get(), currentUser.get(), elementcategories.all()];
    this.#clearing = { keepsQueue: keepsQueue && (this.#clearing?.keepsQueue ?? true) };
    const name = this.environment.newUuid();
    this.#head = { ...this.#head, layout: LAYOUT, name, lastSaveNumber: 0, moments: [], isRestored };
    this.#forgetStore();
    if (!keepsQueue) this.queue.clear();
    this.state.reset(draft => {
      if (fieldTypes.length) draft.elementcategories.replace(fieldTypes);
      if (!stayLoggedIn) return;
      draft.accessToken.set(token);
      draft.currentUser.set(user);
    });
    void this.stored();
  }

  async close(): Promise<void> {
    await this.stored();
    this.#store?.close();
    this.#store = null;
  }

  #inTurn<Result>(work: () => Promise<Result>): Promise<Result> {
    const result = this.#chain.then(work);
    this.#chain = result.catch(() => {});
    return result;
  }

  #forgetStore(): void {
    this.#records.reset();
    this.#loadedShelves = new Set([START_SHELF]);
  }

  /** All but the sign-in and the unsent work can be fetched again. */
  #startAnew(): void {
    console.warn('State was invalid.');
    this.clear({ stayLoggedIn: true });
  }

  async #readPatiently(shelf: number): Promise<Contents | undefined> {
    for (const delay of READ_RETRY_DELAYS) {
      try {
        return await this.#store?.read({ shelf });
      } catch {
        await new Promise<void>(resolve => this.environment.clock.after(delay, resolve));
      }
    }
    return this.#store?.read({ shelf });
  }

  async #load(shelves: number[]): Promise<void> {
    const loaded = this.#loadedShelves;
    const missing = [...new Set(shelves)].filter(shelf => !loaded.has(shelf));
    if (!missing.length) return;
    if (!this.#store && this.isSupported) throw new Error('The offline store is closed.');
    const read = this.#clearing ? [] : await Promise.all(missing.map(shelf => this.#readPatiently(shelf)));
    if (loaded !== this.#loadedShelves) return this.#load(shelves);
    if (read.some(contents => contents && this.#wasEmptied(contents.head))) {
      await this.#catchUp();
      return this.#load(shelves);
    }
    const chunks = read.flatMap(contents => contents?.chunks ?? []);
    if (!chunks.every(isSound)) {
      this.#startAnew();
      return this.#load(shelves);
    }
    for (const shelf of missing) loaded.add(shelf);
    this.state.write((_, step) => this.#records.absorb(step, chunks), { cause: 'store', publish: 'eager' });
  }

  #wasEmptied(stored: Head | null): boolean {
    return (stored?.revision ?? 0) < this.#head.revision || (stored?.clearedAt ?? 0) > this.#head.revision;
  }

  async #catchUp(): Promise<void> {
    const loaded = this.#loadedShelves;
    const contents = await this.#store?.read({ afterRevision: this.#head.revision });
    const stored = contents?.head ?? null;
    const revision = stored?.revision ?? 0;
    if (!contents || revision === this.#head.revision) return;

    if (this.#clearing || revision < this.#head.revision) {
      if (!this.#clearing) {
        // The browser has thrown the store away.
        this.queue.forgetPositions();
        this.#startAnew();
      }
      this.#head = { ...this.#head, revision };
      if (this.#clearing?.keepsQueue) this.#takeIn(contents, [], 'all');
    } else if (this.#wasEmptied(stored)) {
      this.#followClearing(stored!, contents);
    } else {
      const waiting = actionsOf(contents.queue).flatMap(listIdsOf);
      if (waiting.some(listId => !loaded.has(listId))) {
        // Loading may bring in something newer than what was just read, so that is read again afterwards.
        await this.#load(waiting);
        return this.#catchUp();
      }
      const ownNumber = stored!.name === this.#head.name ? this.#head.lastSaveNumber : 0;
      const moments = withMoments(stored!.moments ?? [], this.moments);
      this.#head = { ...stored!, lastSaveNumber: Math.max(stored!.lastSaveNumber, ownNumber), moments };
      const chunks = contents.chunks.filter(chunk => loaded.has(chunk.key[0]));
      this.#takeIn(contents, chunks, 'all');
    }
  }

  /** Another host has emptied the store. Actions that never got there go on only under the same user. */
  #followClearing(stored: Head, { queue, chunks }: Contents): void {
    const [user] = chunks.find(chunk => chunk.key[1] === 'currentUser')?.records ?? [];
    if ((user as { id: number } | undefined)?.id !== this.state.server.currentUser.get()?.id) this.queue.clear();
    this.#head = stored;
    this.#forgetStore();
    this.queue.adopt(queue);
    const atStart = chunks.filter(chunk => chunk.key[0] === START_SHELF);
    this.state.reset((_, step) => this.#records.absorb(step, atStart));
    if (stored.isRestored) this.listener.onRestored();
  }

  #takeIn({ queue }: Contents, chunks: Chunk[], publish: 'all' | 'nothing'): void {
    const queueChanged = this.queue.adopt(queue);
    if (queueChanged) this.listener.onQueueAdopted();
    this.state.write((_, step) => this.#records.absorb(step, chunks), { cause: 'store', publish, queueChanged });
  }

  async #write(): Promise<boolean> {
    if (!this.#store) return false;
    try {
      // A lost connection to the store is mended by the next try.
      await this.#commit(true).catch((error: unknown) =>
        isQuotaExceededError(error) ? Promise.reject(error) : this.#commit(true),
      );
      this.#isInTrouble = false;
      return true;
    } catch (error) {
      if (!this.#isInTrouble) {
        console.error('Could not update offline storage', error);
        this.listener.onTrouble();
      }
      this.#isInTrouble = true;
      this.#cancelRetry?.();
      this.#cancelRetry = this.environment.clock.after(WRITE_RETRY_DELAY, () => void this.stored());
      // In a full store there may still be room for the small queue. The records are left out together with their
      // watermarks, so the next start would fetch them again.
      return this.#commit(false).then(
        () => true,
        () => false,
      );
    }
  }

  async #commit(withRecords: boolean): Promise<void> {
    for (;;) {
      const unread = withRecords ? this.#records.unstoredShelves().filter(shelf => !this.isLoaded(shelf)) : [];
      if (unread.length) await this.#load(unread);
      else if (await this.#tryCommit(withRecords)) return;
      else await this.#catchUp();
    }
  }

  async #tryCommit(withRecords: boolean): Promise<boolean> {
    const clearing = this.#clearing;
    const revision = this.#head.revision + 1;
    const head = { ...this.#head, revision, ...(clearing && { clearedAt: revision }) };
    if (clearing) this.queue.markAllUnstored();
    const { queued, unqueued, settle } = this.queue.takeUnstored();
    const records = withRecords ? this.#records.takeUnstored(revision) : undefined;
    const chunks = records?.chunks ?? [];
    if (!clearing && !chunks.length && !queued.length && !unqueued.length) return true;

    let isStored = false;
    try {
      isStored = await this.#store!.commit({ head, clear: Boolean(clearing), chunks, queued, unqueued });
    } finally {
      settle(isStored);
      records?.settle(isStored);
    }
    if (!isStored) return false;
    this.#head = { ...this.#head, revision, clearedAt: head.clearedAt };
    if (this.#clearing === clearing) this.#clearing = undefined;
    this.environment.neighbours?.notify();
    return true;
  }
}
