import type { HostEnvironment } from '../HostEnvironment';
import type { ActionQueue, WaitingAction } from './ActionQueue';
import type { Persistence } from './Persistence';
import type { Ledger, SaveNumber } from './savingOnce';

/**
 * Keeps a waiting action's progress with the action. Its requests count under the store's name. Where that would not be
 * safe they count under the action's own uuid, from 1, which any host arrives at without having been told:
 * - the number cannot be stored, and the server is the only safe place for the change;
 * - the action was found in the store, so a host in that trouble may have sent it already;
 * - another action's outcome is unknown, and a higher number would make the server forget it.
 */
export function queuedLedger(
  uuid: string,
  { environment, queue, persistence }: { environment: HostEnvironment; queue: ActionQueue; persistence: Persistence },
): Ledger {
  function waiting(): WaitingAction {
    const action = queue.get(uuid);
    if (!action) throw new Error('The action has left the queue.');
    return action;
  }

  const mayUseStoreName = () =>
    queue.isOwn(uuid) && !waiting().ownCount && !queue.all().some(each => each.uuid !== uuid && each.progress?.pending);

  function nextOwnNumber(): SaveNumber {
    const ownCount = (waiting().ownCount ?? 0) + 1;
    queue.set({ ...waiting(), ownCount });
    return { name: uuid, number: ownCount };
  }

  function makePending(request: string, number: SaveNumber): Promise<boolean> {
    const outcomes = waiting().progress?.outcomes ?? [];
    queue.set({
      ...waiting(),
      progress: { outcomes, pending: { ...number, request, sentAt: environment.clock.now() } },
    });
    return persistence.stored();
  }

  return {
    read: () => queue.get(uuid)?.progress,
    write: progress => queue.set({ ...waiting(), progress }),
    async reserve(request) {
      const isReserved = mayUseStoreName() && (await makePending(request, persistence.nextSaveNumber()));
      if (!isReserved) await makePending(request, nextOwnNumber());
      return waiting().progress!.pending!;
    },
  };
}
