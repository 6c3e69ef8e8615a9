import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';
import { findBrowser } from './scripts/findBrowser.mjs';
import { pagePackages } from './scripts/pagePackages.mjs';
import { styleSheets } from './scripts/styleSheets.mjs';

const inBrowser = ['src/**/*.test.tsx', 'src/**/*.browser.test.ts'];

export default defineConfig({
  plugins: [styleSheets()],
  resolve: { tsconfigPaths: true },
  test: {
    // These limits only end what hangs, and hold on a busy machine too. Speed is measured in `bench`.
    testTimeout: 60_000,
    hookTimeout: 60_000,
    expect: { poll: { timeout: 15_000 } },
    projects: [
      {
        extends: true,
        test: {
          name: 'node',
          include: ['{src,server}/**/*.test.ts'],
          exclude: inBrowser,
          env: { TZ: 'Europe/Berlin' },
          server: { deps: { inline: ['rrule'] } },
        },
      },
      {
        extends: true,
        optimizeDeps: { include: pagePackages },
        test: {
          name: 'browser',
          include: inBrowser,
          sequence: { groupOrder: 1 },
          maxWorkers: 3,
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            viewport: { width: 1280, height: 800 },
            provider: playwright({ launchOptions: findBrowser(), contextOptions: { timezoneId: 'Europe/Berlin' } }),
            instances: [{ browser: 'chromium' }],
          },
        },
      },
      {
        extends: true,
        test: {
          name: 'e2e',
          include: ['e2e/**/*.test.ts'],
          sequence: { groupOrder: 2 },
          maxWorkers: 3,
          testTimeout: 300_000,
          expect: { poll: { timeout: 30_000 } },
          server: { deps: { inline: ['rrule'] } },
        },
      },
    ],
  },
});
