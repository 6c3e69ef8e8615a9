/*
 * Turns each batch of entry changes that the `entriesChanged` event brings into activities. A
 * change is sorted into creation, trashing, restoring or an edit, and an edit is compared field by
 * field, with the old and new value kept under the name of the field's value. The same batch is
 * then searched for entries that others were waiting for. What both steps find goes to
 * `recordActivities` in a single call, edits before the news of unblocked entries.
 */
import { isEqual } from 'es-toolkit';
import { activityTypes } from '@/shared/constants/activityTypes';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { isLive } from '@/shared/entries/EntryTable';
import { isTaskDone } from '@/shared/entries/isTaskDone';
import type { Element } from '@/shared/records/element';
import { type SavedEntry, valueOf } from '@/shared/records/entry';
import type { Change } from '../core/change';
import { entriesChanged, type EntryChange, type Occasion } from '../entries/entryEvents';
import { entriesOf } from '../entries/HeldEntries';
import { namesOfValue } from '../entries/namesOfValue';
import { textOfField } from '../entries/textOfField';
import { isOfType, linkedListId, type Schema, schemaOf } from '../fields/schemaOf';
import { type Happening, recordActivities } from './recordActivity';

const { TYPE, BULK_ACTIONS } = activityTypes;

const bulkActions = {
  add: BULK_ACTIONS.ADD,
  set: BULK_ACTIONS.SET,
  remove: BULK_ACTIONS.REMOVE,
  replace: BULK_ACTIONS.REPLACE,
};

/** The name of the value that people write; undefined for a field that only the rules fill. */
function kindOf(element: Element): string | undefined {
  // Without a kind, `valueChanges` skips the field, so computed values leave no history of their
  // own.
  if (isOfType(element, 'Formula', 'Hierarchy')) return undefined;
  // The order of the definition's keys matters: the first one names the value to compare and
  // becomes the key in `changedData`.
  return Object.keys(elementCategoryOf(element)?.businessDataDefinition ?? {})[0];
}

/**
 * A date is shown together with its time flag, end and duration, so a change to any of these
 * counts as a change of the date. Without a date the result is plain null, whatever the other
 * three still hold.
 */
function shownValue(entry: SavedEntry, element: Element, kind: string): unknown {
  const read = (name: string) => entry[`${element.uuid}_${name}`] ?? null;
  if (kind !== 'date' || read('date') === null) return read(kind);
  return { date: read('date'), hasTime: !!read('hasTime'), endDate: read('endDate'), duration: read('duration') };
}

/** The plain words of a rich text, whose stored value people could not read. Undefined for any other value. */
function wordsOf(entry: SavedEntry, element: Element): string | undefined {
  const words = textOfField(entry, element);
  return words === (valueOf(entry, element, 'text') ?? '') ? undefined : words;
}

function valueChanges(schema: Schema, before: SavedEntry, entry: SavedEntry, { bulkAction }: Occasion): Happening[] {
  const { taskData } = schema;
  const update = { type: TYPE.UPDATED_AT, entry, isBulk: !!bulkAction };
  const happenings = schema.elements.flatMap((element): Happening[] => {
    const kind = kindOf(element);
    if (!kind) return [];
    const [valueFrom, valueTo] = [shownValue(before, element, kind), shownValue(entry, element, kind)];
    // The comparison has to go by content, since `shownValue` builds a new object for a date on
    // each call.
    if (isEqual(valueFrom, valueTo)) return [];
    // Not everybody who reads this list's history may read the titles in another list.
    if (isOfType(element, 'References') && linkedListId(element) !== entry.listId) return [{ ...update, element }];
    // Only the field that tells whether a task is done also gets the done flags before and after.
    const isState = element === taskData?.listElement;
    const change = {
      valueFrom,
      valueTo,
      valueFromAsString: wordsOf(before, element),
      valueToAsString: wordsOf(entry, element),
      valueFromAsStrings: namesOfValue(before, element),
      valueToAsStrings: namesOfValue(entry, element),
      ...(isState && { valueFromIsDone: isTaskDone(before, taskData), valueToIsDone: isTaskDone(entry, taskData) }),
      bulkAction: bulkAction && bulkActions[bulkAction],
    };
    return [{ ...update, element, changedData: { [kind]: change } }];
  });
  // Checklists belong to the entry and to no field, so they are compared apart and recorded
  // without an element.
  if (isEqual(before.checklists, entry.checklists)) return happenings;
  const checklists = { valueFrom: before.checklists, valueTo: entry.checklists };
  return [...happenings, { ...update, changedData: { checklists } }];
}

/** The open entries for which these changes completed the last that they waited for. */
function unblockedBy(c: Change, { list, elements, taskData }: Schema, changes: EntryChange[]): SavedEntry[] {
  const held = entriesOf(c, list.id);
  const isOpen = (entry?: SavedEntry) => isLive(entry) && !isTaskDone(entry, taskData);
  // Only a step from open to done counts; editing a task that was done already unblocks nothing.
  const completed = changes.filter(({ before, entry }) => isOpen(before) && isTaskDone(entry, taskData));
  const unblocked = elements
    .filter(element => isOfType(element, 'Dependencies'))
    .flatMap(element =>
      completed.flatMap(({ entry: { uuid } }) =>
        held.referrersOf(uuid).filter(waiting => {
          // If an entry waits for A and B and only A is done, the open B holds it back. It is
          // reported once B is done too. An awaited entry that is no longer live does not hold it
          // back.
          const awaited = valueOf(waiting, element, 'references') ?? [];
          return isOpen(waiting) && awaited.includes(uuid) && !awaited.some(each => isOpen(held.get(each)));
        }),
      ),
    );
  // When A and B are completed in one batch, the waiting entry is found through both, but is to be
  // reported once.
  return [...new Set(unblocked)];
}

export const entryActivities = entriesChanged.on((c, { list, changes, ...occasion }) => {
  if (occasion.isQuiet) return;
  const schema = schemaOf(c, list.id);
  const happenings = changes.flatMap(({ before, entry }): Happening[] => {
    if (!before) return [{ type: TYPE.CREATED_AT, entry }];
    // Only whether a trashing time exists is compared. If that differs, the trashing or restoring
    // is recorded alone, without the values that changed along with it.
    if (!before.deprecated_at === !entry.deprecated_at) return valueChanges(schema, before, entry, occasion);
    return [{ type: entry.deprecated_at ? TYPE.DEPRECATED_AT : TYPE.RESTORED_AT, entry }];
  });
  const unblocked = unblockedBy(c, schema, changes).map(entry => ({ type: TYPE.ALL_DEPENDENCIES_ARE_DONE, entry }));
  recordActivities(c, list, [...happenings, ...unblocked]);
});
