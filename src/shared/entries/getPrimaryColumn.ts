import { elementCategoryOf } from '../constants/elementCategories';
import type { Element } from '../records/element';

/** The entry key that holds a field's main value. */
export function getPrimaryColumn({ listElement }: { listElement: Pick<Element, 'uuid' | 'elementcategory'> }): string {
  const category = elementCategoryOf(listElement);
  if (category?.isStatic) return category.sortKey;
  const primary = Object.entries(category?.businessDataDefinition ?? {}).find(([, { primary }]) => primary);
  if (!primary) throw new Error('Primary key not found');
  return `${listElement.uuid}_${primary[0]}`;
}
