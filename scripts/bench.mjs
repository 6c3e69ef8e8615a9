import { build, install, runTool, toolPath } from './project.mjs';

install();
build();
runTool(toolPath('vitest'), 'run', '--config', 'vitest.bench.config.ts', ...process.argv.slice(2));
