import type { Server as HttpServer } from 'node:http';
import { Server } from 'socket.io';
import { socketEvent } from '@/shared/requests/socketMessages';
import type { Context } from '../core/Context';
import { hub, type Transport } from './Hub';

/** Any origin may connect: a connection has no rights but those of the token that it names when it joins a room. */
export function serveSocket(server: Context, httpServer: HttpServer) {
  const io = new Server(httpServer, { serveClient: false, cors: { origin: '*' }, pingTimeout: 35_000 });
  const transport: Transport = (ids, message) => void io.to(ids).emit(socketEvent, message);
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
