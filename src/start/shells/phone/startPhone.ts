import { phoneShell } from '@/platform/phone/PhoneShell';
import { backgroundThemes } from '@/shared/constants/backgrounds';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikMobileService, VoxnikMobileStatusBarService } from '@/shell/services';
import { afterStart } from '@/shell/timing/afterStart';
import { runBlocks } from '../../runBlocks';
import { followAppLinks } from './followAppLinks';
import { followKeyboardAndBackButton } from './followKeyboardAndBackButton';
import { phoneIsReady } from './phoneIsReady';

/** Opens in the system's browser what the app would otherwise open in a window of its own. */
function openWindowsOutside() {
  const { openInSystemBrowser } = phoneShell();
  if (!openInSystemBrowser) return;
  const outside = { closed: true, opener: null, focus() {}, close() {} } as unknown as Window;
  window.open = url => {
    phoneShell().openInSystemBrowser!(String(url));
    return outside;
  };
}

/** A sign-in page has no background yet: it is as bright as the system. */
function startStatusBar(scope: Scope) {
  const statusBar = VoxnikMobileStatusBarService();
  statusBar.onDeviceReady(scope);
  const isDark = document.body.classList.contains('voxnik-dark-theme');
  statusBar.showTheme(isDark ? backgroundThemes.DARK : backgroundThemes.LIGHT);
}

/** A session may also have ended while the app was closed. */
async function forgetFormerUser() {
  if (!(await AuthenticationService().requestCurrentUser())) await VoxnikMobileService().forgetUser();
}

/** What the phone app needs on every screen, the sign-in page too. */
export async function startPhone(scope: Scope): Promise<void> {
  runBlocks([followKeyboardAndBackButton, followAppLinks], scope);
  await phoneIsReady();
  runBlocks([startStatusBar, VoxnikMobileService().onDeviceReady, openWindowsOutside, forgetFormerUser], scope);
  afterStart(scope, () => phoneShell().hideSplashScreen?.());
}
