import { omit } from 'es-toolkit';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import type { Context } from '../core/Context';
import { lengthInJson } from '../core/lengthInJson';
import { lists } from '../lists/tables';
import { mayInList, roleInList } from '../sharing/rights';
import { isOfType, schemaOf } from './schemaOf';

/** A person's id; nothing for a guest. */
export type ReaderId = number | null | undefined;

/** Somebody who reads a published list without a role in it. */
export const isVisitor = (c: Context, readerId: ReaderId, list: List): boolean =>
  list.isPublic && !(readerId && roleInList(c, readerId, list));

export const isPublished = (element: Element): boolean => element.isPrimary || element.visibleInPublicList;

/** The live fields that somebody who may read the list gets to see. */
export function visibleFields(c: Context, readerId: ReaderId, listId: number): readonly Element[] {
  const { list, elements } = schemaOf(c, listId);
  return isVisitor(c, readerId, list) ? elements.filter(isPublished) : elements;
}

/** The list to which a References field points, if the reader may read it or could before it was trashed. */
export function readableChildList(c: Context, readerId: ReaderId, { elementData }: Element): List | undefined {
  const list = elementData.childListUUID ? lists(c).find(elementData.childListUUID) : undefined;
  if (!list) return undefined;
  const orPublished = !list.deprecated_at;
  return mayInList(c, readerId, { ...list, deprecated_at: null }, 'getListEntries', { orPublished }) ? list : undefined;
}

/** By a formula, a visitor could compute an unpublished value from the published result. */
function withoutFormula(c: Context, readerId: ReaderId, field: Element): Element {
  if (!isOfType(field, 'Formula') || !isVisitor(c, readerId, schemaOf(c, field.listId).list)) return field;
  return { ...field, elementData: omit(field.elementData, ['formula', 'formulaWithIds']) };
}

/** In letters. Where a References field comes without the fields of its list, clients load those themselves. */
const mostRepeated = 10_000_000;

/** Fields as they are sent: each References field with what the reader may know of the list that it points to. */
export function fieldsAsSeenBy(c: Context, readerId: ReaderId, fields: readonly Element[]): Element[] {
  let repeated = 0;
  return fields.map(given => {
    const field = withoutFormula(c, readerId, given);
    const uuid = field.elementData.childListUUID;
    if (!isOfType(field, 'References') || !uuid) return field;
    const list = readableChildList(c, readerId, field);
    // A list's settings hold secrets of its add-ons.
    const childList = list ? { ...list, settings: {} } : { uuid, ACCESS_DENIED: true as const };
    const childListElements =
      list && repeated < mostRepeated
        ? visibleFields(c, readerId, list.id).map(each => withoutFormula(c, readerId, each))
        : [];
    repeated += lengthInJson(childListElements);
    return { ...field, elementData: { ...field.elementData, childList, childListElements } };
  });
}
