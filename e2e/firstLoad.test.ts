import { readFileSync } from 'node:fs';
import path from 'node:path';
import { gzipSync } from 'node:zlib';
import { sumBy } from 'es-toolkit';
import { expect, test } from 'vitest';
import { builtPage, startApp } from './testing/startApp';

const compressedKB = (file: string) => gzipSync(readFileSync(path.join(builtPage, file))).length / 1024;

function expectAtMost(limit: number, screen: string, files: string[]) {
  const largestFirst = files.toSorted((a, b) => compressedKB(b) - compressedKB(a));
  const lines = largestFirst.slice(0, 12).map(file => `${compressedKB(file).toFixed(1).padStart(8)}  ${file}`);
  expect.soft(sumBy(files, compressedKB), [`${screen}:`, ...lines].join('\n')).toBeLessThanOrEqual(limit);
}

test("the sign-in page takes at most 100 KB of compressed JavaScript, a user's first screen 220", async () => {
  const { server, open } = await startApp();

  /** What the page itself has fetched when its first screen stands. The worker's script is not among it. */
  async function filesOf(options: Parameters<typeof open>[0]) {
    const { page } = await open({ ...options, serviceWorkers: 'block' });
    const addresses = await page.evaluate(async () => {
      const fetched = () => performance.getEntriesByType('resource');
      for (let count = 0; count < fetched().length; await new Promise(resolve => setTimeout(resolve, 1000)))
        count = fetched().length;
      const [end] = performance.getEntriesByName('first-screen');
      return fetched().flatMap(({ name, startTime }) => (startTime < end!.startTime ? name : []));
    });
    const files = [...new Set(addresses.map(address => new URL(address).pathname))];
    return files.filter(file => /^\/assets\/(?!worker-)/.test(file));
  }
  const ofKind = (files: string[], ending: string) => files.filter(file => file.endsWith(ending));

  const guest = await filesOf({ path: '/login' });
  const user = await filesOf({ as: await server.register('Ann') });
  const general = await filesOf({ site: 'base', as: await server.register('Bo', { appType: 'base' }) });
  expect(ofKind(guest, '.js')).not.toEqual([]);
  expectAtMost(100, 'The sign-in page', ofKind(guest, '.js'));
  expectAtMost(220, "A user's first screen", ofKind(user, '.js'));
  expectAtMost(220, "The general app's first screen", ofKind(general, '.js'));
  const flavoursIn = (files: string[]) => ofKind(files, '.js').flatMap(file => /\/(todos|base)-/.exec(file)?.[1] ?? []);
  expect([user, general].map(flavoursIn)).toEqual([['todos'], ['base']]);
});
