import type { SavedEntry } from '../records/entry';

/** Holds the name of the device's store, a blank and a running number. A number takes effect at most once. */
export const saveHeader = 'voxnik-save';

/**
 * Sent with a numbered save by a client that wants each changed entry only once. Holds the id of its socket connection,
 * which is then not told of what the answer holds, or any other text.
 */
export const entriesOnceHeader = 'voxnik-entries-once';

/** On every answer: the server's time as ISO text. */
export const serverTimeHeader = 'voxnik-time';

/**
 * On every answer to a signed-in person: how far the server's data had come. The name of the server's start, a blank
 * and the time of the last change. Socket messages carry it as `moment`.
 */
export const momentHeader = 'voxnik-moment';

/** What the local server answers, with status 200, to every numbered save that succeeds. */
export interface SavedAnswer<Answer = unknown> {
  /** The request's own answer; null when it has none, or when a repeated save's record is gone for good. */
  answer: Answer | null;
  /** Every entry that the save changed in a list that the caller may read, as it now stands. */
  changedEntries: SavedEntry[];
}

export const isSavedAnswer = (body: unknown): body is SavedAnswer =>
  typeof body === 'object' && body !== null && 'answer' in body && 'changedEntries' in body;

/** For `JSON.stringify`: of a whole entry only the uuid, by which it is found elsewhere. */
export function abridged(_key: string, value: unknown): unknown {
  const isEntry = typeof value === 'object' && value !== null && 'uuid' in value && 'comment_count' in value;
  return isEntry ? { uuid: value.uuid, isAbridged: true } : value;
}

/** The answer without those entries that are also among `changedEntries`. */
export function withEntriesOnce({ answer, changedEntries }: SavedAnswer): SavedAnswer {
  if (!changedEntries.length) return { answer, changedEntries };
  const changed = new Set<unknown>(changedEntries.map(({ uuid }) => uuid));
  const leaveOut = (key: string, value: { uuid?: unknown } | null) =>
    changed.has(value?.uuid) ? abridged(key, value) : value;
  return { answer: JSON.parse(JSON.stringify(answer, leaveOut)), changedEntries };
}

/** Undoes `withEntriesOnce`. An entry that has gone for good since the save is in neither. */
export function withWholeEntries({ answer, changedEntries }: SavedAnswer): SavedAnswer {
  const entries = new Map(changedEntries.map(entry => [entry.uuid, entry]));
  const putBack = (_: string, value: { uuid: string; isAbridged?: true } | unknown[] | null) => {
    // The copy has no gaps.
    if (Array.isArray(value)) return value.filter(() => true);
    return value?.isAbridged ? entries.get(value.uuid) : value;
  };
  return { answer: JSON.parse(JSON.stringify(answer), putBack) ?? null, changedEntries };
}
