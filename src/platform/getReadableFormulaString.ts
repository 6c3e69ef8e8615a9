import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import type { Element } from '@/shared/records/element';

const uuid = String.raw`[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}`;
const references = new RegExp(String.raw`(sum|avg|min|max|count)\((${uuid}):(${uuid})\)|${uuid}`, 'gi');

interface Formula {
  formulaWithIds: string;
  listElements: readonly Element[];
  /** Aggregations reach into the fields of other lists. */
  loadElements: (listId: number) => Promise<readonly Element[]>;
}

function fieldAmong(elements: readonly Element[], uuid: string) {
  const element = elements.find(element => element.uuid === uuid);
  if (!element) throw new Error(`The formula names the unknown field ${uuid}.`);
  return element;
}

/** A stored formula as a person edits it: with the fields' names in place of their uuids. */
export async function getReadableFormulaString({
  formulaWithIds,
  listElements,
  loadElements,
}: Formula): Promise<string> {
  const readable = await Promise.all(
    [...formulaWithIds.matchAll(references)].map(async ([whole, operation, nearUuid = whole, farUuid]) => {
      const { name, elementcategory, elementData, listId } = fieldAmong(listElements, nearUuid);
      if (!farUuid) return /^\w+$/.test(name) ? name : `{${name}}`;
      const farListId = elementcategory === elementCategoryIds.References ? elementData.childList?.id : listId;
      const farElements = farListId === undefined ? [] : await loadElements(farListId);
      return `${operation}({${name}:${fieldAmong(farElements, farUuid).name}})`;
    }),
  );
  return formulaWithIds.replace(references, () => readable.shift()!);
}
