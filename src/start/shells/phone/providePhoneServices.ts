/*
 * Provides the six phone services, all built on the same shell object. Other phone code calls them
 * without asking whether they are provided, so this has to come before it.
 */
import { createMobileFileService } from '@/platform/phone/createMobileFileService';
import { createMobileIntentService } from '@/platform/phone/createMobileIntentService';
import { createMobilePushNotificationService } from '@/platform/phone/createMobilePushNotificationService';
import { createMobileRatingService } from '@/platform/phone/createMobileRatingService';
import { createMobileService } from '@/platform/phone/createMobileService';
import { createMobileStatusBarService } from '@/platform/phone/createMobileStatusBarService';
import { phoneShell } from '@/platform/phone/PhoneShell';
import * as services from '@/shell/services';

/** Runs before anything else. The services also cover what the shell lacks, so their callers need not check it. */
export function providePhoneServices(): void {
  const shell = phoneShell();
  // Needed earliest: `followKeyboardAndBackButton` reads `keyboardIsOpen$` from it before the
  // shell is ready.
  services.VoxnikMobileService.provide(() => createMobileService(shell));
  services.VoxnikMobileFileService.provide(() => createMobileFileService(shell));
  // `provideShortcuts` asks this service itself whether intents are supported, so it has to exist
  // on a shell without them too.
  services.VoxnikMobileIntentService.provide(() => createMobileIntentService(shell));
  services.VoxnikMobilePushNotificationService.provide(() => createMobilePushNotificationService(shell));
  services.VoxnikMobileStatusBarService.provide(() => createMobileStatusBarService(shell));
  services.VoxnikMobileRatingService.provide(() => createMobileRatingService(shell));
}
