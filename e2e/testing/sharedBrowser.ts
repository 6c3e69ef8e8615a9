import { chromium, type Browser } from 'playwright-core';
import { afterAll } from 'vitest';
import { findBrowser } from '../../scripts/findBrowser.mjs';

let launched: Promise<Browser> | undefined;

// Every test file loads this module anew, so the hook is that file's.
afterAll(async () => (await launched)?.close());

/** One browser for all stories of a file. They share nothing in it but the clipboard: each device is a profile. */
export function sharedBrowser(): Promise<Browser> {
  const { executablePath, args } = findBrowser();
  return (launched ??= chromium
    // Stories that need https use a certificate that no browser trusts. The setting of a single profile would not reach
    // its workers.
    .launch({ executablePath, args: [...args, '--ignore-certificate-errors'] })
    .then(browser => browser.on('disconnected', () => (launched = undefined))));
}
