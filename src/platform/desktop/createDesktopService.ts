import { openInNewTab } from '@/shell/dom/openInNewTab';
import { globals } from '@/shell/globals';
import { ObservableValue } from '@/shell/ObservableValue';
import { signInStartUrl, type SignInStart } from '../url/signInStartUrl';
import type { DesktopSurroundings, PopupOptions } from './DesktopShell';

const latestVersions = { base: '2.0.0', todos: '1.0.0' };
const showsPdfSince = { base: '1.1.1', todos: '0.0.0' };

function isAtLeast(version: string, minimum: string) {
  const own = version.split('.').map(part => parseInt(part) || 0);
  const differences = minimum.split('.').map((part, index) => (own[index] ?? 0) - Number(part));
  return (differences.find(Boolean) ?? 0) >= 0;
}

/** The bridge to the desktop shell. What the shell does not offer is left undone. */
export function createDesktopService(
  { voxnikDesktopShell: shell = {}, desktopShellAppVersion }: DesktopSurroundings,
  signedInText: () => string,
) {
  const getAppVersion = () => shell.version ?? desktopShellAppVersion ?? '0.0.0';
  const window = shell.getCurrentWindow?.();
  const isFullScreen$ = new ObservableValue(window?.isFullScreen ?? false);
  for (const event of ['enter-full-screen', 'leave-full-screen'] as const)
    window?.on(event, () => isFullScreen$.setValue(window.isFullScreen));

  return {
    getAppVersion,
    isLatestVersion: () => isAtLeast(getAppVersion(), latestVersions[globals.appType]),
    canPreviewPDFInIframe: () => isAtLeast(getAppVersion(), showsPdfSince[globals.appType]),
    openPopup: async (url: string, options: PopupOptions) =>
      shell.openPopup ? shell.openPopup(url, options) : void openInNewTab(url),
    isFullScreen$: isFullScreen$.readOnly(),
    oAuthSupported: () => typeof shell.startOAuthServer === 'function',
    /** In the system's browser. Ask `oAuthSupported` first. */
    async authenticateThirdParty(start: SignInStart) {
      const returnAddress = await shell.startOAuthServer!({ data: signedInText() });
      return shell.openUrl?.(signInStartUrl(start, returnAddress));
    },
    closeOtherWindows: () => shell.closeOtherWindows?.(),
    clearStorageData: async () => void (await shell.clearStorageData?.()),
  };
}

export type DesktopService = ReturnType<typeof createDesktopService>;
