import { mapValues } from 'es-toolkit';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import { filterTermModi } from '@/shared/constants/filters';
import { viewTypes } from '@/shared/constants/viewTypes';
import { makeFilterTreeBuilder } from '@/shared/filters/makeFilterTreeBuilder';
import type { Element, ElementCategoryName } from '@/shared/records/element';
import { type EntryValues, valueKey } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { UserChange } from '../core/change';
import { createField } from '../fields/fieldChanges';
import { filters } from '../views/filters';
import { createView } from '../views/viewChanges';

/** What a template has beyond a to-do list. Fields and labels go by their names. */
export interface PlannedExtras {
  fields?: Record<string, [type: ElementCategoryName, elementData?: object]>;
  /** Each shows the entries that have one label. */
  views?: Record<string, [field: string, label: string]>;
}

/** A number, or the name of a label. */
export type PlannedValues = Record<string, number | string>;

export const labelField = (colors: Record<string, string>): [ElementCategoryName, object] => [
  'Categories',
  { multiple: false, predefinedCategories: Object.entries(colors).map(([name, colorHex]) => ({ name, colorHex })) },
];

const labelIds = ({ elementData }: Element, name: string) =>
  elementData.predefinedCategories!.filter(label => label.name === name).map(({ id }) => id);

/** Adds the fields and views. The function that it gives turns a task's planned values into an entry's. */
export function plantExtras(c: UserChange, list: List, plan: PlannedExtras) {
  const fields = mapValues(plan.fields ?? {}, ([type, elementData], name) =>
    createField(c, list.id, { name, elementcategory: elementCategoryByName(type).id, elementData }),
  );
  const builder = makeFilterTreeBuilder({ listElements: Object.values(fields) });
  for (const [sortOrder, [name, [fieldName, label]]] of Object.entries(plan.views ?? {}).entries()) {
    const field = fields[fieldName]!;
    const term = builder.term({ elementId: field.id, modus: filterTermModi.CONTAINS, value: labelIds(field, label) });
    const filterTree = builder.filterTree({ terms: [term] });
    const shared = { name, isPublic: true };
    const filter = filters(c).insert({ ...shared, listId: list.id, userId: c.user.id, sortOrder, filterTree });
    createView({ ...c, list }, { ...shared, type: viewTypes.LIST, settings: { filterId: filter.id } });
  }
  return (values: PlannedValues = {}): EntryValues =>
    Object.fromEntries(
      Object.entries(values).map(([name, value]) =>
        typeof value === 'number'
          ? [valueKey(fields[name]!, 'number'), value]
          : [valueKey(fields[name]!, 'categories'), labelIds(fields[name]!, value)],
      ),
    );
}
