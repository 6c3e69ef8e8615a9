import { existsSync } from 'node:fs';
import path from 'node:path';
import { chromium } from 'playwright-core';
import { onTestFinished } from 'vitest';
import { findBrowser } from '../../scripts/findBrowser.mjs';
import { startTestServer } from '../../server/testing/startTestServer';
import { openDevice, type DeviceOptions } from './openDevice';

export const builtPage = path.resolve(process.env.PAGE_DIR ?? path.join(import.meta.dirname, '../../dist/page'));

/** The real server with the built page, and a browser for any number of devices. All of it ends with the test. */
export async function startApp(settings: Parameters<typeof startTestServer>[0] = {}) {
  if (!existsSync(builtPage)) throw new Error(`There is no page in ${builtPage}: run "npm run build".`);
  const [server, browser] = await Promise.all([
    startTestServer({ pageDir: builtPage, ...settings }),
    chromium.launch(findBrowser()),
  ]);
  onTestFinished(async () => {
    await browser.close();
    await server.stop();
  });
  const port = Number(new URL(await server.listen()).port);

  /** Whoever is signed in from the start has been welcomed before. */
  async function open(options: DeviceOptions = {}) {
    const body = { welcomeDialogDismissed: true };
    if (options.as) await server.callerWith(options.as.token).outcome('PUT users/me/settings', { body });
    return openDevice(browser, port, options);
  }

  return { server, open };
}
