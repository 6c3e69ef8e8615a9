import { labelOfCategory } from '@/lists/elements/labelOfCategory';
import { isTextKey, t } from '@/localization/t';
import { availableMigrations } from '@/shared/constants/availableMigrations';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element, ElementCategory } from '@/shared/records/element';
import { fieldIcons } from '@/ui/icons/fieldIcons';

/**
 * A choice in the field dialog. That is a category of fields, or the aggregation, which is stored as a formula but has
 * an editor of its own.
 */
export interface ElementType {
  key: string;
  label: string;
  explanation: string | undefined;
  iconClassNames: string;
  elementcategory: ElementCategory;
}

export const aggregationKey = 'custom-type-aggregation';

export function typeOfCategory(elementcategory: ElementCategory): ElementType {
  const explanation = `ELEMENTCATEGORIES_EXPLANATIONS.${elementcategory.name.toUpperCase()}`;
  return {
    key: elementcategory.name.toLowerCase(),
    label: labelOfCategory(elementcategory),
    explanation: isTextKey(explanation) ? t(explanation) : undefined,
    iconClassNames: fieldIcons[elementcategory.name],
    elementcategory,
  };
}

/** Hierarchy fields are not offered: only the mind map creates them. */
export function typesForNewField(categories: readonly ElementCategory[], fields: readonly Element[]): ElementType[] {
  const isTaken = ({ id, singleton }: ElementCategory) =>
    singleton && fields.some(field => field.elementcategory === id);
  const offered = categories.filter(each => !each.isStatic && !isTaken(each) && each.name !== 'Hierarchy');
  const aggregations = offered
    .filter(({ name }) => name === 'Formula')
    .map(elementcategory => ({
      key: aggregationKey,
      label: t('ELEMENT_SETTINGS.AGGREGATION'),
      explanation: t('ELEMENTCATEGORIES_EXPLANATIONS.AGGREGATION'),
      iconClassNames: 'vx vx-sum',
      elementcategory,
    }));
  return [...offered.map(typeOfCategory), ...aggregations];
}

/**
 * The field's own type comes first, so that the person can go back to it. Empty for a field that cannot be converted.
 */
export function typesForConversion(categories: readonly ElementCategory[], field: Element): ElementType[] {
  const own = elementCategoryOf(field)!;
  const targets = categories.filter(({ name }) => availableMigrations[own.name]?.includes(name));
  return targets.length ? [own, ...targets].map(typeOfCategory) : [];
}
