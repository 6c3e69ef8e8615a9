import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { chromium, type Page } from 'playwright-core';
import { build, preview } from 'vite';
import { expect, onTestFinished } from 'vitest';
import { findBrowser } from '../scripts/findBrowser.mjs';

/** Without them, `performance.now()` counts in tenths of a millisecond. */
const isolation = { 'Cross-Origin-Opener-Policy': 'same-origin', 'Cross-Origin-Embedder-Policy': 'require-corp' };

/**
 * Builds `bench/<folder>/index.html` as the app is built for production and opens it in Chromium, with a profile on
 * disk. All of it ends with the test, which fails if the page has thrown.
 */
export async function openBenchPage(folder: string, viewport = { width: 1280, height: 800 }): Promise<Page> {
  const scratch = mkdtempSync(path.join(tmpdir(), 'voxnik-bench-'));
  onTestFinished(() => rmSync(scratch, { recursive: true, force: true }));
  const config = {
    configFile: path.join(import.meta.dirname, '../vite.config.ts'),
    root: path.join(import.meta.dirname, folder),
    logLevel: 'warn',
    build: { outDir: path.join(scratch, 'page'), emptyOutDir: true },
    preview: { host: '127.0.0.1', port: 0, headers: isolation },
  } as const;

  // The test runner's own value would make this a development build.
  const { NODE_ENV } = process.env;
  process.env.NODE_ENV = 'production';
  await build(config).finally(() => (process.env.NODE_ENV = NODE_ENV));

  const server = await preview(config);
  onTestFinished(() => server.close());
  const browser = await chromium.launchPersistentContext(path.join(scratch, 'profile'), { ...findBrowser(), viewport });
  onTestFinished(() => browser.close());

  const page = await browser.newPage();
  const errors: Error[] = [];
  page.on('pageerror', error => errors.push(error));
  onTestFinished(() => expect(errors).toEqual([]));
  await page.goto(server.resolvedUrls!.local[0]!);
  return page;
}
