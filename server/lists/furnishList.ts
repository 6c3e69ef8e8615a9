import { listAddons } from '@/shared/constants/addons';
import { categoryColors, doneColorHex, todoColorHex } from '@/shared/constants/categoryColors';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import type { FieldDefinition } from '@/shared/constants/listTemplates';
import { viewTypes } from '@/shared/constants/viewTypes';
import type { ResourceTag } from '@/shared/records/base';
import type { Element, ElementCategoryName, ElementData } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import type { UserChange } from '../core/change';
import { t } from '../core/speech';
import { newLabels } from './newLabels';
import { ownTag, templateOf } from './resourceTags';
import { elements, lists, views } from './tables';

/** A field that a new list starts with. Its tag is one of the caller's app. */
export interface NewField {
  name: string;
  categoryName: ElementCategoryName;
  tag?: string;
  elementData?: ElementData;
  labels?: readonly { name: string; tag?: string; colorHex?: string }[];
}

const settingsByTag: Record<string, ElementData> = {
  stage: { multiple: false },
  notes: { multiline: true },
  dueDate: { highlightOverdue: true },
};

/** A field of an app's own kind of list, in words. */
export const asNewField = ({ tag, categoryName, nameTranslateId, labels }: FieldDefinition): NewField => ({
  name: t(nameTranslateId),
  categoryName,
  tag,
  elementData: settingsByTag[tag ?? ''],
  labels: labels?.map(label => ({
    name: t(label.nameTranslateId),
    tag: label.tag,
    colorHex: label.tag === 'done' ? doneColorHex : todoColorHex,
  })),
});

const tagsOf = (c: UserChange, tag: string | undefined) => (tag ? [ownTag(c, tag)] : []);

function createField(c: UserChange, list: List, { name, tag, labels, ...field }: NewField, sortOrder: number): Element {
  const category = elementCategoryByName(field.categoryName);
  const element = elements(c).insert({
    listId: list.id,
    name,
    elementcategory: category.id,
    isPrimary: sortOrder === 0,
    sortOrder,
    businessData: category.businessDataDefaults,
    elementData: { ...category.elementDataDefaults, ...field.elementData },
    resourceTags: tagsOf(c, tag),
  });
  if (!labels) return element;
  const predefinedCategories = newLabels(
    c,
    element,
    labels.map((label, index) => ({
      name: label.name,
      colorHex: label.colorHex ?? categoryColors[index % categoryColors.length]!.colorHex,
      sortOrder: index,
      resourceTags: tagsOf(c, label.tag),
    })),
  );
  // A new task is still to be done.
  const first = predefinedCategories.find(label => label.resourceTags.length > 0);
  return elements(c).update(element.id, {
    elementData: { ...element.elementData, predefinedCategories },
    ...(first && { businessData: { categories: [first.id], categories_sort: [first] } }),
  });
}

/** The tags decide which field holds a task's state; the field dialogs read the same from the list's settings. */
export function settingsWithTasks(list: List, fields: Element[]): List['settings'] {
  const tagged = <Item extends { resourceTags: ResourceTag[] }>(items: Item[] | undefined, tag: string) =>
    items?.find(item => item.resourceTags.some(each => each.tag === tag));
  const stage = tagged(fields, 'stage');
  const [todo, done] = ['todo', 'done'].map(tag => tagged(stage?.elementData.predefinedCategories, tag));
  const { [listAddons.TASKS.key]: _, ...others } = list.settings;
  if (!stage || !todo || !done) return others;
  return { ...others, [listAddons.TASKS.key]: { listElementId: stage.id, todoId: todo.id, doneId: done.id } };
}

/** Gives a new list its fields, of which the first is the primary one, and a list view for the team. */
export function furnishWith(c: UserChange, list: List, definitions: readonly NewField[]): Element[] {
  const fields = definitions.map((definition, index) => createField(c, list, definition, index));
  lists(c).update(list.id, { settings: settingsWithTasks(list, fields) });
  views(c).insert({
    listId: list.id,
    userId: c.user.id,
    type: viewTypes.LIST,
    name: t('VIEW_MODI.LIST'),
    isPublic: true,
    sortOrder: 0,
  });
  return fields;
}

/** With the fields of the caller's app. */
export const furnishList = (c: UserChange, list: List): void =>
  void furnishWith(c, list, templateOf(c).fields.map(asNewField));
