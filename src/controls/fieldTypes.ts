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
const loadCardValues = loader(() => import('./cardValues/lateCardValues'));

const late = (name: keyof typeof cardValues) => lazyComponent(loadCardValues, module => module.cardValues[name]);

export const fieldTypes: Record<ElementCategoryName, FieldType> = {
  Textfield: {
    icon: 'vx vx-text',
    CardValue: late('TextCardValue'),
    tint: 'always',
    loadFaces: loader(() => import('./text/textFaces')),
  },
  Number: {
    icon: 'vx vx-number',
    CardValue: late('NumberCardValue'),
    tint: 'always',
    loadFaces: loader(() => import('./numbers/numberFaces')),
  },
  Link: {
    icon: 'vx vx-link',
    CardValue: late('LinkCardValue'),
    tint: 'always',
    loadFaces: loader(() => import('./links/linkFaces')),
  },
  Date: {
    icon: 'vx vx-calendar',
    CardValue: DateCardValue,
    tint: 'fromSecond',
    loadFaces: loader(() => import('./dates/dateFaces')),
  },
  Checkbox: {
    icon: 'vx vx-box-main-checked',
    CardValue: late('CheckboxCardValue'),
    tint: 'always',
    loadFaces: loader(() => import('./checkboxes/checkboxFaces')),
  },
  Categories: {
    icon: 'vx vx-labels',
    CardValue: late('CategoriesCardValue'),
    loadFaces: loader(() => import('./labels/labelFaces')),
  },
  Formula: {
    icon: 'vx vx-formula',
    CardValue: late('FormulaCardValue'),
    tint: 'always',
    loadFaces: loader(() => import('./formulas/formulaFaces')),
  },
  Persons: {
    icon: 'vx vx-members',
    CardValue: PersonsCardValue,
    endsCard: true,
    loadFaces: loader(() => import('./persons/personFaces')),
  },
  Files: {
    icon: 'vx vx-attachment',
    CardValue: FilesCardValue,
    tint: 'fromSecond',
    loadFaces: loader(() => import('./files/fileFaces')),
  },
  References: {
    icon: 'vx vx-reference',
    loadFaces: loader(() => import('./references/referenceFaces')),
    CardValue: late('ReferencesCardValue'),
    tint: 'always',
  },
  Hierarchy: {
    icon: 'vx vx-mode-mindmap',
    CardValue: late('HierarchyCardValue'),
    loadFaces: loader(() => import('./hierarchy/hierarchyFaces')),
  },
  Subentries: {
    icon: 'vx vx-subitems',
    loadFaces: loader(() => import('./subentries/subentryFaces')),
    CardValue: late('SubentriesCardValue'),
    tint: 'always',
  },
  Dependencies: { icon: 'vx vx-gantt-dependency', loadFaces: loader(() => import('./dependencies/dependencyFaces')) },
  Created_at: { icon: 'vx vx-created', loadFaces: loadMomentFaces },
  Updated_at: { icon: 'vx vx-updated', loadFaces: loadMomentFaces },
  Deprecated_at: { icon: 'vx vx-calendar', loadFaces: loadMomentFaces },
  Created_by: { icon: 'vx vx-members', loadFaces: loadAuthorFaces },
  Updated_by: { icon: 'vx vx-members', loadFaces: loadAuthorFaces },
  Deprecated_by: { icon: 'vx vx-members', loadFaces: loadAuthorFaces },
};

/** A newer server may know more types. */
const unknownType: FieldType = { icon: 'fa fa-question' };

type Field = { elementcategory: number };

export function fieldTypeOf(field: Field): FieldType {
  const category = elementCategoryOf(field);
  return category ? fieldTypes[category.name] : unknownType;
}

export const getIconClassNamesForListElement = (field: Field): string => fieldTypeOf(field).icon;

/** Whoever shows faces waits for this first, as a dialog does in its `load`. */
export const loadFacesOf = (fields: readonly Field[]): Promise<unknown> =>
  Promise.all([...new Set(fields.map(field => fieldTypeOf(field).loadFaces))].map(load => load?.()));

/** None until `loadFacesOf` has fetched them. */
export const facesOf = (field: Field): FieldFaces => fieldTypeOf(field).loadFaces?.loaded?.faces ?? {};
