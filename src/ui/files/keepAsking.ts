import { onceOnline } from '@/shell/device/onceOnline';

interface Asker<Result> {
  /** Says that nobody wants the result any more. */
  signal: AbortSignal;
  onLoad(result: Result): void;
  onError?(error: unknown): void;
}

/** Loads something now, and after a failure again each time that the connection returns. */
export function keepAsking<Result>(load: () => Promise<Result>, asker: Asker<Result>): void {
  const { signal, onLoad, onError } = asker;
  load().then(
    result => signal.aborted || onLoad(result),
    error => {
      if (signal.aborted) return;
      onError?.(error);
      const callOff = onceOnline(() => keepAsking(load, asker));
      signal.addEventListener('abort', callOff);
    },
  );
}
