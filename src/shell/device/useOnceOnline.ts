import { useEffect } from 'preact/hooks';
import { onceOnline } from './onceOnline';

/** For what has failed: `retry` is called when a lost connection has returned. */
export function useOnceOnline(hasFailed: boolean, retry: () => void): void {
  useEffect(() => (hasFailed ? onceOnline(retry) : undefined), [hasFailed]);
}
