import { once } from 'node:events';
import { chmodSync, rmSync } from 'node:fs';
import { createServer } from 'node:http';
import { text } from 'node:stream/consumers';
// oxlint-disable-next-line house/folder-order -- the script needs it before anything is built
import { adminSocketIn } from '../../scripts/adminSocket.mjs';
import type { Context } from '../core/Context';
import { runAdminCommand } from './adminCommands';

/**
 * The database is this process's alone, so `npm run admin` hands its words over here. Returns how to stop listening.
 */
export async function listenForAdminCommands(server: Context): Promise<() => void> {
  const file = adminSocketIn(server.settings.dataDir);
  const door = createServer(async (request, response) => {
    try {
      response.end(runAdminCommand(server, JSON.parse(await text(request)) as string[]));
    } catch (error) {
      response.statusCode = 400;
      response.end(error instanceof Error ? error.message : String(error));
    }
  });
  try {
    // A killed server leaves its file behind.
    rmSync(file, { force: true });
    await once(door.listen(file), 'listening');
    if (process.platform !== 'win32') chmodSync(file, 0o600);
  } catch (error) {
    console.error(`"npm run admin" cannot reach this server: ${error instanceof Error ? error.message : error}`);
  }
  return () => door.close();
}
