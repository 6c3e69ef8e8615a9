import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { getNonEmptyElements, hasFormulaInput } from '@/shared/entries/getNonEmptyElements';
import type { Element } from '@/shared/records/element';
import { valueOf, type Entry } from '@/shared/records/entry';
import { appConfig } from '@/shell/appConfig';
import type { VoxnikBadgeProps } from './VoxnikBadgeProps';

/**
 * The fields that a card shows beside its title. Empty ones count towards the limit too, so that all cards of a list
 * show the same fields.
 */
export function getSplitElements(
  listElements: readonly Element[],
  listEntry: Entry,
  {
    maxListElements = 1,
    elementOrder,
    splitElementsFilter,
    showOnlyTime,
  }: Pick<VoxnikBadgeProps, 'maxListElements' | 'elementOrder' | 'splitElementsFilter'> & { showOnlyTime?: boolean },
): Element[] {
  const flavourFilter = appConfig.get('voxnikUiBadge.splitElementsFilter');
  const placeOf = ({ uuid }: Element) => elementOrder?.indexOf(uuid) ?? 0;
  const isFormulaOfNothing = (element: Element) =>
    elementCategoryOf(element)?.name === 'Formula' &&
    !valueOf(listEntry, element, 'valueErrorMessage') &&
    !hasFormulaInput(element, listElements, listEntry);
  const candidates = listElements
    .toSorted((a, b) => placeOf(a) - placeOf(b))
    .filter(element => !element.isPrimary && !elementCategoryOf(element)?.isStatic)
    .slice(0, maxListElements === 'MAX' ? undefined : Math.max(0, maxListElements - 1));
  return getNonEmptyElements(candidates, listEntry, { requireTimeForDate: showOnlyTime }).filter(
    listElement =>
      !isFormulaOfNothing(listElement) &&
      flavourFilter?.({ listElement, listEntry }) !== false &&
      (!splitElementsFilter || splitElementsFilter({ listElement, listEntry })),
  );
}
