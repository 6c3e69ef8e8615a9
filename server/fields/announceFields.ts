import { isEqual, union } from 'es-toolkit';
import { formulaWithNames } from '@/shared/formula/formulaWithIds';
import type { Element } from '@/shared/records/element';
import { valueOf } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { type PushAction, rooms } from '@/shared/requests/socketMessages';
import type { Change } from '../core/change';
import { listChanges } from '../core/changeTimes';
import { event } from '../core/event';
import { editEntries } from '../entries/editEntries';
import { derivedValues } from '../entries/entriesFollow';
import { entriesOf, isReadable } from '../entries/HeldEntries';
import { settingsWithTasks } from '../lists/furnishList';
import { updateList } from '../lists/listChanges';
import { elements } from '../lists/tables';
import { push } from '../live/pushes';
import { membersOfList } from '../sharing/rights';
import { fieldsAsSeenBy, isPublished, isVisitor } from './fieldsAsSeenBy';
import { listsInRingWith } from './formulaRings';
import { authorOfFormula, formulaScopeOf } from './formulaScopeOf';
import { forgetSchema, isOfType, listsReferringTo, schemaOf } from './schemaOf';

interface FieldChange {
  element: Element;
  /** Null for a new field. */
  before: Element | null;
}

/** A field was made, edited, converted or deleted, and its entries are in line with it. */
export const fieldChanged = event<FieldChange>();

/** To be called after these fields of a list were written to their table. */
export function announceFields(c: Change, listId: number, action: PushAction, changed: Element[]): void {
  forgetSchema(c, listId);
  const { list } = schemaOf(c, listId);
  if (!changed.length) return;
  listChanges.mark(c, listId, 'listElements', changed.at(-1)!.updated_at);
  if (list.deprecated_at) return;
  push(c, [rooms.listElements(list.uuid), ...membersOfList(c, list).map(rooms.user)], readerId => {
    const shown = isVisitor(c, readerId, list) ? changed.filter(isPublished) : changed;
    const data = fieldsAsSeenBy(c, readerId, shown);
    return data.length ? { modelName: 'listelements', action, data, listIdentifier: listId } : null;
  });
}

function renameInFormulas(c: Change, listId: number) {
  const renamed = schemaOf(c, listId).elements.flatMap(formulaElement => {
    const { id, elementData } = formulaElement;
    if (!isOfType(formulaElement, 'Formula')) return [];
    const formula = formulaWithNames(elementData.formulaWithIds ?? '', {
      ...formulaScopeOf(c, formulaElement),
      formulaElement,
    });
    if (formula === undefined || formula === elementData.formula) return [];
    return [elements(c).update(id, { elementData: { ...elementData, formula } })];
  });
  announceFields(c, listId, 'update', renamed);
}

/** Announces the fields of one list that point to another, whose record and fields they show. */
function announceReferences(c: Change, listId: number, childListUuid: string): Element[] {
  const referring = schemaOf(c, listId).elements.filter(field => field.elementData.childListUUID === childListUuid);
  const touched = referring.map(field => elements(c).update(field.id));
  announceFields(c, listId, 'update', touched);
  return touched;
}

/**
 * To be called when a list has opened or closed to somebody, since other lists hold copies of its entries. Those copies
 * stay as they are, but the entries get new times, or no offline copy would read them again.
 */
export function resendReferences(c: Change, list: List, isConcerned: (referring: List) => boolean): void {
  for (const listId of listsReferringTo(c, list.uuid)) {
    if (listId === list.id || !isConcerned(schemaOf(c, listId).list)) continue;
    const fields = announceReferences(c, listId, list.uuid);
    if (!isReadable(c, listId)) continue;
    const holders = entriesOf(c, listId)
      .all()
      .filter(entry => fields.some(field => valueOf(entry, field, 'references')?.length));
    editEntries(c, listId, edit => holders.forEach(entry => edit.entries.set(entry)), { isQuiet: true });
  }
}

/**
 * To be called when a list has opened or closed to somebody: their formulas in other lists now read more or less of it.
 */
export function recomputeFormulasOver(c: Change, list: List, isConcerned: (authorId: number) => boolean): void {
  for (const listId of listsReferringTo(c, list.uuid).filter(id => id !== list.id)) {
    const formulas = schemaOf(c, listId).elements.filter(field => isOfType(field, 'Formula'));
    if (!formulas.some(formula => isConcerned(authorOfFormula(c, formula)))) continue;
    renameInFormulas(c, listId);
    derivedValues.begin(c, listId, {});
  }
}

/** Tags say which field holds a task's state, and an entry keeps a copy of that state for each of its subentries. */
export function followTaskTags(c: Change, listId: number): void {
  if (schemaOf(c, listId).subentriesElements.length > 0) derivedValues.begin(c, listId, {});
}

/**
 * Brings in line the other lists that show something of this one, or did until it was deleted. `inRings` are those whose
 * formulas were in a ring with one of this list's, and may be right again.
 */
export function updateReferringLists(
  c: Change,
  list: { id: number; uuid: string },
  inRings: readonly number[] = [],
): void {
  for (const listId of union(listsReferringTo(c, list.uuid), inRings).filter(id => id !== list.id)) {
    announceReferences(c, listId, list.uuid);
    renameInFormulas(c, listId);
    derivedValues.begin(c, listId, {});
  }
}

/** All that follows from changes of one list's fields beyond their own values: formulas, the task settings, other lists. */
export function followFieldChanges(c: Change, listId: number, changes: readonly FieldChange[]): void {
  renameInFormulas(c, listId);
  const { list, elements: fields } = schemaOf(c, listId);
  const settings = settingsWithTasks(list, [...fields]);
  if (!isEqual(settings, list.settings)) updateList(c, list, { settings });
  const before = changes.flatMap(change => change.before ?? []);
  updateReferringLists(c, list, listsInRingWith(c, [...fields, ...before]));
  for (const change of changes) fieldChanged.emit(c, change);
}
