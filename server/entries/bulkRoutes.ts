/*
 * Serves the routes that trash, restore, delete, copy or change many entries in one call. In each
 * route `plan` turns the selection into steps of limited size, and `make` carries out one step.
 * Between the two, entries may have moved to other lists, so most steps look their ids up again
 * and work through them list by list. What the copies and field changes count is collected in
 * `counts`, from which `tellCounts` records activities.
 */
import { chunk, groupBy, pick, sumBy } from 'es-toolkit';
import { activityTypes } from '@/shared/constants/activityTypes';
import { applyBulkAction, type BulkChange, planBulkAction } from '@/shared/entries/applyBulkAction';
import { copyEntries } from '@/shared/entries/copyEntries';
import { hasRoomEverywhere } from '@/shared/entries/entryOrder';
import { getPrimaryColumn } from '@/shared/entries/getPrimaryColumn';
import { evenPlaces } from '@/shared/entries/reorderEntry';
import { restoreEntries } from '@/shared/entries/restoreEntries';
import { type Place, storePlaces } from '@/shared/entries/storeOrder';
import { type UpdateAction, updateEntry } from '@/shared/entries/updateEntry';
import type { EntryValues, SavedEntry } from '@/shared/records/entry';
import { recordActivity } from '../activities/recordActivity';
import { atOnce } from '../core/atOnce';
import { toldOnce } from '../core/portion';
import { Refusal } from '../core/Refusal';
import { anything, count, flag, nullable, oneOf } from '../core/shapes';
import { convertWaitingValues, valueForFormerType } from '../fields/convertWaitingValues';
import { requireField, schemaOf } from '../fields/schemaOf';
import { checked } from '../http/readInput';
import { longRoute, type PlannedCall } from '../http/route';
import { lists } from '../lists/tables';
import { admitValues } from './admitValues';
import { editEntries } from './editEntries';
import { entryCopied } from './entryEvents';
import { growthByBulkChange } from './growthByBulkChange';
import { inPortions } from './inPortions';
import { answerWith, findEntry, movedAway, requireEntry } from './presentEntry';
import { readValues } from './readValues';
import { deleteForGood, moveToTrash } from './removeEntries';
import { presentGroups, selectedIds, type SelectedGroup, type Selecting } from './selectEntries';
import { wasDeleted } from './storedEntries';

const { TYPE } = activityTypes;

const counts = toldOnce<{ listId: number; type: number; count: number }>('bulkCounts');

const tellCounts = counts.by((c, news) => {
  // One activity for each list and type: counts of 40, 40 and 20 become a single one of 100. The
  // space keeps list 1 with type 23 apart from list 12 with type 3.
  for (const group of Object.values(groupBy(news, ({ listId, type }) => `${listId} ${type}`))) {
    const { listId, type } = group[0]!;
    const bulk_rowcount = sumBy(group, ({ count }) => count);
    const list = lists(c).find(listId);
    // A list that is gone by now, or a sum of zero, leaves no activity.
    if (bulk_rowcount && list) recordActivity(c, list, { type, isBulk: true, bulk_rowcount });
  }
});

/** Nothing is written yet. */
const portionsPerTrial = 10;

/**
 * The bulk action `set` is the update action `replace`. The bulk action `replace`, which swaps one
 * value for another, has no counterpart here, so it must be ruled out before a lookup.
 */
const updateActions = { set: 'replace', add: 'append', remove: 'remove' } as const;

/**
 * For a value of a type that the field had before. It is converted for each entry by itself, since the result can
 * depend on what the entry holds.
 */
function writeWaiting(c: Selecting, { listId, selected }: SelectedGroup, given: EntryValues, action: UpdateAction) {
  // All values are converted and checked before the edit starts, so a refusal for one entry leaves
  // its whole group unwritten.
  const writes = selected.map(({ entry, translate }) => {
    const converted = convertWaitingValues(c, c.list.id, given, { action, held: entry });
    const values = translate(readValues(schemaOf(c, c.list.id), converted));
    // Values to be removed are not checked, as they may name something that has gone. With `held`,
    // what the entry already has is let through, such as a label that was deprecated since.
    return { entry, values: action === 'remove' ? values : admitValues(c, listId, values, { held: entry }) };
  });
  const entries = editEntries(c, listId, edit =>
    writes.map(({ entry, values }) => updateEntry(edit, entry.uuid, values, action) as SavedEntry),
  );
  counts.add(c, { listId, type: TYPE.BULK_COUNT, count: entries.length });
  return entries;
}

