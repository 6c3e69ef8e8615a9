import {
  browser,
  voxnikInWindowsStore,
  voxnikIsInsideAnIframe,
  voxnikIsInsideDesktopApp,
  voxnikIsOnMobile,
  voxnikIsOnMobilePhone,
  voxnikIsOnTablet,
} from './device';
import { globals } from '../globals';

/** The classes of the body by which style sheets know the device. */
export function deviceClasses(): string[] {
  return [
    voxnikIsOnMobile ? 'voxnik-mobile' : 'voxnik-desktop',
    voxnikIsOnMobilePhone && 'voxnik-mobile-phone',
    voxnikIsOnTablet && 'voxnik-tablet',
    globals.isMobileApp && 'voxnik-mobile-app',
    voxnikIsInsideDesktopApp && 'voxnik-desktop-shell',
    voxnikInWindowsStore && 'voxnik-windows-store',
    voxnikIsInsideAnIframe && 'voxnik-inside-iframe',
    browser.isMac && 'voxnik-mac-os',
    browser.isIos && 'voxnik-ios',
    browser.isIos && 'voxnik-browser-ios',
    browser.isAndroid && 'voxnik-browser-android',
    browser.name && `voxnik-browser-${browser.name}`,
    browser.engine && `voxnik-browser-engine-${browser.engine}`,
    browser.version && `voxnik-browser-version-${browser.version}`,
  ].filter(name => typeof name === 'string');
}
