import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { ElementCategoryName } from '@/shared/records/element';
import { lazyComponent } from '@/shell/components/lazyComponent';
import { loader } from '@/shell/loader';
import type { cardValues } from './cardValues/lateCardValues';
import { DateCardValue } from './dates/DateCardValue';
import type { FieldFaces, FieldType } from './FieldType';
import { FilesCardValue } from './files/FilesCardValue';
import { PersonsCardValue } from './persons/PersonsCardValue';

const loadMomentFaces = loader(() => import('./static/momentFaces'));
const loadAuthorFaces = loader(() => import('./static/authorFaces'));
/** Called ahead by the app whose cards show them, so that a list appears with all its values at once. */
export const loadCardValues = loader(() => import('./cardValues/lateCardValues'));

const late = (name: keyof typeof cardValues) => lazyComponent(loadCardValues, module => module.cardValues[name]);

const fieldTypes: Record<ElementCategoryName, FieldType> = {
  Textfield: {
    CardValue: late('TextCardValue'),
    tint: 'always',
    loadFaces: loader(() => import('./text/textFaces')),
  },
  Number: {
    CardValue: late('NumberCardValue'),
    tint: 'always',
    loadFaces: loader(() => import('./numbers/numberFaces')),
  },
  Link: {
    CardValue: late('LinkCardValue'),
    tint: 'always',
    loadFaces: loader(() => import('./links/linkFaces')),
  },
  Date: {
    CardValue: DateCardValue,
    tint: 'fromSecond',
    loadFaces: loader(() => import('./dates/dateFaces')),
  },
  Checkbox: {
    CardValue: late('CheckboxCardValue'),
    tint: 'always',
    loadFaces: loader(() => import('./checkboxes/checkboxFaces')),
  },
  Categories: {
    CardValue: late('CategoriesCardValue'),
    loadFaces: loader(() => import('./labels/labelFaces')),
  },
  Formula: {
    CardValue: late('FormulaCardValue'),
    tint: 'always',
    loadFaces: loader(() => import('./formulas/formulaFaces')),
  },
  Persons: {
    CardValue: PersonsCardValue,
    endsCard: true,
    loadFaces: loader(() => import('./persons/personFaces')),
  },
  Files: {
    CardValue: FilesCardValue,
    tint: 'fromSecond',
    loadFaces: loader(() => import('./files/fileFaces')),
  },
  References: {
    loadFaces: loader(() => import('./references/referenceFaces')),
    CardValue: late('ReferencesCardValue'),
    tint: 'always',
  },
  Hierarchy: {
    CardValue: late('HierarchyCardValue'),
    loadFaces: loader(() => import('./hierarchy/hierarchyFaces')),
  },
  Subentries: {
    loadFaces: loader(() => import('./subentries/subentryFaces')),
    CardValue: late('SubentriesCardValue'),
    tint: 'always',
  },
  Dependencies: { loadFaces: loader(() => import('./dependencies/dependencyFaces')) },
  Created_at: { loadFaces: loadMomentFaces },
  Updated_at: { loadFaces: loadMomentFaces },
  Deprecated_at: { loadFaces: loadMomentFaces },
  Created_by: { loadFaces: loadAuthorFaces },
  Updated_by: { loadFaces: loadAuthorFaces },
  Deprecated_by: { loadFaces: loadAuthorFaces },
};

type Field = { elementcategory: number };

/** Empty for a type that only a newer server knows. */
export function fieldTypeOf(field: Field): Partial<FieldType> {
  const category = elementCategoryOf(field);
  return category ? fieldTypes[category.name] : {};
}

/** Must be awaited before the faces of these fields are drawn, for example in the `load` of a dialog. */
export const loadFacesOf = (fields: readonly Field[]): Promise<unknown> =>
  Promise.all([...new Set(fields.map(field => fieldTypeOf(field).loadFaces))].map(load => load?.()));

/** Empty until `loadFacesOf` has loaded them. */
export const facesOf = (field: Field): FieldFaces => fieldTypeOf(field).loadFaces?.loaded?.faces ?? {};
