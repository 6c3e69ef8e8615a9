import { Refusal } from './Refusal';

/** In characters of JSON; half of what one request may hold, which carries an edit and its base. */
const largestMerged = 8 * 1024 ** 2;

/** In characters or bytes. What is too large already can still be edited: a word may grow, but no more is added. */
export const roomForAnEdit = 1000;

const sizeOf = (value: unknown) => JSON.stringify(value ?? null).length;

export const tooLarge = () => new Refusal('BAD_REQUEST', 'REFUSALS.TOO_LARGE_TO_STORE');

/** Merging lets a record grow from request to request. This passes the result on, or refuses it. */
export function withinSize<Changes>(changes: Changes, held?: unknown, largest = largestMerged): Changes {
  const size = sizeOf(changes);
  if (size > largest && size > sizeOf(held) + roomForAnEdit) throw tooLarge();
  return changes;
}

/** In bytes: room for two of the largest records, and for many ordinary ones. */
const mostTogether = 20_000_000;

/** SQL for what a record counts, by its long columns. Each counts something, so that there are at most 2,000 of them. */
export const totalWeight = (...columns: string[]): string =>
  `total(10000 + ${columns.map(column => `ifnull(octet_length(${column}), 0)`).join(' + ')})`;

/**
 * For records that are always read together: refuses a change that makes them too much for that. `weigh` says what they
 * count; what `isAdded` is refused also where they were too much before.
 */
export function withinTotal<Result>(weigh: () => number, isAdded: boolean, write: () => Result): Result {
  const before = isAdded ? 0 : weigh();
  const result = write();
  const after = weigh();
  if (after > mostTogether && after > before + roomForAnEdit) throw tooLarge();
  return result;
}

/** Settings are merged, completed and sent whole, which takes time by the number of values. */
const mostSettings = 10_000;
export const largestSettings = 1_000_000;

function countOf(value: unknown): number {
  if (typeof value !== 'object' || value === null) return 1;
  let count = 1;
  for (const key in value) count += countOf((value as Record<string, unknown>)[key]);
  return count;
}

/** Passes settings on that are to be stored in place of the `held` ones, or refuses them. */
export function withinSettings<Settings>(settings: Settings, held: unknown): Settings {
  const count = countOf(settings);
  const isTooMany = count > mostSettings && count > countOf(held);
  if (isTooMany || (sizeOf(settings) > largestSettings && sizeOf(settings) > sizeOf(held) + roomForAnEdit))
    throw tooLarge();
  return settings;
}
