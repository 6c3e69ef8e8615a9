/** What a browser tells about itself. */
export interface BrowserTraits {
  userAgent: string;
  maxTouchPoints: number;
}

/** The order matters: most browsers also carry the names of those below them. */
const browserPatterns = [
  ['msedge', /Edg(?:A|iOS)?\/(\d+)/],
  ['opera', /OPR\/(\d+)/],
  ['samsungBrowser', /SamsungBrowser\/(\d+)/],
  ['vivaldi', /Vivaldi\/(\d+)/],
  ['firefox', /(?:Firefox|FxiOS)\/(\d+)/],
  ['chrome', /(?:Chrome|CriOS)\/(\d+)/],
  ['safari', /Version\/(\d+).*Safari/],
] as const;

export function detectDevice({ userAgent, maxTouchPoints }: BrowserTraits) {
  // An iPad calls itself a Mac; only its touch screen gives it away.
  const isIpad = /iPad/.test(userAgent) || (/Macintosh/.test(userAgent) && maxTouchPoints > 1);
  const isIos = isIpad || /iPhone|iPod/.test(userAgent);
  const isAndroid = /Android/.test(userAgent);
  const isTablet = isIpad || (isAndroid && !/Mobi/.test(userAgent));
  const [name, pattern] = browserPatterns.find(([, pattern]) => pattern.test(userAgent)) ?? [];
  return {
    kind: isTablet ? 'tablet' : isIos || /Mobi/.test(userAgent) ? 'phone' : 'desktop',
    isMac: !isIos && /Macintosh/.test(userAgent),
    isIos,
    isAndroid,
    name,
    engine: isIos || name === 'safari' ? 'webkit' : name === 'firefox' ? 'gecko' : name && 'blink',
    version: pattern?.exec(userAgent)?.[1],
  } as const;
}

export type DeviceKind = ReturnType<typeof detectDevice>['kind'];

export let browser: ReturnType<typeof detectDevice>;
/** A phone or a tablet. */
export let voxnikIsOnMobile: boolean;
export let voxnikIsOnMobilePhone: boolean;
export let voxnikIsOnTablet: boolean;

/** Decides the values above. The page does so once, when it loads; a test does it again to pose as another device. */
export function adoptDevice(traits: BrowserTraits): void {
  browser = detectDevice(traits);
  voxnikIsOnMobile = browser.kind !== 'desktop';
  voxnikIsOnMobilePhone = browser.kind === 'phone';
  voxnikIsOnTablet = browser.kind === 'tablet';
}

adoptDevice(typeof document === 'undefined' ? { userAgent: '', maxTouchPoints: 0 } : navigator);

interface Surroundings {
  self?: unknown;
  top?: unknown;
  voxnikDesktopShell?: { is?: { windowsStore?: unknown } };
  voxnikIsInsideDesktopApp?: unknown;
  desktopShellWindowsStore?: unknown;
}

export function detectSurroundings(page: Surroundings) {
  let voxnikIsInsideAnIframe = true;
  try {
    voxnikIsInsideAnIframe = page.top !== undefined && page.self !== page.top;
  } catch {
    // The browser refuses the look at the top window only inside a frame of another origin, so the value stays true.
  }
  return {
    voxnikIsInsideAnIframe,
    voxnikIsInsideDesktopApp:
      Object.keys(page.voxnikDesktopShell ?? {}).length > 0 || page.voxnikIsInsideDesktopApp === true,
    voxnikInWindowsStore: (page.voxnikDesktopShell?.is?.windowsStore ?? page.desktopShellWindowsStore) === true,
  };
}

export const { voxnikIsInsideAnIframe, voxnikIsInsideDesktopApp, voxnikInWindowsStore } =
  detectSurroundings(globalThis);
