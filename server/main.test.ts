import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { range, sumBy } from 'es-toolkit';
import { isMatch } from 'es-toolkit/compat';
import { build } from 'vite';
import { expect, onTestFinished, test } from 'vitest';
import { type SavedEntry, valueKey, valueOf } from '@/shared/records/entry';
import { saveHeader } from '@/shared/requests/savedAnswer';
import { openList } from './entries/testing/openList';
import { createCaller } from './testing/createCaller';
import { type TestPerson, testPassword } from './testing/startTestServer';

const root = path.join(import.meta.dirname, '..');
const tick = 'PUT lists/:listAllId/entries/:entryAllId';
const addSubtask = 'POST lists/:listAllId/entries/:entryAllId/elements/:elementAllId/subentries';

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
    const list = (await ann.call('GET users/me/workspacesWithLists'))[0]!.lists[0]!;
    const home = await openList(ann as TestPerson, list);
    const outline = await home.addField('Subentries', 'Steps');
    const children = valueKey(outline, 'references');

    /** Like a device, it sends a save without an answer again under the same number. */
    async function deviceOf(name: string) {
      const parent = await home.add(name);
      const device = { parent, saved: 0, saveNext };
      // A new subtask, then its parent is opened and ticked: that writes several entries and their history.
      async function saveNext() {
        const headers = { [saveHeader]: `${name} ${device.saved}` };
        const params = { ...home.at(parent), ...home.atField(outline) };
        const body = [{ [home.titleKey]: `${device.saved}` }, home.open, home.done][device.saved % 3]!;
        await ann.call(device.saved % 3 ? tick : addSubtask, { params, headers, body });
        device.saved++;
      }
      return device;
    }
    const devices = await Promise.all(['a', 'b', 'c'].map(deviceOf));

    async function expectWhole() {
      const entries = await home.entries({ limit: 100_000, orderBy: [] });
      const isDone = (entry: SavedEntry) => isMatch(entry, home.done);
      for (const { parent, saved } of devices) {
        const subtasks = entries.filter(entry => valueOf(entry, outline, 'parents')?.includes(parent.uuid));
        const numbers = range(0, saved, 3);
        expect(entries.find(entry => entry.id === parent.id)![children]).toEqual(subtasks.map(each => each.uuid));
        expect(subtasks.map(each => [Number(each.displayString), isDone(each)])).toEqual(
          numbers.map(number => [number, number < saved - (saved % 3)]),
        );
      }
      expect(entries).toHaveLength(sumBy(devices, ({ saved }) => 1 + Math.ceil(saved / 3)));
    }

    for (let round = 0; round <= 20; round++) {
      await Promise.all(devices.map(device => device.saveNext()));
      await expectWhole();
      if (round === 20) break;
      const killed = pause(1 + ((round * 17) % 61)).then(() => (running.kill('SIGKILL'), once(running, 'exit')));
      const saveOn = async (device: (typeof devices)[number]) => {
        for (;;) await device.saveNext();
      };
      await Promise.all(devices.map(device => expect(saveOn(device)).rejects.toThrow(TypeError)));
      await killed;
      running = await start();
    }
  },
);
