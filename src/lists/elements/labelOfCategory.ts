import { t } from '@/localization/t';
import type { ElementCategory } from '@/shared/records/element';

/** What a type of field is called in the user's language. */
export const labelOfCategory = ({ name }: Pick<ElementCategory, 'name'>): string =>
  t(`ELEMENTCATEGORIES.${name.toUpperCase() as Uppercase<typeof name>}`);
