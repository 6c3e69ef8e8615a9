import type { ConnectionChecker } from '../HostContext';
import type { Clock } from '../HostEnvironment';

/** Afterwards only the person sends it: by then they may have gone on with other things. */
const TIME_TO_RETURN = 120_000;

interface Unanswered<Answer> {
  send(): Promise<Answer>;
  /** Whether a failure has left the outcome open. */
  isUnknown(): boolean;
  /** Ends when the person has decided. */
  decision: Promise<unknown>;
}

/**
 * For a change whose answer was lost, while the person is asked about it: sends it again whenever a probe finds the
 * server. Resolves with the outcome, or without one once the person has decided.
 */
export const sendWhenBack = <Answer>(
  { clock, connection }: { clock: Clock; connection: ConnectionChecker },
  { send, isUnknown, decision }: Unanswered<Answer>,
) =>
  new Promise<{ outcome: Promise<Answer> } | undefined>(resolve => {
    const latest = clock.now() + TIME_TO_RETURN;
    const stop = connection.onConnectionChanged(({ onLine }) => {
      if (clock.now() > latest) return stop();
      if (!onLine) return;
      const outcome = send();
      const end = () => resolve({ outcome });
      outcome.then(end, () => isUnknown() || end());
    });
    void decision.then(() => {
      stop();
      resolve(undefined);
    });
    void connection.checkConnection();
  });
