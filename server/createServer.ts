import { mkdirSync } from 'node:fs';
import type { AddressInfo } from 'node:net';
import { type Clock, systemClock } from './core/Clock';
import type { Context } from './core/Context';
import { commitWaiting } from './core/inSharedCommit';
import { lifetime } from './core/lifetime';
import { Database } from './database';
import { features } from './features';
import { createHttpApp } from './http/createHttpApp';
import { listenOnFurtherPorts } from './http/listenOnFurtherPorts';
import { serveSocket } from './live/serveSocket';
import { migrate } from './migrations/migrate';
import { migrations } from './migrations/migrations';
import type { Settings } from './settings';

/** A server that is ready to answer. A database that is handed in stays open when the server stops. */
export async function createServer(settings: Settings, given: { clock?: Clock; db?: Database } = {}) {
  mkdirSync(settings.dataDir, { recursive: true, mode: 0o700 });
  const db = given.db ?? new Database(settings.databaseFile);
  migrate(db, migrations);
  const context: Context = { db, settings, clock: given.clock ?? systemClock, instances: new Map() };
  for (const part of features) part(context);

  const app = await createHttpApp(context);
  const socket = serveSocket(context, app.server);
  for (const start of lifetime(context).starts) await start(context);
  let closeFurtherPorts: (() => void) | undefined;

  return {
    context,
    app,
    /** Returns the port, which the system chooses when 0 is asked for. */
    async listen(port = settings.port): Promise<number> {
      await app.listen({ host: settings.host, port });
      closeFurtherPorts = await listenOnFurtherPorts(settings, app.server);
      return (settings.port = (app.server.address() as AddressInfo).port);
    },
    async stop(): Promise<void> {
      closeFurtherPorts?.();
      socket.close();
      await app.close();
      commitWaiting(context);
      for (const stop of lifetime(context).stops) await stop(context);
      if (!given.db) db.close();
    },
  };
}
