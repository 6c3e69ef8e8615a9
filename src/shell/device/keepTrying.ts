import { VoxnikStore } from '../services';
import { onceOnline } from './onceOnline';

const nextReturn = () => new Promise<void>(onceOnline);

/** Ends at once while the server answers, else when the connection returns. */
export async function untilOnline(): Promise<void> {
  if (!(await VoxnikStore().checkConnection())) await nextReturn();
}

/**
 * Ends with the first attempt. If that fails, the next ones follow behind: one as soon as the server answers, then one
 * each time that a lost connection returns, until one succeeds.
 */
export async function keepTrying(attempt: () => Promise<unknown>, wait = untilOnline): Promise<void> {
  try {
    await attempt();
  } catch (error) {
    console.warn(error);
    void wait().then(() => keepTrying(attempt, nextReturn));
  }
}
