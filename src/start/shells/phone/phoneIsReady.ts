import { once } from 'es-toolkit';
import { phoneShell } from '@/platform/phone/PhoneShell';
import { followUpdates } from './followUpdates';

/**
 * Settles when the shell's components may be used. A new version that waits takes the page's place before that, and
 * finds the link or the share that has started the app still kept for it.
 */
export const phoneIsReady = once(async () => {
  await phoneShell().ready;
  await followUpdates().catch(console.error);
});
