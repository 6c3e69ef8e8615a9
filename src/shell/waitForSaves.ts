import { delay } from 'es-toolkit';
import { VoxnikStore } from './services';

/**
 * Whether every waiting change has reached the server. It gives them `patience` milliseconds, and none while offline.
 */
export async function waitForSaves(patience = 10_000): Promise<boolean> {
  const voxnik = VoxnikStore();
  const end = Date.now() + patience;
  while (voxnik.isOnline() && Date.now() < end && !(await voxnik.isQueueEmpty())) await delay(50);
  return voxnik.isQueueEmpty();
}
