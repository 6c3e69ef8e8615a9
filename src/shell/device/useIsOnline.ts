import { useLayoutEffect, useState } from 'preact/hooks';
import { VoxnikStore } from '../services';

/** Whether the server can be reached; the component follows it. */
export function useIsOnline(): boolean {
  const [isOnline, setIsOnline] = useState(VoxnikStore().isOnline);
  useLayoutEffect(() => VoxnikStore().onConnectionChanged(({ onLine }) => setIsOnline(onLine)), []);
  return isOnline;
}
