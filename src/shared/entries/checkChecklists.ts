import { LimitExceeded } from '../LimitExceeded';
import type { Checklist } from '../records/entry';

/** The limit holds for all checklists of an entry together, since they are stored and sent together at every tick. */
const mostItems = 10_000;

const countItems = (checklists: unknown): number =>
  Array.isArray(checklists)
    ? (checklists as (Checklist | null)[]).reduce((count, checklist) => count + 1 + (checklist?.items?.length ?? 0), 0)
    : 0;

/**
 * Throws when checklists have more items than the server takes. Those that `held` has beyond that may stay. A device
 * asks before it queues the write, while the person still has the items before them.
 */
export function checkChecklists(written: unknown, held?: unknown): void {
  if (countItems(written) > Math.max(mostItems, countItems(held)))
    throw new LimitExceeded('BAD_REQUEST', 'ERRORS.CHECKLISTS_HAVE_LIMIT.DESCRIPTION', mostItems);
}
