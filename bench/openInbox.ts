import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { range } from 'es-toolkit';
import { chromium } from 'playwright-core';
import { expect, onTestFinished } from 'vitest';
import { addTasks } from '../e2e/testing/addTasks';
import { refuseExtendedLifetime } from '../e2e/testing/openDevice';
import { openGate } from '../e2e/testing/openGate';
import { builtPage } from '../e2e/testing/startApp';
import { findBrowser } from '../scripts/findBrowser.mjs';
import { startTestServer } from '../server/testing/startTestServer';

export const FIRST_CARD = '[virtual-scroller-index="0"] .voxnik-badge';

/** The built app with a profile on disk, showing an Inbox of that many tasks kept offline. All ends with the test. */
export async function openInbox(count: number, { pageDir = builtPage, keepsWorker = true } = {}) {
  const server = await startTestServer({ pageDir });
  const gate = await openGate(Number(new URL(await server.listen()).port));
  const profile = mkdtempSync(path.join(tmpdir(), 'voxnik-bench-'));
  const browser = await chromium.launchPersistentContext(profile, {
    ...findBrowser(),
    viewport: { width: 1280, height: 800 },
    // Playwright emulates these unless they are null. It would set them again at every navigation, and the page that is
    // being left would be styled and painted once more.
    colorScheme: null,
    contrast: null,
    forcedColors: null,
    reducedMotion: null,
  });
  onTestFinished(async () => {
    await browser.close();
    gate.close();
    await server.stop();
    rmSync(profile, { recursive: true, force: true });
  });
  const { token, inbox, call } = await server.register('Ann');
  await call('PUT users/me/settings', { body: { welcomeDialogDismissed: true } });
  addTasks(
    server,
    inbox.id,
    range(count).map(n => `Task ${n}`),
  );

  const page = await browser.newPage();
  if (!keepsWorker) await page.addInitScript(refuseExtendedLifetime);
  await page.addInitScript(token => localStorage.setItem('jwt', token), token);
  await page.goto(`${gate.url}/c/${inbox.shortId}`);
  await page.locator(FIRST_CARD).waitFor({ timeout: 120_000 });
  const isOffline = () => page.evaluate(listId => voxnik.isListAvailableOffline({ listId }), inbox.id);
  await expect.poll(isOffline, { timeout: 120_000 }).toBe(true);
  await page.waitForTimeout(3000);
  return { page, server, gate, inbox };
}
