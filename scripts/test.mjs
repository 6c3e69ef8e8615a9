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
build('phone');
runTool(toolPath('vitest'), 'run', ...process.argv.slice(2));
