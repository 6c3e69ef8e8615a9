import { useLayoutEffect } from 'preact/hooks';
import { onceOnline } from './onceOnline';

/** For what has failed: `retry` is called when a lost connection has returned. */
export function useOnceOnline(hasFailed: boolean, retry: () => void): void {
  // Before the failure shows, or a connection that returns at that moment would be missed.
  useLayoutEffect(() => (hasFailed ? onceOnline(retry) : undefined), [hasFailed]);
}
