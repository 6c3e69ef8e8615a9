import { apps } from '@/shared/constants/apps';
import { doneColorHex, todoColorHex } from '@/shared/constants/categoryColors';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import { viewTypes } from '@/shared/constants/viewTypes';
import { createEntry, createSubentry } from '@/shared/entries/createEntry';
import type { Element } from '@/shared/records/element';
import { valueKey } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { newUuid } from '@/shared/uuid';
import { users } from '../accounts/users';
import { change, type UserChange } from '../core/change';
import type { Context } from '../core/Context';
import { editEntries } from '../entries/editEntries';
import { createField } from '../fields/fieldChanges';
import { schemaOf } from '../fields/schemaOf';
import { settingsWithTasks } from '../lists/furnishList';
import { createList } from '../lists/listChanges';
import { ownTag } from '../lists/resourceTags';
import { elements, lists } from '../lists/tables';
import { createView } from '../views/viewChanges';

/** A task that ends with an "x" is done. */
const branches: Record<string, Record<string, string[]>> = {
  Content: {
    'Write the texts': ['Home page', 'About us', 'Prices'],
    'Translate the texts': [],
    'Team photos x': [],
    'Picture gallery': [],
  },
  Research: { 'Ask ten customers x': [], 'Look at other workshops x': [] },
  Design: {
    'Wireframes x': [],
    'Colours and type x': [],
    'Page designs': ['Home page on a phone', 'Contact page'],
    'Icon set': [],
  },
  Build: { 'Page templates': [], 'Contact form': ['Spam filter', 'Thank-you page'], Imports: [] },
  'Spread the word': { Newsletter: [], 'Open day': ['Send the invitations', 'Order a cake'], 'Business cards': [] },
  'Go live': {},
};
const unconnected = ['Podcast about the workshop', 'Sell gift cards', 'Film the big saw', 'Ask Tilda about fonts'];

const toDoAndDone = [
  { name: 'To do', colorHex: todoColorHex, tag: 'todo' },
  { name: 'Done', colorHex: doneColorHex, tag: 'done' },
];

/** The field of the ticks, as a task list of the general app has it. */
export function addState(
  c: UserChange,
  list: List,
  labels: { name: string; colorHex: string; tag?: string }[] = toDoAndDone,
): Element {
  const field = createField(c, list.id, {
    name: 'Status',
    elementcategory: elementCategoryByName('Categories').id,
    elementData: { multiple: false, predefinedCategories: labels.map(({ name, colorHex }) => ({ name, colorHex })) },
  });
  const predefinedCategories = field.elementData.predefinedCategories!.map((label, index) => {
    const { tag } = labels[index]!;
    return tag ? { ...label, resourceTags: [ownTag(c, tag)] } : label;
  });
  const tagged = elements(c).update(field.id, {
    elementData: { ...field.elementData, predefinedCategories },
    resourceTags: [ownTag(c, 'stage')],
  });
  lists(c).update(list.id, { settings: settingsWithTasks(list, [tagged]) });
  return tagged;
}

/** A task list of the general app whose tasks form a tree, shown as an outline. A few take no part in it yet. */
export function addSampleOutline(outer: Context, ownerId: number, workspaceId: number) {
  return change(outer, { user: users(outer).get(ownerId), appType: apps.base.type }, c => {
    const list = createList(c, {
      workspaceId,
      name: 'Work packages',
      iconClassNames: 'fa fa-sitemap',
      iconColor: '#12a5a5',
      defaultViewModus: viewTypes.HIERARCHY,
      resourceTags: [ownTag(c, 'tasks')],
    });
    const title = schemaOf(c, list.id).elements.find(field => field.isPrimary)!;
    const state = addState(c, list);
    const tree = createField(c, list.id, { name: 'Subtasks', elementcategory: elementCategoryByName('Subentries').id });
    createView({ ...c, list }, { type: viewTypes.HIERARCHY, name: 'Outline', isPublic: true });

    function add(text: string, parent?: string, isConnected = true): string {
      const uuid = newUuid();
      const isDone = text.endsWith(' x');
      const label = state.elementData.predefinedCategories![isDone ? 1 : 0]!;
      const values = {
        uuid,
        sortOrder: 'highest',
        [valueKey(title, 'text')]: isDone ? text.slice(0, -2) : text,
        [valueKey(state, 'categories')]: [label.id],
        [valueKey(tree, 'connected')]: isConnected,
      };
      editEntries(c, list.id, edit =>
        parent ? createSubentry(edit, parent, tree, values) : createEntry(edit, values),
      );
      return uuid;
    }
    for (const [branch, tasks] of Object.entries(branches)) {
      const top = add(branch);
      for (const [task, steps] of Object.entries(tasks)) {
        const parent = add(task, top);
        for (const step of steps) add(step, parent);
      }
    }
    for (const text of unconnected) add(text, undefined, false);
    return { list, fields: { title, state, tree } };
  });
}
