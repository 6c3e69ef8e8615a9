import { activityTypes } from '@/shared/constants/activityTypes';
import { applyBulkAction, type BulkChange } from '@/shared/entries/applyBulkAction';
import { copyOfValues } from '@/shared/entries/copyOfValues';
import { addEntry } from '@/shared/entries/createEntry';
import { getPrimaryColumn } from '@/shared/entries/getPrimaryColumn';
import { editOutlines } from '@/shared/entries/OutlineEdit';
import { restoreEntries } from '@/shared/entries/restoreEntries';
import { type UpdateAction, updateEntry } from '@/shared/entries/updateEntry';
import type { EntryValues, SavedEntry } from '@/shared/records/entry';
import { recordActivity } from '../activities/recordActivity';
import type { Change } from '../core/change';
import { Refusal } from '../core/Refusal';
import { anything, count, flag, nullable, oneOf } from '../core/shapes';
import { convertWaitingValues, valueForFormerType } from '../fields/convertWaitingValues';
import { requireField, schemaOf } from '../fields/schemaOf';
import { checked } from '../http/readInput';
import { route } from '../http/route';
import { admitValues } from './admitValues';
import { editEntries, type ListEdit } from './editEntries';
import { entryCopied } from './entryEvents';
import { answerWith, entryMoves, findEntry, requireEntry } from './presentEntry';
import { readValues } from './readValues';
import { deleteForGood, moveToTrash } from './removeEntries';
import { presentGroups, selectedIds, type SelectedGroup, type Selecting } from './selectEntries';
import { wasDeleted } from './storedEntries';

const { TYPE } = activityTypes;

function recordCount(c: Change, listId: number, type: number, { length }: unknown[]) {
  if (length) recordActivity(c, schemaOf(c, listId).list, { type, isBulk: true, bulk_rowcount: length });
}

const updateActions = { set: 'replace', add: 'append', remove: 'remove' } as const;

/**
 * For a value of a type that the field had before. It is converted for each entry by itself, since the result can
 * depend on what the entry holds.
 */
function writeWaiting(c: Selecting, { listId, selected }: SelectedGroup, given: EntryValues, action: UpdateAction) {
  const writes = selected.map(({ entry, translate }) => {
    const converted = convertWaitingValues(c, c.list.id, given, { action, held: entry });
    const values = translate(readValues(schemaOf(c, c.list.id), converted));
    return { entry, values: action === 'remove' ? values : admitValues(c, listId, values, { held: entry }) };
  });
  const entries = editEntries(c, listId, edit =>
    writes.map(({ entry, values }) => updateEntry(edit, entry.uuid, values, action) as SavedEntry),
  );
  recordCount(c, listId, TYPE.BULK_COUNT, entries);
  return entries;
}

export const bulkRoutes = [
  route('POST lists/:listAllId/entries/delete/filter', c => {
    const { removeEntriesFromReferences } = c.body({ removeEntriesFromReferences: nullable(flag) });
    const groups = presentGroups(c, selectedIds(c, 'shouldDeleteAll'), 'deprecateListEntries');
    const trashed = groups.flatMap(({ listId, uuids }) => moveToTrash(c, listId, uuids, removeEntriesFromReferences));
    return answerWith(c, trashed);
  }),

  route('POST lists/:listAllId/deprecated-entries/restore/filter', c => {
    const { shouldRestoreAll } = c.body({ shouldRestoreAll: nullable(flag) });
    const ids = selectedIds(c, 'shouldRestoreAll', { inTrash: true });
    const isUnmoved = (id: string | number) => !entryMoves(c).count({ fromUuid: String(id) });
    // "All" means this list's trash, and not that of the lists into which some of it has moved.
    const groups = presentGroups(c, shouldRestoreAll ? ids.filter(isUnmoved) : ids, 'deprecateListEntries');
    const restored = groups.flatMap(({ listId, uuids }) => editEntries(c, listId, edit => restoreEntries(edit, uuids)));
    return answerWith(c, restored);
  }),

  route('POST lists/:listAllId/deprecated-entries/delete/filter', c => {
    const named = selectedIds(c, 'shouldDeleteAll', { inTrash: true })
      .filter(id => !wasDeleted(c, String(id)))
      .map(id => requireEntry(c, c.list.id, id));
    const trashed = [...new Set(named)].filter(entry => entry.deprecated_at);
    const answer = answerWith(c, trashed);
    deleteForGood(c, c.list.id, trashed);
    return answer;
  }),

  route('POST lists/:listAllId/entries/copy/filter', c =>
    presentGroups(c, selectedIds(c, 'shouldCopyAll'), 'createListEntries').flatMap(({ listId, selected }) => {
      const copy = (edit: ListEdit) =>
        editOutlines(edit, outlines =>
          selected.map(({ entry }) =>
            addEntry(edit, outlines, { ...copyOfValues(edit.schema, entry), sortOrder: entry.sortOrder }),
          ),
        );
      const copies = editEntries(c, listId, copy, { isQuiet: true });
      for (const [index, { uuid }] of copies.entries())
        entryCopied.emit(c, { from: selected[index]!.entry, to: findEntry(c, listId, uuid)! });
      recordCount(c, listId, TYPE.COPIED_AT, copies);
      return answerWith(c, copies);
    }),
  ),

  route('PUT lists/:listAllId/elements/:elementAllId/entries/filter/:bulkAction', c => {
    const body = c.body({ returnLimit: nullable(count), value: anything, replaceWith: anything });
    const { bulkAction } = checked(c.params as Pick<BulkChange, 'bulkAction'>, {
      bulkAction: oneOf(['set', 'add', 'remove', 'replace']),
    });
    const schema = schemaOf(c, c.list.id);
    const named = requireField(schema, c.params.elementAllId);
    const groups = presentGroups(c, selectedIds(c, 'selectAll'), 'updateListEntries');
    const waiting =
      bulkAction === 'set' || Array.isArray(body.value) ? valueForFormerType(c, named, body.value ?? null) : undefined;
    if (waiting && bulkAction !== 'replace') {
      const written = groups.flatMap(group => writeWaiting(c, group, waiting, updateActions[bulkAction]));
      return answerWith(c, written.slice(0, body.returnLimit ?? undefined));
    }

    const changed = groups.flatMap(({ listId, uuids, selected }) => {
      const { fieldFor, translate } = selected[0]!;
      const element = fieldFor(named);
      if (!element) throw new Refusal('NOT_FOUND', 'REFUSALS.ENTRY_LACKS_FIELD');
      const key = getPrimaryColumn({ listElement: element });
      const read = (given: unknown, isAdded: boolean) => {
        if (!Array.isArray(given)) return given;
        const values = translate(readValues(schema, { [getPrimaryColumn({ listElement: named })]: given }));
        return (isAdded ? admitValues(c, listId, values) : values)[key];
      };
      const value = read(body.value, bulkAction === 'set' || bulkAction === 'add');
      const change = { bulkAction, value, replaceWith: read(body.replaceWith, true) };
      const entries = editEntries(c, listId, edit => applyBulkAction(edit, uuids, element, change), { bulkAction });
      recordCount(c, listId, TYPE.BULK_COUNT, entries);
      return entries;
    });
    return answerWith(c, changed.slice(0, body.returnLimit ?? undefined));
  }),
];
