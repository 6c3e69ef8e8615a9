import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import type { Element } from '@/shared/records/element';

type Fields = readonly Element[];

export const getPossibleDateElements = (fields: Fields) =>
  fields.filter(field => field.elementcategory === elementCategoryIds.Date);

export const getPossibleTextfieldElements = (fields: Fields) =>
  fields.filter(field => field.elementcategory === elementCategoryIds.Textfield);
