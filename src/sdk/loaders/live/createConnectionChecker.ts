import { ChangeCallbackMixin } from '@/shared/ChangeCallbackMixin';
import type { ConnectionChecker } from '../../core/HostContext';
import type { HostEnvironment } from '../../core/HostEnvironment';
import type { Connection } from '../../core/protocol/events';

const PROBE_INTERVAL = 15_000;
const PROBE_TIME_LIMIT = 7500;
const SECOND_PROBE_DELAY = 1000;

/** Knows whether the server can be reached, by a small request without a token. The first one goes out at once. */
export function createConnectionChecker(environment: HostEnvironment): ConnectionChecker {
  const { build, clock } = environment;
  const url = build.serverUrl + (build.isMobileApp ? '/api/v1/auth/currentuser' : '/alive?nostatus=true');
  const reports = ChangeCallbackMixin<Connection>();
  const isAssumedOnline = build.environment === 'development' || environment.isProbablyOnline();
  let connection: Connection = isAssumedOnline ? { onLine: true, status: 200 } : { onLine: false, status: -1 };
  let running: Promise<boolean> | undefined;
  let cancelSecondProbe: (() => void) | undefined;

  const probe = () =>
    new Promise<number>(resolve => {
      const request = new AbortController();
      const cancelTimer = clock.after(PROBE_TIME_LIMIT, () => {
        resolve(408);
        request.abort();
      });
      environment
        .fetch(url, { cache: 'no-store', credentials: 'omit', signal: request.signal })
        .then(
          response => resolve(response.status),
          () => resolve(-1),
        )
        .finally(cancelTimer);
    });

  function probeAgainSoon() {
    cancelSecondProbe?.();
    cancelSecondProbe = clock.after(SECOND_PROBE_DELAY, () => void checkConnection());
  }

  function checkConnection(): Promise<boolean> {
    // The running probe may have been sent before the event that made the caller ask, so another one follows it.
    if (running) probeAgainSoon();
    return (running ??= probe().then(status => {
      running = undefined;
      connection = { onLine: status >= 200 && status < 300, status };
      return reports.triggerChange(connection).onLine;
    }));
  }

  function probeRegularly() {
    clock.after(PROBE_INTERVAL, () => {
      void checkConnection();
      probeRegularly();
    });
  }

  void checkConnection().then(isOnline => isOnline || probeAgainSoon());
  probeRegularly();

  return {
    isOnline: () => connection.onLine,
    getConnection: () => connection,
    onConnectionChanged: reports.onChange,
    checkConnection,
  };
}
