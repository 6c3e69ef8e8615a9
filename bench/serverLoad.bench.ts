import { fork, spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { build } from 'vite';
import { expect, onTestFinished, test } from 'vitest';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { getTaskData } from '@/shared/entries/getTaskData';
import type { RequestName } from '@/shared/requests/requests';
import { entriesOnceHeader, saveHeader } from '@/shared/requests/savedAnswer';
import { rooms, socketEvent } from '@/shared/requests/socketMessages';
import { randomValues } from '@/shared/testing/randomEntries';
import { newUuid } from '@/shared/uuid';
import { createCaller } from '../server/testing/createCaller';
import { holdAgainst, percentile } from './measure';

const root = path.join(import.meta.dirname, '..');
const clients = 50;
const requestsPerSecond = 120;

function temporaryFolder(parent: string) {
  const folder = mkdtempSync(path.join(parent, '.voxnik-bench-'));
  onTestFinished(() => rmSync(folder, { recursive: true, force: true }));
  return folder;
}

/** With so many megabytes of memory, or what Node takes by itself. */
async function startProcess(file: string, megabytes?: number): Promise<string> {
  const env = { DATA_DIR: temporaryFolder(tmpdir()), PORT: '0' };
  const options = megabytes ? [`--max-old-space-size=${megabytes}`] : [];
  const child = spawn(process.execPath, [...options, file], { env, stdio: ['ignore', 'pipe', 'inherit'] });
  onTestFinished(async () => void (child.kill('SIGKILL') && (await once(child, 'exit'))));
  return /http:\S+/.exec(String((await once(child.stdout, 'data'))[0]))![0];
}

/** Milliseconds of each request, which leaves on time however long the earlier ones take. */
async function atFixedRate(send: () => Promise<void>, seconds: number): Promise<number[]> {
  const begin = performance.now();
  const answers: Promise<number>[] = [];
  for (let index = 0; index < seconds * requestsPerSecond; index++) {
    await pause(Math.max(0, begin + (index * 1000) / requestsPerSecond - performance.now()));
    const start = performance.now();
    answers.push(send().then(() => performance.now() - start));
  }
  return Promise.all(answers);
}

async function highestRate(send: () => Promise<void>, seconds: number): Promise<number> {
  const end = performance.now() + seconds * 1000;
  let answered = 0;
  const client = async () => {
    for (; performance.now() < end; answered++) await send();
  };
  await Promise.all(Array.from({ length: clients }, client));
  return answered / seconds;
}

const callerAt = (base: string, headers = {}) => createCaller((url, init) => fetch(base + url, init), headers);

/** The built server, with one person signed in. */
async function startBuiltServer(megabytes?: number) {
  // Inside the project, where the built server finds its packages.
  const outDir = temporaryFolder(path.join(root, 'node_modules'));
  await build({ root, configFile: path.join(root, 'vite.server.config.ts'), logLevel: 'error', build: { outDir } });
  const address = await startProcess(path.join(outDir, 'main.js'), megabytes);

  const account = { fullname: 'Ann', email: 'ann@example.com', password: 'green4apples' };
  await callerAt(address).call('POST auth/register', { body: account });
  const { token, user } = await callerAt(address).call('POST auth/login', {
    body: { emailOrUsername: account.email, password: account.password },
  });
  const headers = { authorization: `Bearer ${token}` };
  return { address, token, user, headers, ann: callerAt(address, headers) };
}

test('50 clients tick and read one list of 10,000 tasks', async () => {
  const { address, token, user, headers, ann } = await startBuiltServer();
  const bareAddress = await startProcess(path.join(import.meta.dirname, 'bareServer.mjs'));
  const list = (await ann.call('GET users/me/workspacesWithLists'))[0]!.lists[0]!;
  const params = { listAllId: list.id };
  const listElements = await ann.call('GET lists/:listAllId/elements', { params });
  const { listElement, listElementKey, todo, done } = getTaskData({ list, listElements })!;
  const nextValues = randomValues(listElements, { userIds: [user.id] });
  const tasks = [];
  while (tasks.length < 625)
    tasks.push(await ann.call('POST lists/:listAllId/entries', { params, body: nextValues() }));
  while (tasks.length < 10_000)
    tasks.push(
      ...(await ann.call('POST lists/:listAllId/entries/copy/filter', { params, body: { shouldCopyAll: true } })),
    );
  const uuids = tasks.map(task => task.uuid);

  const join = { messagetype: 'rooms', action: 'join', rooms: [rooms.userEntries(user.id)], accessToken: token };
  const order = JSON.stringify({ address, clients, event: socketEvent, join });
  const listeners = fork(path.join(import.meta.dirname, 'listeningClients.mjs'), [order], { execArgv: [] });
  onTestFinished(() => void listeners.kill());
  await once(listeners, 'message');

  const filter = { AND: { TERMS: [{ elementId: listElement.id, modus: 'equals', filterCategories: [todo!.id] }] } };
  let sent = 0;
  const idleDevices: string[] = [];
  /** Five ticks, then a page of open tasks. Like a real one, a device sends one numbered save at a time. */
  const loadOn = (caller: typeof ann) => async () => {
    const number = sent++;
    const device = idleDevices.pop() ?? `device${number}`;
    const response = await (number % 6 === 5
      ? caller.send('POST lists/:listAllId/entries/filter', {
          params,
          body: { filter, orderBy: { column: 'sortOrder' }, skip: number % 1000, limit: 50 },
        })
      : caller.send('PUT lists/:listAllId/entries/:entryAllId', {
          params: { ...params, entryAllId: uuids[(number * 7919) % uuids.length] },
          body: { [listElementKey]: [(number % 2 ? todo : done)!.id] },
          headers: { [saveHeader]: `${device} ${number}` },
        }));
    await response.arrayBuffer();
    idleDevices.push(device);
    expect(response.status).toBe(200);
  };

  const loads = [loadOn(ann), loadOn(callerAt(bareAddress, headers))];
  const times: number[][] = [[], []];
  const rates: number[] = [];
  for (const load of loads) await highestRate(load, 1);
  for (let turn = 0; turn < 6; turn++) times[turn % 2]!.push(...(await atFixedRate(loads[turn % 2]!, 3)));
  for (const load of loads) rates.push(await highestRate(load, 4));

  listeners.send('count');
  const [pushes] = await once(listeners, 'message');
  expect(Math.min(...pushes)).toBeGreaterThan(50);
  const [value = NaN, floor = NaN] = times.map(samples => percentile(samples, 0.99));
  holdAgainst('99th percentile at 100 writes and 20 reads a second', { value, floor, atMost: 4 });
  const [rate = NaN, bareRate = NaN] = rates;
  const name = `a request at the highest rate (${Math.round(rate)} against ${Math.round(bareRate)} a second)`;
  holdAgainst(name, { value: 1000 / rate, floor: 1000 / bareRate, atMost: 4 });
});

/** Asks all the time whether the server is alive, until the work is done. Prints and returns what both took. */
async function whileOthersAsk<Result>(name: string, address: string, work: Promise<Result>) {
  let isDone = false;
  const begin = performance.now();
  const ending = work.finally(() => (isDone = true));
  const waits: number[] = [];
  while (!isDone) {
    const start = performance.now();
    await (await fetch(`${address}/alive?nostatus=true`)).arrayBuffer();
    waits.push(performance.now() - start);
    await pause(5);
  }
  const result = await ending;
  const [took, longest] = [performance.now() - begin, Math.max(...waits)];
  console.log(`${name} took ${Math.round(took)} ms, the longest wait ${Math.round(longest)}.`);
  expect.soft(longest, name).toBeLessThan(250);
  return { result, took };
}

type BuiltServer = Awaited<ReturnType<typeof startBuiltServer>>;

async function importRows({ ann }: BuiltServer, rowCount: number, notes = 'Some, notes') {
  const folder = (await ann.call('GET users/me/workspacesWithLists'))[0]!;
  const rows = Array.from(
    { length: rowCount },
    (_, row) => `Task ${row},$${row}.50,01/${(row % 28) + 1}/2027,"${notes}"`,
  );
  return ann.call('POST workspaces/:workspaceAllId/lists/import/csv', {
    params: { workspaceAllId: folder.id },
    body: {
      importMethod: 'csv',
      csvString: ['Title,Price,Due,Notes', ...rows].join('\n'),
      delimiter: ',',
      shouldUseFirstRowAsHeader: true,
      list: { name: 'Plan', uuid: newUuid() },
    },
  });
}

async function importList(server: BuiltServer, rowCount: number) {
  const making = importRows(server, rowCount);
  const { result } = await whileOthersAsk(`An import of ${rowCount} rows`, server.address, making);
  expect(result).toMatchObject({ isBuilding: false });
  return result;
}

test('nobody waits for an import of 10,000 rows', async () => {
  await importList(await startBuiltServer(), 10_000);
});

test('nobody waits for a question across lists that do not fit into memory together', async () => {
  const server = await startBuiltServer(230);
  for (let count = 0; count < 14; count++) await importRows(server, 2000, 'Words of a note. '.repeat(300));
  for (const name of ['A search', 'The next search']) {
    const search = server.ann.call('GET entries/search', { query: { query: 'missing' } });
    const { result } = await whileOthersAsk(name, server.address, search);
    expect(result.listEntries).toEqual([]);
  }
});

/** Times one numbered save after the other, as a device would send them. */
function timedSaves({ address, ann }: BuiltServer, onList: Record<string, number>) {
  let number = 0;
  async function change(name: RequestName, body?: unknown, further = {}) {
    const headers = { [saveHeader]: `device ${++number}`, [entriesOnceHeader]: 'unconnected' };
    const response = await ann.send(name, { params: { ...onList, ...further }, body, headers });
    expect((await response.arrayBuffer()).byteLength).toBeGreaterThan(500);
    expect(response.status).toBe(200);
  }
  return async (name: string, ...request: Parameters<typeof change>) =>
    (await whileOthersAsk(name, address, change(...request))).took;
}

test('nobody waits while 20,000 tasks are changed, and moving them takes ten seconds at most', async () => {
  const server = await startBuiltServer();
  const { ann } = server;
  const [list, other] = [await importList(server, 20_000), await importList(server, 1)];
  const params = { listAllId: list.id, targetListAllId: other.id, targetWorkspaceAllId: list.workspaceId };
  const [title] = await ann.call('GET lists/:listAllId/elements', { params });
  const time = timedSaves(server, params);

  const edit = 'PUT lists/:listAllId/elements/:elementAllId/entries/filter/:bulkAction';
  await time('Editing', edit, { selectAll: true, value: '!' }, { elementAllId: title!.id, bulkAction: 'add' });
  await time('Archiving', 'POST lists/:listAllId/entries/delete/filter', { shouldDeleteAll: true });
  await time('Restoring', 'POST lists/:listAllId/deprecated-entries/restore/filter', { shouldRestoreAll: true });
  await time('Cloning', 'POST clone/list/:listAllId/workspace/:targetWorkspaceAllId', { name: 'Twin' });
  const moving = await time('Moving', 'PUT lists/:listAllId/moveToList/:targetListAllId', { shouldMoveAll: true });
  expect.soft(moving).toBeLessThan(10_000);
  await time('Deleting', 'POST lists/:listAllId/deprecated-entries/delete/filter', { shouldDeleteAll: true });
  await time(
    'Duplicating',
    'POST lists/:listAllId/entries/copy/filter',
    { shouldCopyAll: true },
    { listAllId: other.id },
  );
});

test('nobody waits while 20,000 tasks follow a change of their fields or their author', async () => {
  const server = await startBuiltServer();
  const list = await importList(server, 20_000);
  const params = { listAllId: list.id };
  const [title, price] = await server.ann.call('GET lists/:listAllId/elements', { params });
  const time = timedSaves(server, params);

  const ofTitle = { elementAllId: title!.id };
  const copy = { newElementParams: { name: 'Copy' }, copyEntryValues: true };
  await time('Copying a field', 'POST lists/:listAllId/elements/:elementAllId/copy', copy, ofTitle);
  await time('Deleting one', 'DELETE lists/:listAllId/elements/:elementAllId', undefined, { elementAllId: price!.id });
  const outline = [{ name: 'Steps', elementcategory: elementCategoryIds.Subentries }];
  await time('A new outline', 'POST lists/:listAllId/elements', outline);
  await time('A new name for their author', 'PUT users/me/changeProfile', { fullname: 'Anna' });
});
