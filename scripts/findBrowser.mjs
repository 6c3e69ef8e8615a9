import { existsSync } from 'node:fs';
import path from 'node:path';

const commands = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'microsoft-edge'];
const usualPlaces = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
  'C:\\Program Files (x86)\\Microsoft\\Edge\\Application\\msedge.exe',
];

const disabledFeatures = [
  // The popups of the address bar are pages, and cost each new profile more than the app's own start.
  'WebUIOmniboxPopup',
  'WebUIOmniboxAimPopup',
  // This list replaces Playwright's own. These keep navigations predictable, and the browser off the internet.
  'AvoidUnnecessaryBeforeUnloadCheckSync',
  'DestroyProfileOnBrowserClose',
  'PaintHolding',
  'HttpsUpgrades',
  'HttpsFirstBalancedModeAutoEnable',
  'AimEnabled',
  'LensOverlay',
  'MediaRouter',
  'NetworkTimeServiceQuerying',
  'OptimizationHints',
  'PreconnectToSearch',
];

const args = [
  '--disable-background-networking',
  '--disable-component-update',
  '--disable-quic',
  `--disable-features=${disabledFeatures}`,
];

/** How the tests launch their Chromium: the one named in `CHROMIUM_PATH`, else the first one found. */
export function findBrowser() {
  const onPath = (process.env.PATH ?? '').split(path.delimiter).flatMap(dir => commands.map(c => path.join(dir, c)));
  const executablePath = (process.env.CHROMIUM_PATH ? [process.env.CHROMIUM_PATH] : [...onPath, ...usualPlaces]).find(
    file => existsSync(file),
  );
  if (!executablePath)
    throw new Error(
      'The tests need Chromium or Chrome. Install one (Debian: "sudo apt-get install chromium", ' +
        'macOS: "brew install --cask google-chrome") or name its program file in CHROMIUM_PATH.',
    );
  return { executablePath, args };
}
