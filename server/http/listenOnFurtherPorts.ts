import { once } from 'node:events';
import type { Server as HttpServer } from 'node:http';
import { type AddressInfo, createServer, type Server } from 'node:net';
import type { Settings } from '../settings';

/**
 * Hands the connections of each further port to the one server, and notes the ports it got. Returns how to close them.
 */
export async function listenOnFurtherPorts({ host, furtherPorts }: Settings, httpServer: HttpServer) {
  const doors: Server[] = [];
  for (const site of ['base', 'public'] as const) {
    if (furtherPorts[site] === undefined) continue;
    const door = createServer({ allowHalfOpen: true, noDelay: true }, socket => httpServer.emit('connection', socket));
    await once(door.listen(furtherPorts[site], host), 'listening');
    furtherPorts[site] = (door.address() as AddressInfo).port;
    doors.push(door);
  }
  return () => doors.forEach(door => door.close());
}
