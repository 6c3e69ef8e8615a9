/*
 * Starts the updater for the page inside the phone app and lets it look again on each resume.
 * Without an updater in the shell nothing happens.
 */
import { lowerCase, upperFirst } from 'es-toolkit';
import { createMobileUpdateService } from '@/platform/phone/createMobileUpdateService';
import { phoneShell } from '@/platform/phone/PhoneShell';
import { globals } from '@/shell/globals';
import { ToastService } from '@/shell/services';

/** Tells developers what became of an update. Other people don't see this. */
function reportUpdates() {
  // The event's name becomes the message: `updateLoadFailed` reads "Update load failed", and its
  // ending makes the toast an error.
  for (const event of ['updateIsReadyToInstall', 'updateLoadFailed', 'updateInstallFailed'] as const)
    phoneShell().on?.(event, () => {
      ToastService().create({
        title: 'Mobile Update',
        message: upperFirst(lowerCase(event)),
        ...(event.endsWith('Failed') && { type: 'error' }),
        uniqueKey: event,
        showOkayButton: true,
      });
    });
}

/** New versions of the page inside the phone app. */
export async function followUpdates(): Promise<void> {
  if (!phoneShell().updates) return;
  if (globals.environment !== 'production') reportUpdates();
  const updates = createMobileUpdateService(phoneShell());
  // Registered before the wait below, so it stays in place even if that fails. That failure goes
  // to the caller, while one on resume is only logged.
  phoneShell().on?.('resume', () => void updates.updateOnResume().catch(console.warn));
  await updates.onDeviceReady();
}
