import type { Clock } from '../core/HostEnvironment';

/** Lets every promise settle that waits for nothing outside. */
export const settle = () => new Promise<void>(resolve => setImmediate(resolve));

/** A clock that only a test moves. */
export class ManualClock implements Clock {
  #timers: { due: number; work(): void }[] = [];

  constructor(private time = Date.UTC(2026, 0, 15, 12)) {}

  now(): number {
    return this.time;
  }

  after(delay: number, work: () => void): () => void {
    const timer = { due: this.time + delay, work };
    this.#timers.push(timer);
    return () => void (this.#timers = this.#timers.filter(other => other !== timer));
  }

  /** Runs the timers that fall due, each with all that it sets going. */
  async advance(milliseconds: number): Promise<void> {
    const end = this.time + milliseconds;
    for (;;) {
      await settle();
      const [next] = this.#timers.sort((a, b) => a.due - b.due);
      if (!next || next.due > end) break;
      this.#timers.shift();
      this.time = next.due;
      next.work();
    }
    this.time = end;
  }
}
