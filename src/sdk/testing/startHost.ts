import { onTestFinished } from 'vitest';
import type { ServerMessage } from '@/shared/requests/socketMessages';
import type { TestPerson, TestServer } from '../../../server/testing/startTestServer';
import { createHost } from '../core/createHost';
import { connectFacade } from '../core/facade/testing/connectFacade';
import type { HostEnvironment } from '../core/HostEnvironment';
import type { HostEvent } from '../core/protocol/events';
import { Device } from './Device';

export const socketOf =
  (server: TestServer): HostEnvironment['openSocket'] =>
  (_, listener) => {
    let isClosed = false;
    const connection = server.connect((message: ServerMessage) => isClosed || listener.onMessage(message));
    queueMicrotask(() => isClosed || listener.onOpen());
    return {
      get id() {
        return isClosed ? undefined : connection.id;
      },
      send(message, onConfirmed) {
        connection.send(message);
        queueMicrotask(() => isClosed || onConfirmed?.());
      },
      close() {
        isClosed = true;
        connection.close();
      },
    };
  };

/** A device that reaches the test server without a port. `surroundings` may bring a clock, or a worse network. */
export function deviceOf(server: TestServer, surroundings: Partial<HostEnvironment> = {}): Device {
  return new Device(server.settings.publicUrl, { fetch: server.fetch, openSocket: socketOf(server), ...surroundings });
}

export type TestHost = Awaited<ReturnType<typeof startHost>>;

/**
 * The real host with one window's facade, until the test ends. A second host on the same device is another thread
 * on the same store or, after `kill`, the next start. Without `person` it is whoever the store says.
 */
export async function startHost(device: Device, person?: Pick<TestPerson, 'user' | 'token'>) {
  const { environment, kill } = device.startProcess();
  onTestFinished(kill);
  const host = createHost(environment);
  const events: HostEvent[] = [];
  host.onEvent(event => events.push(event));
  await host.context.initialLoad;
  if (person) await host.context.signIn(structuredClone({ user: person.user, token: person.token }));
  return { voxnik: connectFacade(host), host, context: host.context, events, device, kill };
}
