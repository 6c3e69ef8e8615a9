import { listAddons } from '@/shared/constants/addons';
import { doneColorHex, todoColorHex } from '@/shared/constants/categoryColors';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import type { FieldDefinition } from '@/shared/constants/listTemplates';
import { viewTypes } from '@/shared/constants/viewTypes';
import type { ResourceTag } from '@/shared/records/base';
import type { Element, ElementData } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import { englishText } from '@/shared/texts/englishText';
import type { UserChange } from '../core/change';
import { newLabel } from './newLabel';
import { ownTag, templateOf } from './resourceTags';
import { elements, lists, views } from './tables';

const settingsByTag: Record<string, ElementData> = {
  stage: { multiple: false },
  notes: { multiline: true },
  dueDate: { highlightOverdue: true },
};

function createField(c: UserChange, list: List, definition: FieldDefinition, sortOrder: number): Element {
  const { tag, categoryName, nameTranslateId, labels } = definition;
  const category = elementCategoryByName(categoryName);
  const element = elements(c).insert({
    listId: list.id,
    name: englishText(nameTranslateId),
    elementcategory: category.id,
    isPrimary: sortOrder === 0,
    sortOrder,
    businessData: category.businessDataDefaults,
    elementData: { ...category.elementDataDefaults, ...settingsByTag[tag ?? ''] },
    resourceTags: tag ? [ownTag(c, tag)] : [],
  });
  if (!labels) return element;
  const predefinedCategories = labels.map((label, index) =>
    newLabel(c, element, {
      name: englishText(label.nameTranslateId),
      colorHex: label.tag === 'done' ? doneColorHex : todoColorHex,
      sortOrder: index,
      resourceTags: [ownTag(c, label.tag)],
    }),
  );
  const [first] = predefinedCategories;
  return elements(c).update(element.id, {
    elementData: { ...element.elementData, predefinedCategories },
    businessData: { categories: [first!.id], categories_sort: [first] },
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

/** Gives a new list the fields of the caller's app, and a list view for the team. */
export function furnishList(c: UserChange, list: List): void {
  const fields = templateOf(c).fields.map((definition, index) => createField(c, list, definition, index));
  lists(c).update(list.id, { settings: settingsWithTasks(list, fields) });
  views(c).insert({
    listId: list.id,
    userId: c.user.id,
    type: viewTypes.LIST,
    name: 'List',
    isPublic: true,
    sortOrder: 0,
  });
}
