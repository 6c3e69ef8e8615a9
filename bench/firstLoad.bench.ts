import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { gzipSync } from 'node:zlib';
import { expect, test } from 'vitest';
import { builtPage, startApp } from '../e2e/testing/startApp';

const compressedKB = (file: string) => gzipSync(readFileSync(path.join(builtPage, file))).length / 1024;
const sum = (files: string[]) => files.reduce((total, file) => total + compressedKB(file), 0);

function print(heading: string, files: string[]) {
  const largestFirst = files.toSorted((a, b) => compressedKB(b) - compressedKB(a));
  const lines = largestFirst.slice(0, 12).map(file => `${compressedKB(file).toFixed(1).padStart(8)}  ${file}`);
  console.log([`${heading}: ${sum(files).toFixed(1)} KB in ${files.length} files`, ...lines].join('\n'));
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
  const all = readdirSync(path.join(builtPage, 'assets')).map(name => `/assets/${name}`);
  print('Sign-in page, scripts', ofKind(guest, '.js'));
  print('Sign-in page, style sheets', ofKind(guest, '.css'));
  print("A user's first screen, scripts", ofKind(user, '.js'));
  print("The general app's first screen, scripts", ofKind(general, '.js'));
  print('The whole build', all);

  expect(ofKind(guest, '.js')).not.toEqual([]);
  expect.soft(sum(ofKind(guest, '.js')), 'sign-in page').toBeLessThanOrEqual(100);
  expect.soft(sum(ofKind(user, '.js')), "a user's first screen").toBeLessThanOrEqual(220);
  expect.soft(sum(ofKind(general, '.js')), "the general app's first screen").toBeLessThanOrEqual(220);
  const flavoursIn = (files: string[]) => ofKind(files, '.js').flatMap(file => /\/(todos|base)-/.exec(file)?.[1] ?? []);
  expect([user, general].map(flavoursIn)).toEqual([['todos'], ['base']]);
});
