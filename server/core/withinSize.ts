import { Refusal } from './Refusal';

/** In characters of JSON; half of what one request may hold, which carries an edit and its base. */
export const largestMerged = 8 * 1024 ** 2;

/** Merging lets a record grow from request to request. This passes the result on, or refuses it. */
export function withinSize<Changes>(changes: Changes): Changes {
  if (JSON.stringify(changes).length > largestMerged) throw new Refusal('BAD_REQUEST', 'REFUSALS.TOO_LARGE_TO_STORE');
  return changes;
}
