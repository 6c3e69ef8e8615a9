import type { FormulaScope } from '@/shared/formula/FormulaScope';
import type { Context } from '../core/Context';
import { type ReaderId, readableChildList, visibleFields } from './fieldsAsSeenBy';
import { linkedListId, schemaOf } from './schemaOf';

/** What a list's saved formulas are computed from, whoever causes it. */
export function formulaScopeOf(c: Context, listId: number): FormulaScope {
  const { allElements, elements } = schemaOf(c, listId);
  const listIds = new Set([listId, ...elements.flatMap(element => linkedListId(element) ?? [])]);
  const schemas = [...listIds].map(id => schemaOf(c, id));
  return {
    listElements: allElements,
    accessibleLists: schemas.map(schema => ({ ...schema.list, elements: schema.allElements })),
  };
}

/** What this person may name in a formula. */
export function formulaScopeFor(c: Context, readerId: ReaderId, listId: number): FormulaScope {
  const { list, allElements, elements } = schemaOf(c, listId);
  const referenced = elements.flatMap(element => readableChildList(c, readerId, element) ?? []);
  return {
    listElements: allElements,
    accessibleLists: [list, ...referenced].map(each => ({ ...each, elements: visibleFields(c, readerId, each.id) })),
  };
}
