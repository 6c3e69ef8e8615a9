import { existsSync } from 'node:fs';
import path from 'node:path';
import { onTestFinished } from 'vitest';
import { startTestServer } from '../../server/testing/startTestServer';
import { openDevice, type DeviceOptions } from './openDevice';
import { sharedBrowser } from './sharedBrowser';

export const builtPage = path.resolve(process.env.PAGE_DIR ?? path.join(import.meta.dirname, '../../dist/page'));

interface AppOptions extends NonNullable<Parameters<typeof startTestServer>[0]> {
  /**
   * Installing the app takes a third of a story's time. "block" spares it where nothing is reloaded, updated or
   * attached and no connection is lost.
   */
  serviceWorkers?: 'block';
}

/** The real server with the built page, and any number of devices. All of it ends with the test. */
export async function startApp({ pageDir = builtPage, serviceWorkers, ...settings }: AppOptions = {}) {
  if (!existsSync(pageDir)) throw new Error(`There is no page in ${pageDir}: "npm test" builds it.`);
  const [server, browser] = await Promise.all([startTestServer({ pageDir, ...settings }), sharedBrowser()]);
  onTestFinished(() => server.stop());
  const port = Number(new URL(await server.listen()).port);

  /** A device that starts signed in does not show the welcome dialog. */
  async function open(options: DeviceOptions = {}) {
    const body = { welcomeDialogDismissed: true };
    const appType = options.site === 'base' ? 'base' : 'todos';
    if (options.as) await server.callerWith(options.as.token, appType).outcome('PUT users/me/settings', { body });
    return openDevice(browser, port, { serviceWorkers, ...options });
  }

  return { server, open };
}
