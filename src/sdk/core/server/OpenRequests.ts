import type { Clock } from '../HostEnvironment';
import type { Send } from './createRestClient';

/** Ends requests that take too long, and all of them when the data that they were sent for is cleared. */
export class OpenRequests {
  readonly #open = new Set<AbortController>();

  constructor(private readonly clock: Clock) {}

  limit(send: Send, milliseconds: number): Send {
    return (name, input = {}) =>
      new Promise((resolve, reject) => {
        const request = new AbortController();
        const { signal } = request;
        const cancelTimer = this.clock.after(milliseconds, () =>
          request.abort(Object.assign(new Error('The server did not answer in time.'), { name: 'TimeoutError' })),
        );
        const release = () => {
          cancelTimer();
          this.#open.delete(request);
        };
        this.#open.add(request);
        signal.addEventListener('abort', () => {
          release();
          reject(signal.reason);
        });
        input.signal?.addEventListener('abort', () => request.abort(input.signal?.reason));
        send(name, { ...input, signal })
          .then(resolve, reject)
          .finally(release);
      });
  }

  abortAll(reason: Error): void {
    for (const request of this.#open) request.abort(reason);
  }
}
