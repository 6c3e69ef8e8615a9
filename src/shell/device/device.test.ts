import { expect, test } from 'vitest';
import { detectDevice, detectSurroundings } from './device';

const mac = 'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) AppleWebKit/605.1.15 Version/17.4 Safari/605.1.15';

test.each([
  [mac, 0, { kind: 'desktop', isMac: true, isIos: false, name: 'safari', version: '17' }],
  [mac, 5, { kind: 'tablet', isMac: false, isIos: true }],
  [
    '(iPhone; CPU iPhone OS 17_4 like Mac OS X) CriOS/124.0 Mobile/15E148 Safari/604.1',
    5,
    { kind: 'phone', isMac: false, name: 'chrome', engine: 'webkit' },
  ],
  ['(iPad; CPU OS 12_5 like Mac OS X) Version/12.1 Mobile/15E148 Safari/604.1', 5, { kind: 'tablet' }],
  [
    '(Linux; Android 14) SamsungBrowser/25.0 Chrome/121.0 Mobile Safari/537.36',
    5,
    { kind: 'phone', name: 'samsungBrowser', version: '25' },
  ],
  ['(Android 14; Tablet; rv:125.0) Gecko/125.0 Firefox/125.0', 5, { kind: 'tablet', engine: 'gecko' }],
  [
    '(Windows NT 10.0; Win64; x64) Chrome/124.0 Safari/537.36 Edg/124.0',
    10,
    { kind: 'desktop', name: 'msedge', engine: 'blink' },
  ],
])('%s with %i touch points', (userAgent, maxTouchPoints, expected) => {
  expect(detectDevice({ userAgent, maxTouchPoints })).toMatchObject(expected);
});

test('a frame that may not look at the top window is a frame', () => {
  const page = {
    get top() {
      throw new Error('SecurityError');
    },
  };
  expect(detectSurroundings(page).voxnikIsInsideAnIframe).toBe(true);
});

test.each([
  [{ voxnikDesktopShell: {} }, false, false],
  [{ voxnikDesktopShell: { is: {} }, desktopShellWindowsStore: true }, true, true],
  [{ voxnikDesktopShell: { is: { windowsStore: false } }, desktopShellWindowsStore: true }, true, false],
  [{ voxnikIsInsideDesktopApp: true, desktopShellWindowsStore: 'yes' }, true, false],
])('the desktop shell %j', (page, voxnikIsInsideDesktopApp, voxnikInWindowsStore) => {
  expect(detectSurroundings(page)).toMatchObject({ voxnikIsInsideDesktopApp, voxnikInWindowsStore });
});
