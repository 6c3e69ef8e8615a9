import { spawn } from 'node:child_process';
import { install, root, runTool, toolPath } from './project.mjs';

install();

const pagePort = process.env.PORT ?? '5173';
const serverPort = String(Number(pagePort) + 1);
const serverBuild = ['build', '--logLevel', 'warn', '--config', 'vite.server.config.ts', '--outDir', 'dist/dev'];

function keepRunning(args, env) {
  const child = spawn(process.execPath, args, { cwd: root, stdio: 'inherit', env: { ...process.env, ...env } });
  child.on('exit', code => process.exit(code ?? 0));
  process.on('exit', () => child.kill());
}

for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => process.exit(0));

runTool(toolPath('vite'), ...serverBuild);
keepRunning([toolPath('vite'), ...serverBuild, '--watch', '--no-emptyOutDir']);
keepRunning(['--watch', '--enable-source-maps', 'dist/dev/main.js', ...process.argv.slice(2)], {
  PORT: serverPort,
  PUBLIC_URL: `http://localhost:${pagePort}`,
});
keepRunning([toolPath('vite'), '--port', pagePort, '--strictPort'], { SERVER_PORT: serverPort });
