import { mkdirSync } from 'node:fs';
import type { AddressInfo } from 'node:net';
import { listenForAdminCommands } from './admin/listenForAdminCommands';
import { type Clock, systemClock } from './core/Clock';
import type { Context } from './core/Context';
import { commitWaiting } from './core/inSharedCommit';
import { lifetime } from './core/lifetime';
import { skipNumbers } from './core/skipNumbers';
import { Database, isDiskFull } from './database';
import { features } from './features';
import { createHttpApp } from './http/createHttpApp';
import { listenOnFurtherPorts } from './http/listenOnFurtherPorts';
import { serveSocket } from './live/serveSocket';
import { migrate } from './migrations/migrate';
import { migrations } from './migrations/migrations';
import type { Settings } from './settings';

interface Given {
  clock?: Clock;
  db?: Database;
}

/** The database and all features, with nothing running yet. */
export function openContext(settings: Settings, given: Given = {}): Context {
  mkdirSync(settings.dataDir, { recursive: true, mode: 0o700 });
  const db = given.db ?? new Database(settings.databaseFile);
  migrate(db, migrations);
  const context: Context = { db, settings, clock: given.clock ?? systemClock, instances: new Map() };
  skipNumbers(context);
  for (const part of features) part(context);
  return context;
}

/** A server that is ready to answer. A database that is handed in stays open when the server stops. */
export async function createServer(settings: Settings, given: Given = {}) {
  const context = openContext(settings, given);
  const app = await createHttpApp(context);
  const socket = serveSocket(context, app.server);
  for (const start of lifetime(context).starts) {
    try {
      await start(context);
    } catch (error) {
      if (!isDiskFull(error)) throw error;
      console.error(error);
    }
  }
  const closeOnStop: (() => void)[] = [];

  return {
    context,
    app,
    /** Returns the port, which the system chooses when 0 is asked for. */
    async listen(port = settings.port): Promise<number> {
      await app.listen({ host: settings.host, port });
      closeOnStop.push(await listenOnFurtherPorts(settings, app.server), await listenForAdminCommands(context));
      return (settings.port = (app.server.address() as AddressInfo).port);
    },
    async stop(): Promise<void> {
      for (const close of closeOnStop) close();
      socket.close();
      await app.close();
      commitWaiting(context);
      lifetime(context).hasEnded = true;
      for (const stop of lifetime(context).stops) await stop(context);
      if (!given.db) context.db.close();
    },
  };
}
