import { Slots } from '@/shared/Slots';

export interface SrcRequest {
  src: string;
  /** Keeps the result for later askers, after its last user has gone. */
  cacheResult?: boolean;
  /** Higher waits less. */
  priority?: number;
  /** Says that the asker has no more use for the result. Without it, the address is never released. */
  signal?: AbortSignal;
}

interface Load {
  url: Promise<string>;
  users: number;
  isKept: boolean;
  isDone: boolean;
  end(): void;
}

const LOADS_AT_ONCE = 10;
const MOST_UNUSED_RESULTS = 100;

/** Loads a few sources at a time. Askers of one source share its load, which ends when the last of them has gone. */
export class SrcPool {
  readonly #slots = new Slots(LOADS_AT_ONCE);
  readonly #loads = new Map<string, Load>();
  /** Longest unused first. */
  readonly #unused = new Set<string>();
  readonly #fetchUrl: (src: string, signal: AbortSignal) => Promise<string>;

  constructor(fetchUrl: (src: string, signal: AbortSignal) => Promise<string>) {
    this.#fetchUrl = fetchUrl;
  }

  async load({ src, cacheResult = false, priority = 0, signal }: SrcRequest): Promise<string> {
    if (!src) throw new Error('A load needs a source.');
    signal?.throwIfAborted();
    const load = this.#loads.get(src) ?? this.#start(src, priority);
    load.users++;
    load.isKept ||= cacheResult;
    this.#unused.delete(src);

    return new Promise((resolve, reject) => {
      load.url.then(resolve, reject);
      signal?.addEventListener('abort', () => {
        reject(signal.reason);
        this.#leave(src, load);
      });
    });
  }

  /** Forgets all results. Those on show last until their users go. */
  clear(): void {
    for (const src of this.#unused) this.#evict(src);
    this.#loads.clear();
  }

  #start(src: string, priority: number): Load {
    const ending = new AbortController();
    const url = this.#slots.run(async () => {
      ending.signal.throwIfAborted();
      return this.#fetchUrl(src, ending.signal);
    }, priority);
    const end = () => {
      ending.abort();
      url.then(
        result => result !== src && URL.revokeObjectURL(result),
        () => {},
      );
    };
    const load = { url, users: 0, isKept: false, isDone: false, end };
    url.then(
      () => (load.isDone = true),
      () => this.#forget(src, load),
    );
    this.#loads.set(src, load);
    return load;
  }

  #leave(src: string, load: Load) {
    if (--load.users > 0) return;
    if (load.isKept && load.isDone && this.#loads.get(src) === load) {
      this.#unused.add(src);
      if (this.#unused.size > MOST_UNUSED_RESULTS) this.#evict(this.#unused.values().next().value!);
    } else {
      this.#forget(src, load);
      load.end();
    }
  }

  #evict(src: string) {
    this.#loads.get(src)?.end();
    this.#loads.delete(src);
    this.#unused.delete(src);
  }

  #forget(src: string, load: Load) {
    if (this.#loads.get(src) === load) this.#loads.delete(src);
  }
}
