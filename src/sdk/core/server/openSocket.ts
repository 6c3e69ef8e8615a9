import { io } from 'socket.io-client';
import { socketEvent } from '@/shared/requests/socketMessages';
import type { SocketListener, SocketTransport } from '../HostEnvironment';

/** One real-time connection, which after a loss tries ten times by itself, with growing pauses. */
export function openSocket(url: string, listener: SocketListener): SocketTransport {
  const socket = io(url, {
    forceNew: true,
    transports: ['websocket', 'polling'],
    tryAllTransports: true,
    timeout: 20_000,
    reconnectionAttempts: 10,
    reconnectionDelay: 2000,
    reconnectionDelayMax: Infinity,
  });
  socket.on('connect', listener.onOpen);
  socket.on(socketEvent, listener.onMessage);
  socket.on('disconnect', listener.onClose);
  socket.on('connect_error', () => socket.active || listener.onClose());
  socket.io.on('reconnect_failed', listener.onClose);

  return {
    get id() {
      return socket.connected ? socket.id : undefined;
    },
    send: (message, onConfirmed = () => {}) => void socket.emit(socketEvent, message, onConfirmed),
    close() {
      socket.off();
      socket.io.off('reconnect_failed');
      socket.disconnect();
    },
  };
}
