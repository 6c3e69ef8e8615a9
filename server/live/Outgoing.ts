import { type Context, perServer } from '../core/Context';
import { type Delivery, hub } from './Hub';

const gatheringTime = 100;

/** Pushes that can be sent as one. */
export interface Gathering {
  deliveries(): Delivery[];
}

/**
 * Keeps a busy room from flooding its listeners: after a quiet time a push leaves at once, those that follow within
 * 100 ms leave together. No other message overtakes what is waiting.
 */
class Outgoing {
  readonly #waiting = new Map<string, Gathering>();
  #endPause: (() => void) | null = null;

  constructor(private readonly server: Context) {}

  send(delivery: Delivery): void {
    this.flush();
    hub(this.server).deliver(delivery);
  }

  /** `add` gets what already waits under this key, if anything. */
  gather<Waiting extends Gathering>(key: string, add: (waiting: Waiting | undefined) => Waiting): void {
    this.#waiting.set(key, add(this.#waiting.get(key) as Waiting | undefined));
    if (!this.#endPause) this.#flushAndPause();
  }

  flush(): void {
    const waiting = [...this.#waiting.values()];
    this.#waiting.clear();
    for (const delivery of waiting.flatMap(gathering => gathering.deliveries())) hub(this.server).deliver(delivery);
  }

  stop(): void {
    this.flush();
    this.#endPause?.();
  }

  #flushAndPause() {
    const isBusy = this.#waiting.size > 0;
    this.#endPause = isBusy ? this.server.clock.after(gatheringTime, () => this.#flushAndPause()) : null;
    try {
      this.flush();
    } catch (error) {
      console.error(error);
    }
  }
}

export const outgoing = perServer(server => new Outgoing(server));
