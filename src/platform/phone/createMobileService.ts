import { globals } from '@/shell/globals';
import { ObservableValue } from '@/shell/ObservableValue';
import { customUrlScheme } from '@/shared/customUrlScheme';
import { VoxnikMobileFileService } from '@/shell/services';
import { signInStartUrl, type SignInStart } from '../url/signInStartUrl';
import type { PhoneShell } from './PhoneShell';

/** The phone shell's general facilities. What the shell lacks is left undone, or fails with a short text. */
export function createMobileService(shell: Partial<PhoneShell>) {
  const scheme = customUrlScheme(new URL(globals.serverUrl).hostname);
  const keyboardIsOpen$ = new ObservableValue(false);
  const isMobileAppPaused$ = new ObservableValue(false);
  let hasBrowserTab = false;
  let takeLink: ((url: string) => boolean) | undefined;
  shell.on?.('pause', () => isMobileAppPaused$.setValue(true));
  shell.on?.('resume', () => isMobileAppPaused$.setValue(false));

  function openBrowserTab(url: string): void {
    if (hasBrowserTab) shell.browserTab!.open(url);
    else window.open(url, '_blank');
  }

  async function audio(): Promise<PhoneShell['audio']> {
    if (!shell.audio) throw new Error("Native Audio plugin isn't installed");
    return shell.audio;
  }

  return {
    isAndroid: () => shell.platform === 'Android',
    isIOS: () => shell.platform === 'iOS',
    openBrowserTab,
    closeBrowserTab: () => shell.browserTab?.close(),
    hideFormAccessoryBar: (isHidden: boolean) => shell.keyboard?.hideFormAccessoryBar?.(isHidden),
    async onDeviceReady() {
      shell.on?.('keyboardWillShow', () => keyboardIsOpen$.setValue(true));
      shell.on?.('keyboardDidHide', () => keyboardIsOpen$.setValue(false));
      hasBrowserTab = !!(await shell.browserTab?.isAvailable());
    },
    isKeyboardOpen: () => keyboardIsOpen$.getValue(),
    keyboardIsOpen$: keyboardIsOpen$.readOnly(),
    isMobileAppPaused$: isMobileAppPaused$.readOnly(),
    exitApp: () => shell.exitApp?.(),
    isShareAvailable: () => !!shell.share,
    async share(content: { url: string; subject: string }) {
      if (!shell.share) throw new Error("Share plugin isn't installed");
      return shell.share(content);
    },
    /** The shell registers the same scheme, so that an outside page can lead back into the app. */
    getCustomUrlScheme: () => scheme,
    /** The outside page covers the app, and ends by opening the app's own scheme. */
    authenticateThirdParty: (start: SignInStart) => openBrowserTab(signInStartUrl(start, `${scheme}:///login`)),
    /**
     * For an outside page that ends by opening an address below `returnUrl`, which it gives. Another link that comes
     * first ends the wait: the person has left that page.
     */
    openReturningPage: (url: string, returnUrl: string) =>
      new Promise<string>((resolve, reject) => {
        takeLink = link => {
          takeLink = undefined;
          const isAnswer = link.startsWith(returnUrl);
          if (isAnswer) resolve(link);
          else reject(new Error('The page has been left.'));
          return isAnswer;
        };
        openBrowserTab(url);
      }),
    /** Whether somebody has waited for this link. */
    takeLink: (url: string): boolean => !!takeLink?.(url),
    /** Removes what the former user has left outside the page: the icon's count, the widget's tasks, the kept files. */
    async forgetUser(): Promise<void> {
      await shell.ready;
      shell.push?.setBadge(0);
      shell.widget?.setData({ lists: [] }).catch(console.error);
      VoxnikMobileFileService().forgetFiles().catch(console.error);
    },
    canPlayAudio: () => !!shell.audio,
    preloadAudio: async (id: string, path: string) => (await audio()).preload(id, path),
    playAudio: async (id: string) => (await audio()).play(id),
    unloadAudio: async (id: string) => (await audio()).unload(id),
  };
}

export type MobileService = ReturnType<typeof createMobileService>;
