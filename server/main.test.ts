import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { build } from 'vite';
import { expect, onTestFinished, test } from 'vitest';
import { createCaller } from './testing/createCaller';
import { testPassword } from './testing/startTestServer';

const root = path.join(import.meta.dirname, '..');

test(
  'killed 20 times amid its writes, the server keeps each answered one, once and whole',
  { timeout: 180_000 },
  async () => {
    const dataDir = mkdtempSync(path.join(tmpdir(), 'voxnik-'));
    // Inside the project, where the built server finds its packages.
    const outDir = mkdtempSync(path.join(root, 'node_modules', '.server-'));
    let child: ChildProcess | undefined;
    onTestFinished(async () => {
      if (child?.kill('SIGKILL')) await once(child, 'exit');
      for (const folder of [dataDir, outDir]) rmSync(folder, { recursive: true, force: true });
    });
    await build({ root, configFile: path.join(root, 'vite.server.config.ts'), logLevel: 'error', build: { outDir } });

    let address = '';
    async function start() {
      const env = { DATA_DIR: dataDir, PORT: '0' };
      child = spawn(process.execPath, [path.join(outDir, 'main.js')], { env, stdio: ['ignore', 'pipe', 'inherit'] });
      const [message] = await once(child.stdout!, 'data');
      address = /http:\S+/.exec(String(message))![0];
      return child;
    }
    const callerWith = (headers?: Record<string, string>) =>
      createCaller((url, init) => fetch(address + url, init), headers);

    let running = await start();
    await callerWith().call('POST auth/register', {
      body: { fullname: 'Ann', email: 'ann@example.com', password: testPassword },
    });
    const { token } = await callerWith().call('POST auth/login', {
      body: { emailOrUsername: 'ann@example.com', password: testPassword },
    });
    const ann = callerWith({ authorization: `Bearer ${token}` });
    const { id: workspaceAllId } = await ann.call('POST workspaces', { body: { name: 'Work' } });

    // A list is a dozen rows. Like a device, the test sends a save without an answer again under the same number.
    let saved = 0;
    async function saveNext() {
      const input = {
        params: { workspaceAllId },
        body: { name: `${saved}` },
        headers: { 'voxnik-save': `test ${saved}` },
      };
      await ann.call('POST workspaces/:workspaceAllId/lists', input);
      saved++;
    }
    for (let round = 0; round < 20; round++) {
      await saveNext();
      const killed = pause(1 + ((round * 7) % 31)).then(() => (running.kill('SIGKILL'), once(running, 'exit')));
      await expect(async () => {
        for (;;) await saveNext();
      }).rejects.toThrow(TypeError);
      await killed;
      running = await start();
    }
    await saveNext();

    const lists = await ann.call('GET workspaces/:workspaceAllId/lists', { params: { workspaceAllId } });
    expect(lists.map(list => Number(list.name))).toEqual([...Array(saved).keys()]);
    // The task settings are written last, when all fields exist.
    expect(lists.filter(list => !list.settings.tasks)).toEqual([]);
    const owned = (await ann.call('GET users/me/sync-accesses')).filter(access => access.roleId === 'listOwner');
    expect(owned).toHaveLength(saved + 1);
  },
);
