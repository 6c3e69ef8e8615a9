import type { Clock } from '../core/Clock';

/** Stands still until a test moves it. Gathered pushes wait for it too: `advance(100)` sends them. */
export class TestClock implements Clock {
  readonly #timers = new Set<{ due: number; work: () => void }>();

  /** Set `time` directly to make the clock jump, also backwards, without firing anything. */
  constructor(public time = Date.parse('2026-03-02T09:00:00.000Z')) {}

  now(): number {
    return this.time;
  }

  after(delay: number, work: () => void): () => void {
    const timer = { due: this.time + Math.max(delay, 0), work };
    this.#timers.add(timer);
    return () => void this.#timers.delete(timer);
  }

  /** Fires what falls due on the way, each at its own time. */
  advance(milliseconds: number): void {
    const end = this.time + milliseconds;
    for (;;) {
      const [next] = [...this.#timers].sort((a, b) => a.due - b.due);
      if (!next || next.due > end) break;
      this.#timers.delete(next);
      this.time = Math.max(this.time, next.due);
      next.work();
    }
    this.time = end;
  }
}
