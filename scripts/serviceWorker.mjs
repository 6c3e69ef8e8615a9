import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import path from 'node:path';

const source = path.join(import.meta.dirname, '../src/start/updates/service-worker.js');

/**
 * Writes the service worker beside the built page, with the list of every file there. Any change of a file changes the
 * script, which is how a browser learns of a new version.
 * @param {string} dir
 */
export function writeServiceWorker(dir) {
  const names = readdirSync(dir, { recursive: true })
    .filter(name => name !== 'service-worker.js' && statSync(path.join(dir, name)).isFile())
    .sort();
  const hash = createHash('sha256');
  for (const name of names) hash.update(name).update(readFileSync(path.join(dir, name)));
  const build = {
    version: hash.digest('hex').slice(0, 16),
    files: names.map(name => `/${name.replaceAll(path.sep, '/')}`),
  };
  writeFileSync(
    path.join(dir, 'service-worker.js'),
    `const build = ${JSON.stringify(build)};\n${readFileSync(source, 'utf8')}`,
  );
}

/** @returns {import('vite').Plugin} */
export function serviceWorker() {
  return {
    name: 'service-worker',
    apply: (_, { command, mode }) => command === 'build' && mode !== 'phone',
    writeBundle: ({ dir }) => writeServiceWorker(dir),
  };
}
