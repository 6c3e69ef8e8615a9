import { sumBy } from 'es-toolkit';
import { isLive } from '@/shared/entries/EntryTable';
import type { EntryTest } from '@/shared/filters/compileTerm';
import type { SavedEntry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { atOnce } from '../core/atOnce';
import { firstInOrder } from '@/shared/sorting/firstInOrder';
import type { EntryOrder } from '@/shared/sorting/compileOrder';
import type { Caller } from '../core/change';
import { type Context, perServer } from '../core/Context';
import { inLine } from '../core/inLine';
import { Refusal } from '../core/Refusal';
import { heldUpFor, nextTurn } from '../core/turns';
import { bytesInMemory } from '../entries/bytesInMemory';
import { maskFor } from '../entries/entriesAsSeenBy';
import { entriesInTurns, isHeld, makeRoomForFound } from '../entries/HeldEntries';
import { lengthsInList } from '../entries/storedEntries';
import { isVisitor } from '../fields/fieldsAsSeenBy';
import { schemaOf } from '../fields/schemaOf';
import type { Exchange } from '../http/identifyCaller';
import { untilTaken } from '../http/untakenAnswers';
import { lists } from '../lists/tables';
import { mayInList } from '../sharing/rights';

export type Reader = Context & Caller;

/** Of the lists that must be read, or of as many of them as are too much already. */
async function bytesToRead(c: Context, listIds: readonly number[]): Promise<number> {
  let bytes = 0;
  for (const listId of listIds) {
    if (isHeld(c, listId)) continue;
    for (const length of lengthsInList(c, listId)) {
      bytes += length;
      if (isTooMuch(c, bytes)) return bytes;
      if (heldUpFor(c) > atOnce.timeOfQuestion) await nextTurn(c);
    }
  }
  return bytes;
}

/** What the questions that wait for no others are reading now, all of them together. */
const besideTheLine = perServer(() => ({ bytes: 0 }));

/**
 * Questions across lists give others a turn between any two entries. Those for which much must be read go one after the
 * other: together they would need the memory for what each has found, and the next one may find in memory what the last
 * has read. So do the questions of one person, whose answers may be long.
 */
export function acrossLists<Answer>(
  c: Reader & { http: Exchange },
  listIds: readonly number[],
  ask: () => Promise<Answer>,
): Promise<Answer> {
  return inLine(c, `questions of ${c.user?.id ?? c.http.request.ip}`, async () => {
    await untilTaken(c, c, c.http);
    const bytes = await bytesToRead(c, listIds);
    const beside = besideTheLine(c);
    if (!isTooMuch(c, beside.bytes + bytes)) {
      beside.bytes += bytes;
      try {
        return await ask();
      } finally {
        beside.bytes -= bytes;
      }
    }
    return inLine(c, 'questions', () => {
      if (c.http.request.raw.socket.destroyed) throw new Refusal('BAD_REQUEST', 'The sender has gone.');
      return ask();
    });
  });
}

/** In bytes, on the way to an answer. */
export const mostFound = (c: Context): number => c.settings.memory / 3;

export const tooMuch = () => new Refusal('BAD_REQUEST', 'REFUSALS.TOO_MUCH_TO_LOOK_THROUGH');

/** Undefined once the list is gone or closed to the reader. */
export function readableList(c: Reader, listId: number): List | undefined {
  const list = lists(c).find(listId);
  return list && mayInList(c, c.user?.id, list, 'getListEntries', { orPublished: true }) ? list : undefined;
}

/**
 * The entries of a list for which this is true, as the caller sees them, for members with the trash; or only the `first` of
 * them, and how many there are. Since others have their turns meanwhile, the caller's rights are checked again and again.
 * `bytes` is what the question has already found in other lists: all of it together may take a third of the memory.
 */
export async function findInList(
  c: Reader,
  listId: number,
  matches: EntryTest,
  first?: { order: EntryOrder; count: number; bytes?: number },
): Promise<{ total: number; found: SavedEntry[] }> {
  const before = first?.bytes ?? 0;
  const most = mostFound(c) - before;
  let [total, found, bytes]: [number, SavedEntry[], number] = [0, [], 0];
  for await (const entries of entriesInTurns(c, listId)) {
    const list = readableList(c, listId);
    if (!list) return { total: 0, found: [] };
    const mask = maskFor(c, c.user?.id, schemaOf(c, listId));
    const isLimited = isVisitor(c, c.user?.id, list);
    const matching: SavedEntry[] = [];
    for (const entry of entries) {
      if (isLimited && !isLive(entry)) continue;
      const shown = mask ? mask(entry) : entry;
      if (matches(shown)) matching.push(shown);
      if (heldUpFor(c) > atOnce.timeOfQuestion) await nextTurn(c);
    }
    total += matching.length;
    found = found.concat(matching);
    const isCut = first && found.length > 4 * first.count;
    if (isCut) found = firstInOrder(found, first.order, first.count);
    // Of a list that is held, they take no further memory. Once it is let go, all of them count.
    if (isHeld(c, listId)) bytes = Infinity;
    else if ((bytes = isCut ? sumBy(found, bytesInMemory) : bytes + sumBy(matching, bytesInMemory)) > most) {
      if (first) found = firstInOrder(found, first.order, first.count);
      bytes = sumBy(found, bytesInMemory);
      if (bytes > most) throw tooMuch();
    }
    if (isTooMuch(c, before + bytes)) makeRoomForFound(c, listId, before + bytes);
  }
  return { total, found };
}

/** What a question has found stays in memory until it is printed, also when the lists where it was found are let go. */
export const isTooMuch = (c: Context, bytesFound: number): boolean => bytesFound > c.settings.memory / 16;
