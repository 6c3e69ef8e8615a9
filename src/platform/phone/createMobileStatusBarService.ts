import { backgroundThemes } from '@/shared/constants/backgrounds';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { listen } from '@/shell/dom/listen';
import type { Scope } from '@/shell/Scope';
import type { PhoneShell } from './PhoneShell';

const { LIGHT, LIGHT_TRANSPARENT, DARK, DARK_TRANSPARENT, TRON, MATRIX, IRON_MAN } = backgroundThemes;

const light = { hasDarkText: true, color: '#f7f7f7' };
const dark = { hasDarkText: false, color: '#0c0c0c' };
const looks: Record<number, typeof light> = {
  [LIGHT]: light,
  [LIGHT_TRANSPARENT]: light,
  [DARK]: dark,
  [DARK_TRANSPARENT]: dark,
  [TRON]: { hasDarkText: false, color: '#1B4D66' },
  [MATRIX]: { hasDarkText: false, color: '#11201A' },
  [IRON_MAN]: { hasDarkText: false, color: '#130402' },
};
const lookOf = (theme: number) => looks[theme] ?? light;

/** What lies around the page follows its theme: the system's status bar, the web view's own colour, the keyboard. */
export function createMobileStatusBarService(shell: Partial<PhoneShell>) {
  const { statusBar, platform } = shell;
  /** The page lies under the bar, which then has no colour of its own. */
  const isOverlaid = !!statusBar?.getHeight;

  /**
   * Android before version 6 cannot show dark text in the bar. On a phone with a transparent theme, the bar lies on the
   * background picture.
   */
  function barLookOf(theme: number) {
    if (platform === 'Android' && !(parseFloat(shell.systemVersion ?? '') >= 6)) return dark;
    if (theme === LIGHT_TRANSPARENT && voxnikIsOnMobilePhone) return dark;
    const look = lookOf(theme);
    // When the page does not lie under the bar, iOS gives the bar the system's own brightness.
    const isSystemDark = platform === 'iOS' && !isOverlaid && matchMedia('(prefers-color-scheme: dark)').matches;
    return isSystemDark && look.hasDarkText ? dark : look;
  }

  return {
    onDeviceReady(scope: Scope): void {
      if (!statusBar) return;
      async function measure() {
        const height = (await statusBar!.getHeight?.()) ?? 0;
        document.documentElement.style.setProperty('--mobile-status-bar-height', `${height}px`);
      }
      measure().catch(console.error);
      scope.add(listen(window, 'resize', () => void measure().catch(console.error)));
      if (isOverlaid) statusBar.overlayWebView(true);
      else statusBar.show();
    },

    showTheme(theme: number): void {
      if (!statusBar) return;
      const barLook = barLookOf(theme);
      statusBar.setTextStyle(barLook.hasDarkText ? 'default' : 'lightContent');
      if (!isOverlaid) statusBar.setColor(barLook.color);
      const { color, hasDarkText } = lookOf(theme);
      shell.setWebViewColor?.(color);
      if (platform === 'iOS') shell.keyboard?.setAppearance?.(hasDarkText ? 'light' : 'dark');
    },
  };
}

export type MobileStatusBarService = ReturnType<typeof createMobileStatusBarService>;
