import { copyFileSync, existsSync, mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import type { RoleId } from '@/shared/constants/roles';
import type { List } from '@/shared/records/list';
import { type Push, type PushModel, rooms, type ServerMessage } from '@/shared/requests/socketMessages';
import { newUuid } from '@/shared/uuid';
import type { Clock } from '../core/Clock';
import { createServer } from '../createServer';
import { Database } from '../database';
import { hub } from '../live/Hub';
import { outgoing } from '../live/Outgoing';
import { outboxOf } from '../mail/sendMail';
import { readSettings, type Settings } from '../settings';
import { createCaller, type Fetch } from './createCaller';

export const testPassword = 'green4apples';

export type TestServer = Awaited<ReturnType<typeof startTestServer>>;
export type TestPerson = Awaited<ReturnType<TestServer['register']>>;

/** The real server with a database in memory. It opens no port before `listen`. End it with `stop`. */
export async function startTestServer({ clock, ...given }: Partial<Settings> & { clock?: Clock } = {}) {
  const dataDir = mkdtempSync(path.join(tmpdir(), 'voxnik-'));
  const quick = { host: '127.0.0.1', port: 0, databaseFile: ':memory:', passwordCost: 16, signInLimit: 100_000 };
  const settings: Settings = { ...readSettings({ DATA_DIR: dataDir }), ...quick, ...given };
  let db = new Database(settings.databaseFile);
  let running = await createServer(settings, { clock, db });
  let port: number | undefined;
  /**
   * Requests that are still running. Without a network nothing ends them when the server stops, so the database must
   * stay open until they are done.
   */
  const underWay = new Set<Promise<unknown>>();

  /** Like the global `fetch`, without a network. The address's host counts only as a header. */
  const fetch: Fetch = async (address, init) => {
    const request = new Request(new URL(address, settings.publicUrl), init);
    const { host, pathname, search } = new URL(request.url);
    const payload = request.body ? Buffer.from(await request.arrayBuffer()) : undefined;
    const answer = running.app.inject({
      method: request.method as 'GET',
      url: pathname + search,
      headers: { host, ...Object.fromEntries(request.headers) },
      payload,
    });
    underWay.add(answer);
    const response = await answer.finally(() => underWay.delete(answer));
    const headers = Object.entries(response.headers).map(([name, value]): [string, string] => [name, String(value)]);
    const body = response.rawPayload.length ? new Uint8Array(response.rawPayload) : null;
    return new Response(body, { status: response.statusCode, headers });
  };

  /** Sends the pushes that are being gathered now. */
  const flushPushes = () => outgoing(running.context).flush();

  /** A socket connection without a network; a restart cuts it off. Messages arrive as copies. */
  function connect(onMessage: (message: ServerMessage) => void) {
    const id = newUuid();
    const connection = hub(running.context).connect(id, (ids, message) => {
      if (ids.includes(id)) onMessage(JSON.parse(JSON.stringify(message)));
    });
    return { id, send: connection.receive, close: connection.close };
  }

  function listener(accessToken: string | null, roomNames: string[]) {
    const received: ServerMessage[] = [];
    const connection = connect(message => received.push(message));
    connection.send({ messagetype: 'rooms', action: 'join', rooms: roomNames, accessToken });
    /** Everything since the last look, without waiting. */
    const take = () => (flushPushes(), received.splice(0));
    const takePushes = <Model extends PushModel>(model: Model) =>
      take().filter(message => message.messagetype === 'push' && message.modelName === model) as Push<Model>[];
    return { ...connection, take, takePushes };
  }

  const callerWith = (token: string | null, appType = 'todos') =>
    createCaller(fetch, { authorization: token ? `Bearer ${token}` : '', 'voxnik-app-type': appType });

  /** A person with an account. `inbox` and `folder` are the to-do app's, or the first that others share. */
  async function signIn(email: string, password = testPassword, appType = 'todos') {
    const { user, token } = await callerWith(null, appType).call('POST auth/login', {
      body: { emailOrUsername: email, password },
    });
    const caller = callerWith(token, appType);
    const folder = (await caller.call('GET users/me/workspacesWithLists'))[0]!;
    const ownRooms = [rooms.user, rooms.userEntries, rooms.userActivities].map(roomOf => roomOf(user.id));
    return {
      ...caller,
      id: user.id,
      user,
      email,
      token,
      folder,
      inbox: folder.lists[0]!,
      createList: (name: string, workspaceAllId = folder.id) =>
        caller.call('POST workspaces/:workspaceAllId/lists', { params: { workspaceAllId }, body: { name } }),
      share: (list: List, other: { id: number; user: { uuid: string } }, roleId?: RoleId) =>
        caller.call('POST lists/:listAllId/accesses', {
          params: { listAllId: list.id },
          body: { userId: other.id, userUuid: other.user.uuid, roleId },
        }),
      /** In the person's own three rooms, and in those named. */
      listen: (...roomNames: string[]) => listener(token, [...ownRooms, ...roomNames]),
    };
  }

  /** Signed in, with the address `<name>@example.com`. */
  async function register(fullname: string, { appType = 'todos', timezone = 'Europe/Berlin' } = {}) {
    const email = `${fullname.toLowerCase().replaceAll(/\W+/g, '.')}@example.com`;
    const body = { fullname, email, password: testPassword, timezone };
    await callerWith(null, appType).call('POST auth/register', { body });
    return signIn(email, testPassword, appType);
  }

  /** Forgets all that was held in memory; keeps database, files and port. */
  async function restart(whileStopped?: () => unknown): Promise<void> {
    await running.stop();
    await whileStopped?.();
    running = await createServer(settings, { clock, db });
    if (port) await running.listen(port);
  }

  /** Copies the database. What is returned restarts the server with that copy, as often as it is called. */
  function backUp() {
    const copy = path.join(dataDir, `${newUuid()}.sqlite`);
    db.run('VACUUM INTO ?', [copy]);
    return () =>
      restart(async () => {
        await Promise.allSettled(underWay);
        db.close();
        copyFileSync(copy, `${copy}.restored`);
        db = new Database(`${copy}.restored`);
        db.exec('PRAGMA synchronous = OFF');
      });
  }

  return {
    settings,
    restart,
    backUp,
    get context() {
      return running.context;
    },
    fetch,
    connect,
    flushPushes,
    callerWith,
    register,
    signIn,
    guest: { ...callerWith(null), listen: (...roomNames: string[]) => listener(null, roomNames) },

    /** Opens a free port and returns the server's address. */
    async listen(): Promise<string> {
      port ??= await running.listen();
      return (settings.publicUrl = given.publicUrl ?? `http://127.0.0.1:${port}`);
    },

    /** The outbox, oldest first; `link` is the path and query of the first address in a mail. */
    mails() {
      const outbox = outboxOf(settings);
      return (existsSync(outbox) ? readdirSync(outbox).sort() : []).map(name => {
        const text = readFileSync(path.join(outbox, name), 'utf8');
        const [, to = '', subject = ''] = /^To: (.*)\nSubject: (.*)/.exec(text) ?? [];
        return { to, subject, text, link: /^https?:\/\/[^/]+(\S+)$/m.exec(text)?.[1] ?? '' };
      });
    },

    async stop(): Promise<void> {
      await running.stop();
      await Promise.allSettled(underWay);
      db.close();
      rmSync(dataDir, { recursive: true, force: true });
    },
  };
}
