import { setTimeout as sleep } from 'node:timers/promises';
import { devices, type Browser, type BrowserContext, type BrowserContextOptions, type Page } from 'playwright-core';
import { expect, onTestFinished } from 'vitest';
import type { Voxnik } from '@/sdk/core/facade/createVoxnik';
import { openGate } from './openGate';
import { screenOf } from './screenOf';

declare global {
  /** The page's facade, for functions that run inside `page.evaluate`. */
  var voxnik: Voxnik;
}

export function refuseExtendedLifetime() {
  globalThis.SharedWorker &&= class extends SharedWorker {
    constructor(url: string | URL) {
      super(url);
    }
  };
}

const touch = { isMobile: true, hasTouch: true, deviceScaleFactor: 2 };

const kinds = {
  phone: { ...touch, userAgent: devices['Pixel 7'].userAgent, viewport: { width: 390, height: 844 } },
  tablet: { ...touch, userAgent: devices['Galaxy Tab S4'].userAgent, viewport: { width: 820, height: 1180 } },
  desktop: { viewport: { width: 1280, height: 800 } },
};

export interface DeviceOptions extends BrowserContextOptions {
  kind?: keyof typeof kinds;
  /** Who is signed in from the start. The device takes over this very session. */
  as?: { token: string };
  /** The general app, or the host of published lists. Otherwise it is the to-do app. */
  site?: 'base' | 'public';
  /** An origin at which it reaches the server directly, in place of its own port. So it cannot go offline. */
  origin?: string;
  /** The first address. */
  path?: string;
  /** Otherwise it ends with the last window, as in most browsers, so that a reload shows what was stored. */
  keepsWorker?: boolean;
  /** Runs before the first window opens. A stand-in for a native shell enters the pages here. */
  prepare?: (context: BrowserContext) => Promise<unknown>;
}

async function printScreen(page: Page) {
  const screen = await page.locator('body').ariaSnapshot({ timeout: 3000 }).catch(String);
  console.log(`The story failed with this on ${page.url()}:\n${screen}`);
}

/** A browser profile of its own with one window. It ends with the test, which fails if one of its pages has thrown. */
export async function openDevice(browser: Browser, serverPort: number, options: DeviceOptions = {}) {
  const { kind = 'desktop', as: person, site, origin, path = '/', keepsWorker, prepare, ...contextOptions } = options;
  const gate = await openGate(serverPort);
  const url = origin ?? (site ? gate.url.replace('127.0.0.1', `${site}.localhost`) : gate.url);
  const localStorage = person ? [{ name: 'jwt', value: person.token }] : [];
  const context = await browser.newContext({
    baseURL: url,
    locale: 'en-US',
    timezoneId: 'Europe/Berlin',
    storageState: { cookies: [], origins: [{ origin: url, localStorage }] },
    ...kinds[kind],
    ...contextOptions,
  });
  if (!keepsWorker) await context.addInitScript(refuseExtendedLifetime);
  await prepare?.(context);

  const errors: string[] = [];
  context.on('weberror', thrown => errors.push(thrown.error().stack || String(thrown.error())));
  context.on('console', message => message.text().startsWith('Missing text:') && errors.push(message.text()));
  onTestFinished(async ({ task }) => {
    if (task.result?.state === 'fail') for (const window of context.pages()) await printScreen(window);
    // Very rarely Chromium never answers this. The browser itself ends with the file.
    await Promise.race([context.close(), sleep(20_000, null, { ref: false })]);
    gate.close();
    expect(errors, 'errors in the page').toEqual([]);
  });

  /** Another window of the same profile, once its first route has ended. */
  async function openWindow(address = '/'): Promise<Page> {
    const page = await context.newPage();
    await page.goto(address);
    await hasStarted(page);
    return page;
  }

  const page = await openWindow(path);

  async function setOnline(isOnline: boolean) {
    gate.setOpen(isOnline);
    await context.setOffline(!isOnline);
    for (const window of context.pages()) {
      await expect.poll(() => window.evaluate(() => voxnik.checkConnection()).catch(() => 'loading')).toBe(isOnline);
    }
  }

  const isInstalled = () => page.waitForFunction(() => navigator.serviceWorker.controller);

  return {
    ...screenOf(page),
    context,
    url,
    openWindow,
    /**
     * Both return when the data layer has noticed. The app is installed first, or its late code would be out of reach:
     * `serviceWorkers: 'block'` shows that.
     */
    async goOffline() {
      if (!page.isClosed() && contextOptions.serviceWorkers !== 'block') await isInstalled();
      await setOnline(false);
    },
    goOnline: () => setOnline(true),
    holdAnswers: gate.holdAnswers,
    /** From then on the app starts without a server. */
    isInstalled,
    /** The app is installed, and has a copy of these lists. */
    async isReadyForOffline(...lists: { id: number }[]) {
      await isInstalled();
      for (const { id } of lists)
        await expect.poll(() => page.evaluate(listId => voxnik.isListAvailableOffline({ listId }), id)).toBe(true);
    },
    async reload() {
      await page.reload();
      await hasStarted(page);
    },
  };
}

export const hasStarted = (page: Page) => page.locator('#voxnik-loading-screen').waitFor({ state: 'detached' });

export type Device = Awaited<ReturnType<typeof openDevice>>;
