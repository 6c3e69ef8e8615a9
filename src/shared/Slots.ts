/** Lets a number of tasks run at once. The others wait by priority, and among equals by arrival. */
export class Slots {
  #free: number;
  readonly #waiting: { priority: number; start(): void }[] = [];

  constructor(count: number) {
    this.#free = count;
  }

  async run<T>(task: () => Promise<T>, priority = 0): Promise<T> {
    if (this.#free > 0) this.#free--;
    else await new Promise<void>(start => this.#wait({ priority, start }));
    try {
      return await task();
    } finally {
      const next = this.#waiting.shift();
      if (next) next.start();
      else this.#free++;
    }
  }

  #wait(task: { priority: number; start(): void }) {
    const ahead = this.#waiting.findLastIndex(other => other.priority >= task.priority);
    this.#waiting.splice(ahead + 1, 0, task);
  }
}
