import { mapValues as mapEach, pick } from 'es-toolkit';
import type { PermissionName } from '@/shared/constants/roles';
import { mapValues } from '@/shared/entries/moveEntries';
import type { FieldMap } from '@/shared/entries/pairFields';
import type { AllId } from '@/shared/records/base';
import type { Element } from '@/shared/records/element';
import type { Entry, EntryValues, SavedEntry } from '@/shared/records/entry';
import type { Caller } from '../core/change';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { isUuid, table } from '../core/table';
import { schemaOf } from '../fields/schemaOf';
import { type Asking, mayInList, requireList } from '../sharing/rights';
import { entriesAsSeenBy } from './entriesAsSeenBy';
import { entriesOf, entryOf } from './HeldEntries';
import { findStoredUuid, wasDeleted } from './storedEntries';

interface EntryMove {
  id: number;
  fromUuid: string;
  fromListId: number;
  toUuid: string;
  toListId: number;
  fieldMap: FieldMap;
}

export const entryMoves = table<EntryMove>('entryMoves');

/** The next move of an entry. It is a later one, since in databases of earlier servers the moves can form a ring. */
const moveAfter = (c: Context, { id, toUuid }: EntryMove): EntryMove | undefined =>
  entryMoves(c).select('WHERE fromUuid = ? AND id > ? ORDER BY id LIMIT 1', [toUuid, id])[0];

/** Those of the uuids whose entries have moved from this list to another. */
export const movedAway = (c: Context, fromListId: number, uuids: string[]): string[] =>
  c.db.column('SELECT fromUuid FROM entryMoves WHERE fromListId = ? AND fromUuid IN (SELECT value FROM json_each(?))', [
    fromListId,
    JSON.stringify(uuids),
  ]);

/** The entry of this list with that id, short id or uuid, trashed or not. It does not follow moves. */
export function findEntry(c: Context, listId: number, allId: AllId): SavedEntry | undefined {
  const uuid = isUuid(allId) ? allId : findStoredUuid(c, allId);
  return uuid === undefined ? undefined : entriesOf(c, listId).get(uuid);
}

export function requireEntry(c: Context, listId: number, allId: AllId): SavedEntry {
  const entry = findEntry(c, listId, allId);
  if (!entry) throw new Refusal('NOT_FOUND');
  return entry;
}

/** The entry to which an action applies: the one that it names, or the one that has taken over since. */
export interface PresentEntry {
  entry: SavedEntry;
  /** Values that were written for the named list, under the fields and labels of the entry's own. */
  translate(values: EntryValues): EntryValues;
  /** The field that has taken over from one of the named list. */
  fieldFor(element: Element): Element | undefined;
}

/**
 * Follows an entry of a list through all its moves. Where it has arrived in another list, the caller needs `permission`
 * there too. Undefined when it was deleted for good; a request that names an entry of another list is refused.
 */
export function findPresentEntry(
  c: Asking & Pick<Caller, 'portion'>,
  listId: number,
  allId: AllId,
  permission: PermissionName,
): PresentEntry | undefined {
  const named = findEntry(c, listId, allId);
  const uuid = named?.uuid ?? String(allId);
  // Only an entry in the trash, or one that is gone, can have been moved.
  let move = named && !named.deprecated_at ? undefined : entryMoves(c).first({ fromUuid: uuid, fromListId: listId });
  if (!move && !named && !wasDeleted(c, uuid)) throw new Refusal('NOT_FOUND');

  let entry = named;
  let fieldMap = move?.fieldMap ?? {};
  while (move) {
    const next = moveAfter(c, move);
    if (next) fieldMap = mapEach(fieldMap, field => next.fieldMap[field ?? ''] ?? null);
    else entry = entryOf(c, move.toListId, move.toUuid);
    move = next;
  }
  if (!entry) return undefined;
  if (entry.listId === listId) return { entry, translate: values => values, fieldFor: element => element };

  // A long change does not end halfway because somebody moves one of its entries to where the caller may not change it.
  if (c.portion && !mayInList(c, c.user?.id, schemaOf(c, entry.listId).list, permission)) return undefined;
  requireList(c, entry.listId, permission);
  const [source, target] = [schemaOf(c, listId), schemaOf(c, entry.listId)];
  return {
    entry,
    translate: values => ({ ...pick(values, ['checklists']), ...mapValues(values as Entry, source, target, fieldMap) }),
    fieldFor: element => target.elementByUuid.get(fieldMap[element.uuid] ?? ''),
  };
}

export function presentEntry(c: Asking, listId: number, allId: AllId, permission: PermissionName): PresentEntry {
  const present = findPresentEntry(c, listId, allId, permission);
  if (!present) throw new Refusal('NOT_FOUND', 'REFUSALS.ENTRY_WAS_DELETED');
  return present;
}

/** These entries, of any lists that the caller may read, as they now stand and as the caller may see them. */
export const answerWith = (c: Asking, entries: readonly Pick<Entry, 'listId' | 'uuid'>[]): SavedEntry[] =>
  [...new Set(entries.map(entry => entry.listId))].flatMap(listId => {
    const held = entriesOf(c, listId);
    const present = entries.flatMap(entry => (entry.listId === listId && held.get(entry.uuid)) || []);
    return entriesAsSeenBy(c, c.user?.id, present);
  });

export const answerWithOne = (c: Asking, entry: Pick<Entry, 'listId' | 'uuid'>) => answerWith(c, [entry])[0]!;
