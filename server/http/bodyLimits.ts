import type { IncomingMessage } from 'node:http';
import { Socket } from 'node:net';
import { type Readable, Transform } from 'node:stream';
import { errorCodes } from 'fastify';
import { MINUTE } from '@/shared/dates/zonedTime';
import type { Clock } from '../core/Clock';

/** In bytes. An upload has a limit of its own, which is a setting. */
export const bodyLimits = {
  guest: 100 * 1024,
  /** Groups with thousands of members come whole. */
  provisioning: 1024 ** 2,
  signedIn: 16 * 1024 ** 2,
};

/** The body of a request without a session, which fails as soon as it grows beyond the limit. */
export function asGuestBody(body: Readable, limit = bodyLimits.guest): Readable {
  let left = limit;
  const limited = new Transform({
    transform(chunk: Buffer, _encoding, done) {
      left -= chunk.length;
      done(left < 0 ? new errorCodes.FST_ERR_CTP_BODY_TOO_LARGE() : null, chunk);
    },
  });
  // Without a listener, the failure of a body that nobody reads would end the process.
  limited.on('error', () => {});
  body.on('error', error => limited.destroy(error));
  return body.pipe(limited);
}

/** A body may arrive as slowly as it likes, but a whole minute without a byte ends its connection. */
export function endWhenSilent(clock: Clock, request: IncomingMessage): void {
  const { socket, headers } = request;
  const hasBody = Number(headers['content-length']) > 0 || 'transfer-encoding' in headers;
  if (!hasBody || !(socket instanceof Socket)) return;
  let bytesRead = -1;
  let callOff = () => {};
  function check() {
    if (request.complete) return;
    if (socket.bytesRead === bytesRead) return void socket.destroy();
    bytesRead = socket.bytesRead;
    callOff = clock.after(MINUTE, check);
  }
  check();
  request.once('close', () => callOff());
}
