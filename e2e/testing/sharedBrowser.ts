import { chromium, type Browser } from 'playwright-core';
import { afterAll } from 'vitest';
import { findBrowser } from '../../scripts/findBrowser.mjs';

let launched: Promise<Browser> | undefined;

// Every test file loads this module anew, so the hook is that file's.
afterAll(async () => (await launched)?.close());

/** One browser for all stories of a file. They share nothing in it but the clipboard: each device is a profile. */
export function sharedBrowser(): Promise<Browser> {
  return (launched ??= chromium
    .launch(findBrowser())
    .then(browser => browser.on('disconnected', () => (launched = undefined))));
}
