import { spawnSync } from 'node:child_process';
import { findBrowser } from './findBrowser.mjs';
import { build, install, runTool, toolPath } from './project.mjs';

try {
  findBrowser();
} catch (error) {
  console.error(error.message);
  process.exit(1);
}

install();
runTool(toolPath('typescript', 'tsc'));
runTool(toolPath('oxlint'));
runTool(toolPath('oxfmt'), '--check');
build();

/** Now and then the runner in the browser never reports its last file. Only that is tried again, never a failure. */
function runBrowserTests() {
  const command = [toolPath('vitest'), 'run', '--project', 'browser'];
  const { status, error } = spawnSync(process.execPath, command, { stdio: 'inherit', timeout: 120_000 });
  if (error?.code === 'ETIMEDOUT') {
    console.warn('The browser tests did not end within two minutes. They run once more.');
    runTool(...command);
  } else if (status !== 0) process.exit(status ?? 1);
}

const chosen = process.argv.slice(2);
if (chosen.length > 0) runTool(toolPath('vitest'), 'run', ...chosen);
else {
  runTool(toolPath('vitest'), 'run', '--project', 'node');
  runBrowserTests();
  runTool(toolPath('vitest'), 'run', '--project', 'e2e');
}