type BulkCall = PlannedCall<'PUT lists/:listAllId/elements/:elementAllId/entries/filter/:bulkAction'>;

/**
 * Read in `plan` and again in `make`, since a step carries only its ids and whether it is a trial.
 */
const readBulkChange = ({ params, body }: BulkCall) => ({
  ...body({ returnLimit: nullable(count), value: anything, replaceWith: anything }),
  ...checked(params as Pick<BulkChange, 'bulkAction'>, { bulkAction: oneOf(['set', 'add', 'remove', 'replace']) }),
});

export const bulkRoutes = [
  tellCounts,

  longRoute('POST lists/:listAllId/entries/delete/filter', {
    plan: c => inPortions(c, selectedIds(c, 'shouldDeleteAll')).reverse(),
    make(c, ids) {
      const { removeEntriesFromReferences } = c.body({ removeEntriesFromReferences: nullable(flag) });
      const groups = presentGroups(c, ids, 'deprecateListEntries');
      const trashed = groups.flatMap(({ listId, uuids }) => moveToTrash(c, listId, uuids, removeEntriesFromReferences));
      return answerWith(c, trashed);
    },
  }),

  longRoute('POST lists/:listAllId/deprecated-entries/restore/filter', {
    plan(c) {
      const { shouldRestoreAll } = c.body({ shouldRestoreAll: nullable(flag) });
      const ids = selectedIds(c, 'shouldRestoreAll', { inTrash: true });
      // "All" means this list's trash, and not that of the lists into which some of it has moved.
      const movedIds = new Set<string | number>(shouldRestoreAll ? movedAway(c, c.list.id, ids.map(String)) : []);
      // Entries that were named one by one all pass, since the set is filled only for
      // `shouldRestoreAll`.
      return inPortions(
        c,
        ids.filter(id => !movedIds.has(id)),
      );
    },
    make(c, ids) {
      const groups = presentGroups(c, ids, 'deprecateListEntries');
      const restored = groups.flatMap(({ listId, uuids }) =>
        editEntries(c, listId, edit => restoreEntries(edit, uuids)),
      );
      return answerWith(c, restored);
    },
  }),

  longRoute('POST lists/:listAllId/deprecated-entries/delete/filter', {
    plan: c => inPortions(c, selectedIds(c, 'shouldDeleteAll', { inTrash: true })),
    make(c, ids) {
      // What was already deleted for good is passed over, so that a repeated call does not fail on
      // it.
      const named = ids.filter(id => !wasDeleted(c, String(id))).map(id => requireEntry(c, c.list.id, id));
      // Two ids can lead to the same entry, which must count once. Entries that are not in the
      // trash are left alone.
      const trashed = [...new Set(named)].filter(entry => entry.deprecated_at);
      // The answer is made before the deletion, while the entries can still be read.
      const answer = answerWith(c, trashed);
      deleteForGood(c, c.list.id, trashed);
      // A long change reads its entries again at its end. Of these it tells which they were.
      return c.portion ? answer.map(entry => pick(entry, ['id', 'shortId', 'uuid', 'listId']) as SavedEntry) : answer;
    },
  }),

  longRoute('POST lists/:listAllId/entries/copy/filter', {
    plan(c) {
      const portions = inPortions(c, selectedIds(c, 'shouldCopyAll')).map(ids => ({ ids, places: [] as Place[] }));
      if (portions.length < 2) return portions;
      // This edit only works out the new places. They are needed where the order lacks room for
      // copies between its entries.
      const places = editEntries(c, c.list.id, edit => (hasRoomEverywhere(edit.entries) ? [] : evenPlaces(edit)));
      // The places come first, so that the order is spread out before the first copy goes in. A
      // step has either places or ids, never both.
      return [...chunk(places, atOnce.records).map(some => ({ ids: [], places: some })), ...portions];
    },
    make(c, { ids, places: newPlaces }) {
      if (newPlaces.length) editEntries(c, c.list.id, edit => storePlaces(edit, newPlaces));
      return presentGroups(c, ids, 'createListEntries').flatMap(({ listId, selected }) => {
        const originals = selected.map(({ entry }) => entry);
        const copies = editEntries(c, listId, edit => copyEntries(edit, originals), { isQuiet: true });
        // Copies and originals are paired by position, so both must be in the same order. Each
        // copy is read again, because what the edit returned is from before its cascades and
        // times.
        for (const [index, { uuid }] of copies.entries())
          entryCopied.emit(c, { from: originals[index]!, to: findEntry(c, listId, uuid)! });
        counts.add(c, { listId, type: TYPE.COPIED_AT, count: copies.length });
        return answerWith(c, copies);
      });
    },
  }),

  longRoute('PUT lists/:listAllId/elements/:elementAllId/entries/filter/:bulkAction', {
    plan(c) {
      const ids = selectedIds(c, 'selectAll');
      // Without a selection there are no steps, and the field is not even looked up.
      if (!ids.length) return [];
      const field = requireField(schemaOf(c, c.list.id), c.params.elementAllId);
      const portions = inPortions(c, ids, growthByBulkChange(c, ids, field, readBulkChange(c)));
      // A text that would become too long is found before any is changed. Who tries again would add to the others twice.
      const trials = portions.length > 1 ? chunk(portions, portionsPerTrial) : [];
      // All trials run before the first write. 25 portions give 3 trials, of 10, 10 and 5
      // portions, and then 25 steps that write.
      return [
        ...trials.map(some => ({ ids: some.flat(), isTrial: true })),
        ...portions.map(some => ({ ids: some, isTrial: false })),
      ];
    },
    make(c, { ids, isTrial }) {
      const { bulkAction, ...body } = readBulkChange(c);
      const schema = schemaOf(c, c.list.id);
      const named = requireField(schema, c.params.elementAllId);
      const present = (some: typeof ids) => presentGroups(c, some, 'updateListEntries');
      // The entries of a group are in one list, so the first one answers for all of them. A group
      // must not be empty.
      const hasField = ({ selected }: SelectedGroup) => selected[0]!.fieldFor(named) !== undefined;
      const found = present(ids);
      // What has moved to a list without the field is left out, unless nothing else is selected.
      const groups = found.filter(hasField);
      // A later step of a long change must not refuse, since earlier ones may have written. Only a
      // trial or an undivided change does.
      const mayBeRefused = found.length && !groups.length && (isTrial || !c.portion);
      // The entries of this step may all have moved while others still have the field, so the
      // whole selection is looked through before refusing.
      if (mayBeRefused && !present(selectedIds(c, 'selectAll')).some(hasField))
        throw new Refusal('NOT_FOUND', 'REFUSALS.ENTRY_LACKS_FIELD');
      // With a limit of 50 and 40 entries already answered, 10 are left. Below zero, `slice` would
      // cut entries off the end instead of returning none.
      const limit = Math.max(0, (body.returnLimit ?? Infinity) - (c.portion?.answered ?? 0));
      const waiting =
        bulkAction === 'set' || Array.isArray(body.value)
          ? valueForFormerType(c, named, body.value ?? null)
          : undefined;
      if (waiting && bulkAction !== 'replace') {
        const written = isTrial
          ? []
          : groups.flatMap(group => writeWaiting(c, group, waiting, updateActions[bulkAction]));
        return answerWith(c, written.slice(0, limit));
      }

      const changed = groups.flatMap(({ listId, uuids, selected }) => {
        const { fieldFor, translate } = selected[0]!;
        const element = fieldFor(named)!;
        const key = getPrimaryColumn({ listElement: element });
        // Lists of items are read under the field that the call names, then translated to the
        // field of the group's own list and taken from there by `key`. Other values pass
        // unchanged.
        const read = (given: unknown, isAdded: boolean) => {
          if (!Array.isArray(given)) return given;
          const values = translate(readValues(schema, { [getPrimaryColumn({ listElement: named })]: given }));
          return (isAdded ? admitValues(c, listId, values) : values)[key];
        };
        // What `remove` and `replace` look for is not checked, so a label that is no longer
        // offered can still be taken out. What comes in its place is checked.
        const value = read(body.value, bulkAction === 'set' || bulkAction === 'add');
        const change = { bulkAction, value, replaceWith: read(body.replaceWith, true) };
        if (isTrial) {
          // The planned result is dropped. A trial matters only for the refusal that it may throw.
          editEntries(c, listId, edit => planBulkAction(edit, uuids, element, change));
          return [];
        }
        const entries = editEntries(c, listId, edit => applyBulkAction(edit, uuids, element, change), { bulkAction });
        counts.add(c, { listId, type: TYPE.BULK_COUNT, count: entries.length });
        return entries;
      });
      // The limit shortens the answer alone: all changed entries are written and counted.
      return answerWith(c, changed.slice(0, limit));
    },
  }),
];
