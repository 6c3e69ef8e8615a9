import type { Clock } from '../HostEnvironment';
import type { Send } from './createRestClient';

/**
 * Ends requests that take too long or meet silence, and all of them when the data that they were sent for is cleared.
 */
export class OpenRequests {
  readonly #open = new Set<AbortController>();
  readonly #answering = new WeakSet<AbortController>();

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
        const onResponse = (response: Response) => {
          this.#answering.add(request);
          input.onResponse?.(response);
        };
        send(name, { ...input, signal, onResponse })
          .then(resolve, reject)
          .finally(release);
      });
  }

  /** An answer that is coming in goes on: its size may be why the connection looks lost. */
  abortUnanswered(reason: Error): void {
    for (const request of this.#open) if (!this.#answering.has(request)) request.abort(reason);
  }

  abortAll(reason: Error): void {
    for (const request of this.#open) request.abort(reason);
  }
}
