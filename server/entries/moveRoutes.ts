/*
 * Moves or copies selected entries into another list, and suggests for the next time how the
 * fields pair and which list to take. Planning remembers the caller's pairing, gives each entry
 * its new uuid and cuts the selection into portions. Making then handles the given pairs: it reads
 * the request and its rights again, sets aside what has already arrived, and transfers the rest
 * list by list. The two reading routes answer from the remembered pairings.
 */
import { mapValues, partition, pickBy } from 'es-toolkit';
import { activityTypes } from '@/shared/constants/activityTypes';
import { moveEntries } from '@/shared/entries/moveEntries';
import { canCarry, type FieldMap, leaveBehind, pairFields } from '@/shared/entries/pairFields';
import { putEntry } from '@/shared/entries/WriteContext';
import type { IsoTime } from '@/shared/records/base';
import type { Element } from '@/shared/records/element';
import type { SavedEntry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { newUuids } from '@/shared/uuid';
import { recordActivities } from '../activities/recordActivity';
import type { Change, UserChange } from '../core/change';
import { Refusal } from '../core/Refusal';
import { flag, isRecord, nullable } from '../core/shapes';
import { isUuid, table } from '../core/table';
import { fieldsAsSeenBy, readableChildList } from '../fields/fieldsAsSeenBy';
import { isOfType, schemaOf } from '../fields/schemaOf';
import { checked } from '../http/readInput';
import { longRoute, route } from '../http/route';
import { lists } from '../lists/tables';
import { mayInList, requireList } from '../sharing/rights';
import { editEntries, type ListEdit } from './editEntries';
import { entriesMoved, entryCopied } from './entryEvents';
import { inPortions } from './inPortions';
import { answerWith, entryMoves, requireEntry } from './presentEntry';
import { presentGroups, selectedIds, type Selecting } from './selectEntries';

/**
 * One person's pairing from one list to another. The direction counts: Home to Work and Work to
 * Home are two rows.
 */
interface FieldPairing {
  id: number;
  userId: number;
  listId: number;
  targetListId: number;
  /** Null while the fields were only ever paired by the rules. */
  chosenMap: FieldMap | null;
  updated_at: IsoTime;
}

const fieldPairings = table<FieldPairing>('fieldPairings');

const uuidMap = nullable({
  type: 'object',
  // Null is allowed as a value: a field mapped to null is paired with nothing, and an entry mapped
  // to null gets a new uuid.
  customCheck: (map: unknown) => isRecord(map) && Object.values(map).every(uuid => uuid === null || isUuid(uuid)),
});

/** Without the fields that were deleted since the map was chosen. */
function withLiveFields(c: Change, chosen: FieldMap, listId: number, targetListId: number): FieldMap {
  const fields = [listId, targetListId].flatMap(id => schemaOf(c, id).allElements);
  // Only a field that is known and marked as deleted counts here. A null target matches no field
  // and so stays null.
  const isDeleted = (uuid: string | null) => fields.some(field => field.uuid === uuid && field.deprecated_at);
  // A deleted source field drops out of the map, while a deleted target leaves its source paired
  // with null. With `a` and `y` deleted, { a: x, b: y } becomes { b: null }.
  const fromLive = pickBy(chosen, (_, from) => !isDeleted(from)) as FieldMap;
  return mapValues(fromLive, to => (isDeleted(to) ? null : to));
}

interface Transfer {
  /** Entries of one list, each with the uuid of its new entry. */
  pairs: { from: SavedEntry; uuid: string }[];
  /**
   * Empty for entries that meanwhile stand in a list other than the named one; their fields are
   * paired by the rules alone.
   */
  chosenMap: FieldMap;
  isCopy: boolean;
}

/**
 * Writes the entries first and reads them back afterwards, because the move records, events and
 * activities all need them as they were saved. Returns the new entries.
 */
function transfer(c: Change, source: List, target: List, { pairs, chosenMap, isCopy }: Transfer): SavedEntry[] {
  const { elements } = schemaOf(c, source.id);
  // A copy must not become a window into a list that its maker cannot read.
  const isClosed = (field: Element) => isOfType(field, 'References') && !readableChildList(c, c.user?.id, field);
  // The closed fields are spread last, so that they win even over a pairing that the caller chose.
  const fieldMap = {
    ...pairFields(elements, schemaOf(c, target.id).elements, chosenMap),
    ...(isCopy && leaveBehind(elements.filter(isClosed))),
  };
  const listEntryUuidMap = Object.fromEntries(pairs.map(({ from, uuid }) => [from.uuid, uuid]));
  const work = (edit: ListEdit) => {
    const there = edit.other(target.id);
    const made = moveEntries(edit, there, {
      listEntryUuidMap,
      suggestionsMap: fieldMap,
      deprecateSourceEntries: !isCopy,
    });
    // Comments stay with the original, so the copy starts to count from zero.
    if (isCopy) for (const entry of made) putEntry(there, entry, { comment_count: 0 });
  };
  editEntries(c, source.id, work, { isQuiet: true });

  const moves = pairs.map(({ from, uuid }) => ({ from, to: requireEntry(c, target.id, uuid) }));
  if (isCopy) for (const copy of moves) entryCopied.emit(c, copy);
  else {
    const places = { fromListId: source.id, toListId: target.id, fieldMap };
    const uuids = moves.map(({ from, to }) => ({ fromUuid: from.uuid, toUuid: to.uuid }));
    // By these rows a request that still names the old entry finds the new one. A copy gets none,
    // as its original is still there.
    entryMoves(c).insertAll(uuids, places);
    entriesMoved.emit(c, { moves, fieldMap });
  }
  const arrived = moves.map(({ to }) => to);

  const changedData = {
    listFrom: { name: source.name, shortId: source.shortId },
    listTo: { name: target.name, shortId: target.shortId },
    listEntryFrom: { isListEntryDeprecated: !isCopy },
  };
  const record = (list: List, type: number, entries: SavedEntry[]) =>
    recordActivities(
      c,
      list,
      entries.map(entry => ({ type, entry, changedData })),
    );
  // Read again after the edit, which has put the originals in the trash. A copy takes nothing from
  // the source list, so nothing is recorded there.
  const left = isCopy ? [] : pairs.map(({ from }) => requireEntry(c, source.id, from.uuid));
  record(source, activityTypes.TYPE.DEPRECATED_AT, left);
  record(target, activityTypes.TYPE.CREATED_AT, arrived);
  return arrived;
}

function rememberPairing(c: UserChange, listId: number, targetListId: number, chosen: FieldMap) {
  const pair = { userId: c.user.id, listId, targetListId };
  // An empty map is no choice, and is not stored as one.
  const chosenMap = Object.keys(chosen).length ? chosen : undefined;
  const known = fieldPairings(c).first(pair);
  if (known) fieldPairings(c).update(known.id, { chosenMap });
  else fieldPairings(c).insert({ ...pair, chosenMap });
}

type Moving = Selecting & { params: { targetListAllId: string } };

/**
 * Called for the plan and again in each `make`, so a right that is withdrawn in between stops the
 * rest of a long move.
 */
function readMove(c: Moving) {
  const body = checked(c.uncheckedBody, { suggestionsMap: uuidMap, deprecateSourceEntries: nullable(flag) });
  const target = requireList(c, c.params.targetListAllId, 'createListEntries');
  // Only an explicit false makes a copy. Without the flag, or with null, the entries move, and the
  // caller then also needs the right to trash them in the source list.
  const isCopy = body.deprecateSourceEntries === false;
  if (!isCopy) requireList(c, c.list.id, 'deprecateListEntries');
  return {
    target,
    isCopy,
    chosen: withLiveFields(c, (body.suggestionsMap as FieldMap | undefined) ?? {}, c.list.id, target.id),
  };
}

export const moveRoutes = [
  longRoute('PUT lists/:listAllId/moveToList/:targetListAllId', {
    /** The selected entries, each with the uuid of its new one. */
    plan(c) {
      const { target, chosen } = readMove(c);
      rememberPairing(c, c.list.id, target.id, chosen);
      const given = c.body({ listEntryUuidMap: uuidMap }).listEntryUuidMap ?? {};
      const portions = inPortions(c, selectedIds(c, 'shouldMoveAll')).map(ids => {
        const uuids = newUuids(ids.length);
        // The map is looked up by the id as the request names it. Entries that it leaves out take
        // the new uuid at their own position.
        return ids.map((id, index) => ({ id, uuid: given[id] ?? uuids[index]! }));
      });
      const pairs = portions.flat();
      // Compared across all portions, since a uuid given twice in different portions would
      // otherwise come to light only after some entries had moved. Three pairs with two distinct
      // uuids are refused.
      if (new Set(pairs.map(({ uuid }) => uuid)).size < pairs.length) throw new Refusal('BAD_REQUEST');
      return portions;
    },
    make(c, pairs) {
      const { target, isCopy, chosen } = readMove(c);
      // Keyed by the id as it was named, because an entry that has moved on since is found under
      // another uuid.
      const uuidOf = new Map(pairs.map(({ id, uuid }) => [id, uuid]));
      const groups = presentGroups(c, [...uuidOf.keys()], isCopy ? 'getListEntries' : 'deprecateListEntries');
      // Within a long change a portion may come up empty, as others can delete or move its entries
      // meanwhile. A request in one piece has then found nothing at all.
      if (!groups.length && !c.portion) throw new Refusal('NOT_FOUND');
      const moved = groups.flatMap(({ listId, selected }) => {
        const transfers = selected.map(({ entry, namedAs }) => ({ from: entry, uuid: uuidOf.get(namedAs)! }));
        // An earlier try may have been refused midway.
        const [arrived, waiting] = partition(transfers, ({ from, uuid }) => from.uuid === uuid);
        // The chosen map speaks of the fields of the named list, and means nothing for entries
        // found in another.
        const chosenMap = listId === c.list.id ? chosen : {};
        const order = { pairs: waiting, chosenMap, isCopy };
        return [
          ...arrived.map(({ from }) => from),
          ...(waiting.length ? transfer(c, schemaOf(c, listId).list, target, order) : []),
        ];
      });
      return answerWith(c, moved);
    },
  }),

  route('GET lists/:listAllId/elementMappingSuggestions/:targetListAllId', c => {
    const target = schemaOf(c, requireList(c, c.params.targetListAllId, 'getListElements').id);
    const sources = schemaOf(c, c.list.id).elements;
    const known = fieldPairings(c).first({ userId: c.user.id, listId: c.list.id, targetListId: target.list.id });
    const chosenMap = known?.chosenMap;
    const stillChosen = sources.map(from => {
      const to = target.elementByUuid.get(chosenMap?.[from.uuid] ?? '');
      // A chosen pair lapses when its target is gone or can no longer take the values. The field
      // is then shown as unpaired, not paired anew by the rules.
      return [from.uuid, to && canCarry(from, to) ? to.uuid : null];
    });
    return {
      suggestionsMap: chosenMap ? Object.fromEntries(stillChosen) : pairFields(sources, target.elements),
      suggestionsMap_updated_at: chosenMap ? known.updated_at : undefined,
      sourceListElements: fieldsAsSeenBy(c, c.user.id, sources),
      targetListElements: fieldsAsSeenBy(c, c.user.id, target.elements),
    };
  }),

  route('GET lists/:listAllId/lastTargetList', c => {
    // Only the latest target is considered. If it is gone, or the caller may no longer create
    // entries in it, no older one is suggested instead.
    const [last] = fieldPairings(c).all({ userId: c.user.id, listId: c.list.id }, 'updated_at DESC LIMIT 1');
    const list = last && lists(c).get(last.targetListId);
    return list && mayInList(c, c.user.id, list, 'createListEntries') ? list : undefined;
  }),
];
