import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { type ListSchema, listSchema } from '@/shared/entries/listSchema';
import type { AllId } from '@/shared/records/base';
import type { Element, ElementCategoryName } from '@/shared/records/element';
import { type Context, perServer } from '../core/Context';
import { lengthInJson } from '../core/lengthInJson';
import { Refusal } from '../core/Refusal';
import { identifiedBy } from '../core/table';
import { elements, lists } from '../lists/tables';

export interface Schema extends ListSchema {
  /** The deleted ones too. */
  allElements: readonly Element[];
}

/** `length` is what their fields take in JSON, also of those that were forgotten since. */
const schemas = perServer(() => ({ byList: new Map<number, Schema>(), length: 0 }));
const longestHeld = 50_000_000;

/** Waits until the running change is done, which may compare fields by identity. */
const makeRoom = (c: Context) => setImmediate(() => Object.assign(schemas(c), { byList: new Map(), length: 0 }));

export const isOfType = (element: Element, ...types: ElementCategoryName[]): boolean =>
  types.some(type => element.elementcategory === elementCategoryIds[type]);

/** A list with its fields in their order. Of a referenced list they hold only the id; `fieldsAsSeenBy` tells more. */
export function schemaOf(c: Context, listId: number): Schema {
  const known = schemas(c).byList.get(listId);
  if (known) return known;
  const allElements = elements(c).all({ listId }, 'sortOrder, id');
  for (const { elementData } of allElements.filter(element => isOfType(element, 'References'))) {
    const childList = elementData.childListUUID ? lists(c).find(elementData.childListUUID) : undefined;
    elementData.childList = childList && { id: childList.id };
  }
  const schema = { ...listSchema(lists(c).get(listId), allElements), allElements };
  schemas(c).byList.set(listId, schema);
  if ((schemas(c).length += lengthInJson(allElements)) > longestHeld) makeRoom(c);
  return schema;
}

/** To be called after a list or one of its fields was written. */
export function forgetSchema(c: Context, listId: number): void {
  const forget = () => void schemas(c).byList.delete(listId);
  forget();
  c.db.onRollback(forget);
}

/** The live field, of one of these types if any are named; otherwise the request is refused. */
export function requireField(schema: ListSchema, allId: AllId, ...types: ElementCategoryName[]): Element {
  const [[key, value]] = Object.entries(identifiedBy(allId)) as [[keyof Element, unknown]];
  const element = schema.elements.find(each => each[key] === value);
  if (!element) throw new Refusal('NOT_FOUND', 'REFUSALS.FIELD_DOES_NOT_EXIST');
  if (types.length && !isOfType(element, ...types)) throw new Refusal('BAD_REQUEST', 'This field is of another type.');
  return element;
}

/** The id of the list whose entries a field holds; undefined when it holds none. */
export function linkedListId(element: Element): number | undefined {
  if (isOfType(element, 'Subentries', 'Dependencies')) return element.listId;
  return isOfType(element, 'References') ? element.elementData.childList?.id : undefined;
}

/** The lists with a References field that points to this one, which may be among them. */
export const listsReferringTo = (c: Context, listUuid: string): readonly number[] =>
  c.db.remember('elements', `referring to ${listUuid}`, () =>
    c.db.column<number>(
      "SELECT DISTINCT listId FROM elements WHERE elementData ->> 'childListUUID' = ? AND deprecated_at IS NULL",
      [listUuid],
    ),
  );
