import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, lstatSync, mkdirSync, readFileSync, readdirSync, statSync, writeFileSync } from 'node:fs';
import path from 'node:path';

export const root = path.join(import.meta.dirname, '..');

/** Runs a command in the project and ends this process when it fails. */
export function run(command, args) {
  const { status, error } = spawnSync(command, args, {
    cwd: root,
    stdio: 'inherit',
    shell: process.platform === 'win32' && command === 'npm',
  });
  if (error) console.error(error.message);
  if (status !== 0) process.exit(status ?? 1);
}

/** The script behind an installed package's command. */
export function toolPath(packageName, command = packageName) {
  const folder = path.join(root, 'node_modules', packageName);
  const { bin } = JSON.parse(readFileSync(path.join(folder, 'package.json'), 'utf8'));
  return path.join(folder, typeof bin === 'string' ? bin : bin[command]);
}

export const runTool = (script, ...args) => run(process.execPath, [script, ...args]);

/** Does `work` unless it was already done for this fingerprint. */
function unlessDone(stampFile, fingerprint, work) {
  const stamp = path.join(root, stampFile);
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === fingerprint) return;
  work();
  mkdirSync(path.dirname(stamp), { recursive: true });
  writeFileSync(stamp, fingerprint);
}

const hashOf = text => createHash('sha256').update(text).digest('hex');

export function install() {
  // npm would empty the folder behind a link, which is somebody else's.
  if (lstatSync(path.join(root, 'node_modules'), { throwIfNoEntry: false })?.isSymbolicLink()) {
    console.error('node_modules is a link. Remove it and start again, so that this checkout gets a folder of its own.');
    process.exit(1);
  }
  const lock = readFileSync(path.join(root, 'package-lock.json'));
  unlessDone('node_modules/.installed', hashOf(lock), () =>
    run('npm', ['ci', '--include=dev', '--no-audit', '--no-fund']),
  );
}

function filesOf(name) {
  const file = path.join(root, name);
  if (!existsSync(file)) return [];
  return statSync(file).isDirectory() ? readdirSync(file).flatMap(inner => filesOf(path.join(name, inner))) : [file];
}

const buildTools = {
  app: [[], ['--config', 'vite.server.config.ts']],
  phone: [['--mode', 'phone']],
};

/** Builds page and server, or the phone app's page, into `dist`, unless no source has changed since. */
export function build(what = 'app') {
  const sources = [
    'src',
    'server',
    'public',
    'index.html',
    'package-lock.json',
    'scripts',
    'vite.config.ts',
    'vite.server.config.ts',
  ].flatMap(filesOf);
  const fingerprint = hashOf(sources.map(file => `${file} ${statSync(file).mtimeMs}`).join('\n'));
  unlessDone(`dist/.built-${what}`, fingerprint, () => {
    console.log(what === 'app' ? 'Building…' : 'Building the phone app…');
    for (const options of buildTools[what]) runTool(toolPath('vite'), 'build', '--logLevel', 'warn', ...options);
  });
}
