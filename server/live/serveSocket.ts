import type { Server as HttpServer } from 'node:http';
import { Server, type Socket } from 'socket.io';
import { socketEvent } from '@/shared/requests/socketMessages';
import type { Context } from '../core/Context';
import { hub, type Transport } from './Hub';

/** In characters, and for so long: a burst of pushes leaves within a moment, even to a slow phone its first part. */
const mostWaiting = 32 * 1024 ** 2;
const patience = 2000;

/**
 * Ends a connection that does not take what waits for it, which would fill the memory. A device that was merely slow
 * connects again and asks for what it has missed.
 */
function endWhenUnread({ clock }: Context, conn: Socket['conn']): void {
  let waiting = 0;
  let lastSentAt = clock.now();
  conn.on('packetCreate', ({ data }: { data?: string }) => {
    if (waiting > mostWaiting && clock.now() - lastSentAt > patience) conn.close(true);
    waiting += data?.length ?? 0;
  });
  // All that waits goes out together, once what went before has been taken.
  conn.on('flush', () => {
    waiting = 0;
    lastSentAt = clock.now();
  });
}

/** Any origin may connect: a connection has no rights but those of the token that it names when it joins a room. */
export function serveSocket(server: Context, httpServer: HttpServer) {
  const io = new Server(httpServer, { serveClient: false, cors: { origin: '*' }, pingTimeout: 35_000 });
  const transport: Transport = (ids, message) => void io.to(ids).emit(socketEvent, message);
  io.engine.on('connection', (conn: Socket['conn']) => endWhenUnread(server, conn));
  io.on('connection', socket => {
    const connection = hub(server).connect(socket.id, transport);
    socket.on('disconnect', connection.close);
    socket.on(socketEvent, (message: unknown, acknowledge: unknown) => {
      try {
        connection.receive(message);
      } catch (error) {
        console.error(error);
      }
      if (typeof acknowledge === 'function') acknowledge();
    });
  });
  return { close: () => void io.engine.close() };
}
