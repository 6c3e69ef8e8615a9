import { isLive } from '@/shared/entries/EntryTable';
import type { EntryTest } from '@/shared/filters/compileTerm';
import type { SavedEntry } from '@/shared/records/entry';
import { atOnce } from '../core/atOnce';
import type { Caller } from '../core/change';
import type { Context } from '../core/Context';
import { inLine } from '../core/inLine';
import { Refusal } from '../core/Refusal';
import { heldUpFor, nextTurn } from '../core/turns';
import { maskFor } from '../entries/entriesAsSeenBy';
import { entriesInTurns, isHeld } from '../entries/HeldEntries';
import { isVisitor } from '../fields/fieldsAsSeenBy';
import { schemaOf } from '../fields/schemaOf';
import type { Exchange } from '../http/identifyCaller';
import { lists } from '../lists/tables';
import { mayInList } from '../sharing/rights';

export type Reader = Context & Caller;

/**
 * Questions across lists give others a turn between any two entries. Those for which lists must be read go one after the
 * other: together they would need the memory for what each has found, and the next one may find in memory what the last
 * has read.
 */
export function acrossLists<Answer>(
  c: Reader & { http: Exchange },
  listIds: readonly number[],
  ask: () => Promise<Answer>,
): Promise<Answer> {
  if (listIds.every(listId => isHeld(c, listId))) return ask();
  return inLine(c, 'questions', () => {
    if (c.http.request.raw.socket.destroyed) throw new Refusal('BAD_REQUEST', 'The sender has gone.');
    return ask();
  });
}

/**
 * The entries of a list for which this is true, as the caller sees them, for members with the trash. Since others have
 * their turns meanwhile, the caller's rights are checked again and again.
 */
export async function findInList(c: Reader, listId: number, matches: EntryTest): Promise<SavedEntry[]> {
  const found: SavedEntry[] = [];
  for await (const entries of entriesInTurns(c, listId)) {
    const list = lists(c).find(listId);
    if (!list || !mayInList(c, c.user?.id, list, 'getListEntries', { orPublished: true })) return [];
    const mask = maskFor(c, c.user?.id, schemaOf(c, listId));
    const isLimited = isVisitor(c, c.user?.id, list);
    for (const entry of entries) {
      if (isLimited && !isLive(entry)) continue;
      const shown = mask ? mask(entry) : entry;
      if (matches(shown)) found.push(shown);
      if (heldUpFor(c) > atOnce.time) await nextTurn(c);
    }
  }
  return found;
}

/** What a question has found stays in memory also when the lists where it was found are let go. */
export function refuseTooMuch(c: Context, bytesFound: number): void {
  if (bytesFound > c.settings.memory / 3) throw new Refusal('BAD_REQUEST', 'REFUSALS.TOO_MUCH_TO_LOOK_THROUGH');
}
