import { expect, onTestFinished, test, vi } from 'vitest';
import { backgroundThemes } from '@/shared/constants/backgrounds';
import { adoptDevice } from '@/shell/device/device';
import { createMobileStatusBarService } from './createMobileStatusBarService';

const { LIGHT, LIGHT_TRANSPARENT, TRON } = backgroundThemes;
const phone = 'Mozilla/5.0 (Linux; Android 14; Pixel 7) Mobile';
const tablet = 'Mozilla/5.0 (Linux; Android 14; SM-X200)';

test.each([
  ['an old Android', { systemVersion: '5.1.1' }, phone, LIGHT, 'lightContent #0c0c0c', '#f7f7f7'],
  ['a light list', {}, phone, LIGHT, 'default #f7f7f7', '#f7f7f7'],
  ['a phone with a picture', {}, phone, LIGHT_TRANSPARENT, 'lightContent #0c0c0c', '#f7f7f7'],
  ['a tablet with a picture', {}, tablet, LIGHT_TRANSPARENT, 'default #f7f7f7', '#f7f7f7'],
  ['a dark iPhone', { platform: 'iOS' }, phone, LIGHT, 'lightContent #0c0c0c', '#f7f7f7'],
  ['a theme of its own', {}, phone, TRON, 'lightContent #1B4D66', '#1B4D66'],
  ['an unknown theme', {}, phone, 99, 'default #f7f7f7', '#f7f7f7'],
] as const)('the status bar over %s', (_, traits, userAgent, theme, bar, webView) => {
  vi.stubGlobal('matchMedia', () => ({ matches: true }));
  onTestFinished(() => void vi.unstubAllGlobals());
  adoptDevice({ userAgent, maxTouchPoints: 5 });
  const [setTextStyle, setColor, setWebViewColor] = [vi.fn(), vi.fn(), vi.fn()];
  const statusBar = { setTextStyle, setColor, show() {}, overlayWebView() {} };
  const shell = { platform: 'Android', systemVersion: '14', statusBar, setWebViewColor, ...traits } as const;
  createMobileStatusBarService(shell).showTheme(theme);
  expect(`${setTextStyle.mock.lastCall![0]} ${setColor.mock.lastCall![0]}`).toBe(bar);
  expect(setWebViewColor).toHaveBeenLastCalledWith(webView);
});
