import { newUuid } from '@/shared/uuid';
import { systemClock } from '../core/browserEnvironment';
import type { HostEnvironment, Neighbours, SocketTransport } from '../core/HostEnvironment';
import { openSocket } from '../core/server/openSocket';
import { MemoryStore } from '../core/store/MemoryStore';
import type { Commit, OfflineStore } from '../core/store/OfflineStore';

const never = () => new Promise<never>(() => {});

export interface Process {
  environment: HostEnvironment;
  /** As if its thread had ended: no timer, answer or write of it takes effect any more, and its locks are free. */
  kill(): void;
}

/** One browser profile: an offline store and a network, for hosts that run one after the other or side by side. */
export class Device {
  store: OfflineStore = new MemoryStore();
  /** Run before each operation of the store; a test delays or fails it here. */
  beforeRead: (which: Parameters<OfflineStore['read']>[0]) => unknown = () => {};
  beforeCommit: (commit: Commit) => unknown = () => {};
  #isOnline = true;
  readonly #locks = new Map<string, Promise<unknown>>();
  readonly #listeners = new Map<Neighbours, () => void>();
  readonly #cutSockets = new Set<() => void>();

  constructor(
    private readonly serverUrl: string,
    private readonly surroundings: Partial<HostEnvironment> = {},
  ) {}

  /** Offline, requests fail and sockets close. A host notices the return at its next probe. */
  setOnline(isOnline: boolean): void {
    this.#isOnline = isOnline;
    if (!isOnline) this.cutSockets();
  }

  cutSockets(): void {
    for (const cut of this.#cutSockets) cut();
  }

  startProcess(): Process {
    const { clock = systemClock, fetch = globalThis.fetch } = this.surroundings;
    let isAlive = true;
    const onDeath = new Set<() => void>();
    const whileAlive = async <Result>(work: () => Result): Promise<Awaited<Result>> => {
      if (!isAlive) return never();
      try {
        return await work();
      } finally {
        if (!isAlive) await never();
      }
    };
    const overNetwork = async (url: string, init: RequestInit) => {
      const response = this.#isOnline && (await fetch(url, init));
      if (!response || !this.#isOnline) throw new TypeError('Failed to fetch');
      return response;
    };

    const neighbours: Neighbours = {
      exclusively: (name, work) => {
        let release!: () => void;
        const released = new Promise<void>(resolve => (release = resolve));
        const turn = this.#locks.get(name) ?? Promise.resolve();
        this.#locks.set(name, Promise.all([turn, released]));
        if (isAlive) onDeath.add(release);
        else release();
        return turn
          .then(() => whileAlive(work))
          .finally(() => {
            onDeath.delete(release);
            release();
          });
      },
      notify: () => this.#listeners.forEach((listener, other) => other !== neighbours && listener()),
      onNotice: listener => void this.#listeners.set(neighbours, listener),
    };
    onDeath.add(() => this.#listeners.delete(neighbours));

    const environment: HostEnvironment = {
      build: {
        version: 'Test',
        serverUrl: this.serverUrl,
        environment: 'production',
        isMobileApp: false,
        appType: 'todos',
      },
      newUuid,
      isProbablyOnline: () => this.#isOnline,
      neighbours,
      store: {
        read: which => whileAlive(() => this.beforeRead(which)).then(() => whileAlive(() => this.store.read(which))),
        commit: commit =>
          whileAlive(() => this.beforeCommit(commit)).then(() => whileAlive(() => this.store.commit(commit))),
        close() {},
      },
      ...this.surroundings,
      clock: {
        now: () => clock.now(),
        after(delay, work) {
          if (!isAlive) return () => {};
          const cancelTimer = clock.after(delay, () => {
            onDeath.delete(cancel);
            work();
          });
          const cancel = () => {
            onDeath.delete(cancel);
            cancelTimer();
          };
          onDeath.add(cancel);
          return cancel;
        },
      },
      fetch: (url, init) => whileAlive(() => overNetwork(url, init)),
      openSocket: (url, listener) => {
        const open = this.surroundings.openSocket ?? openSocket;
        const socket: SocketTransport | undefined = isAlive && this.#isOnline ? open(url, listener) : undefined;
        const close = () => {
          this.#cutSockets.delete(cut);
          onDeath.delete(close);
          socket?.close();
        };
        const cut = () => {
          if (!this.#cutSockets.has(cut)) return;
          close();
          listener.onClose();
        };
        if (isAlive) this.#cutSockets.add(cut);
        onDeath.add(close);
        if (!socket) queueMicrotask(cut);
        return {
          get id() {
            return socket?.id;
          },
          send: (message, onConfirmed) => socket?.send(message, onConfirmed),
          close,
        };
      },
    };

    return {
      environment,
      kill() {
        isAlive = false;
        for (const end of onDeath) end();
      },
    };
  }
}
