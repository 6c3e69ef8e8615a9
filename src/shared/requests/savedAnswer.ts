import type { SavedEntry } from '../records/entry';

/** Holds the name of the device's store, a blank and a running number. A number takes effect at most once. */
export const saveHeader = 'voxnik-save';

/** On every answer: the server's time as ISO text. */
export const serverTimeHeader = 'voxnik-time';

/** What the local server answers, with status 200, to every numbered save that succeeds. */
export interface SavedAnswer<Answer = unknown> {
  /** The request's own answer; null when it has none, or when a repeated save's record is gone for good. */
  answer: Answer | null;
  /** Every entry that the save changed in a list that the caller may read, as it now stands. */
  changedEntries: SavedEntry[];
}

export const isSavedAnswer = (body: unknown): body is SavedAnswer =>
  typeof body === 'object' && body !== null && 'answer' in body && 'changedEntries' in body;
