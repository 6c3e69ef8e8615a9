import type { TestServer } from '../../../server/testing/startTestServer';
import { ManualClock } from './ManualClock';
import { deviceOf } from './startHost';

export interface SentRequest {
  /** Such as "GET lists/7/elements". */
  line: string;
  body: Record<string, unknown> | undefined;
  authorization: string | null;
}

/** Sees a request on its way. It may wait, throw, or answer in the server's place. */
type Interceptor = (request: SentRequest, passOn: () => Promise<Response>) => Response | Promise<Response>;

/** A device with a manual clock, whose requests a test reads and tampers with. Probes and catalogues are left out. */
export function watchedDevice(server: TestServer) {
  const clock = new ManualClock();
  const requests: SentRequest[] = [];
  let interceptor: Interceptor | undefined;

  const device = deviceOf(server, {
    clock,
    async fetch(url, init) {
      const passOn = () => server.fetch(url, init);
      const path = url.split('/api/v1/')[1];
      if (!path || path === 'elementcategories' || path === 'backgrounds') return passOn();
      const request = {
        line: `${init.method} ${path}`,
        body: typeof init.body === 'string' ? JSON.parse(init.body) : undefined,
        authorization: new Headers(init.headers).get('authorization'),
      };
      requests.push(request);
      return interceptor ? interceptor(request, passOn) : passOn();
    },
  });

  return {
    device,
    clock,
    /** Those since the last look. */
    takeRequests: () => requests.splice(0),
    takeLines: () => requests.splice(0).map(request => request.line),
    intercept: (next?: Interceptor) => void (interceptor = next),
  };
}
