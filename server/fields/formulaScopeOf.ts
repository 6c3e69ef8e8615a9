import type { FormulaScope } from '@/shared/formula/FormulaScope';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import type { Context } from '../core/Context';
import { isPublished, isVisitor, type ReaderId, readableChildList, visibleFields } from './fieldsAsSeenBy';
import { isInRing } from './formulaRings';
import { schemaOf } from './schemaOf';

/** A formula that names no author is the list owner's. */
export const authorOfFormula = (c: Context, { elementData, listId }: Element): number =>
  elementData.formulaAuthorId ?? schemaOf(c, listId).list.created_by;

/** What a saved formula is computed from, whoever causes it: its own list, and what its author may read of others. */
export function formulaScopeOf(c: Context, formula: Element): FormulaScope {
  const authorId = authorOfFormula(c, formula);
  const { list, allElements, elements } = schemaOf(c, formula.listId);
  const others = elements
    .flatMap(element => readableChildList(c, authorId, element) ?? [])
    .filter(other => other.id !== list.id)
    .map(other => {
      const fields = schemaOf(c, other.id).allElements;
      return { ...other, elements: isVisitor(c, authorId, other) ? fields.filter(isPublished) : fields };
    });
  return {
    listElements: allElements,
    // A list in the trash goes on computing, so that all is right when it is restored.
    accessibleLists: [{ ...list, deprecated_at: null, elements: allElements }, ...others],
    isCyclic: isInRing(c, formula),
  };
}

/** What this person may name in a formula. `listElements` are all fields of its list, deleted ones included. */
export function formulaScopeFor(
  c: Context,
  readerId: ReaderId,
  listId: number,
  listElements = schemaOf(c, listId).allElements,
): FormulaScope {
  const { list } = schemaOf(c, listId);
  const live = listElements.filter(element => !element.deprecated_at);
  const referenced = live.flatMap(element => readableChildList(c, readerId, element) ?? []);
  const shown = isVisitor(c, readerId, list) ? live.filter(isPublished) : live;
  const withFields = (other: List) => ({
    ...other,
    elements: other.id === listId ? shown : visibleFields(c, readerId, other.id),
  });
  return { listElements, accessibleLists: [list, ...referenced].map(withFields) };
}
