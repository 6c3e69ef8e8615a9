import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import path from 'node:path';

const source = path.join(import.meta.dirname, '../src/start/updates/service-worker.js');

/**
 * Late code that most people never ask for: other languages, Teams, the back office, the documentation, the gallery.
 */
const rarelyUsed = /\/src\/(admin|msteams|api-documentation|debug|shared\/texts\/[a-z]{2})\/|\/dayjs\/(esm\/)?locale\//;

/** The scripts and sheets to which the only way leads through rarely used code. */
function filesOnUse(bundle) {
  const chunks = Object.values(bundle).filter(({ type }) => type === 'chunk');
  const common = new Set(chunks.filter(({ moduleIds }) => moduleIds.some(id => id.endsWith('/src/start/main.ts'))));
  for (const { imports, dynamicImports } of common) {
    const late = dynamicImports.filter(name => !rarelyUsed.test(bundle[name]?.facadeModuleId ?? ''));
    for (const name of [...imports, ...late]) if (bundle[name]) common.add(bundle[name]);
  }
  const filesOf = ({ fileName, viteMetadata }) => [fileName, ...(viteMetadata?.importedCss ?? [])];
  const commonFiles = new Set([...common].flatMap(filesOf));
  return chunks.flatMap(filesOf).filter(name => !commonFiles.has(name));
}

/**
 * Writes the service worker beside the built page, with the list of every file there. Any change of a file changes the
 * script, which is how a browser learns of a new version.
 * @param {string} dir
 * @param {string[]} onUse The files that are cached only once they are asked for.
 */
export function writeServiceWorker(dir, onUse = []) {
  const names = readdirSync(dir, { recursive: true })
    .filter(name => name !== 'service-worker.js' && statSync(path.join(dir, name)).isFile())
    .sort();
  const hash = createHash('sha256');
  for (const name of names) hash.update(name).update(readFileSync(path.join(dir, name)));
  const build = {
    version: hash.digest('hex').slice(0, 16),
    files: names.map(name => `/${name.replaceAll(path.sep, '/')}`),
    onUse: onUse.map(name => `/${name}`),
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
    writeBundle: ({ dir }, bundle) => writeServiceWorker(dir, filesOnUse(bundle)),
  };
}
