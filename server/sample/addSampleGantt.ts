import { apps } from '@/shared/constants/apps';
import { doneColorHex, todoColorHex } from '@/shared/constants/categoryColors';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import { viewTypes } from '@/shared/constants/viewTypes';
import { diffTime, startOf } from '@/shared/dates/zonedTime';
import { createEntry, createSubentry } from '@/shared/entries/createEntry';
import { type DependencyTag, valueKey } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import { users } from '../accounts/users';
import { momentOf } from '../clones/plantList';
import { change } from '../core/change';
import type { Context } from '../core/Context';
import { editEntries } from '../entries/editEntries';
import { createField } from '../fields/fieldChanges';
import { schemaOf } from '../fields/schemaOf';
import { createList } from '../lists/listChanges';
import { ownTag } from '../lists/resourceTags';
import { createView } from '../views/viewChanges';
import { addState } from './addSampleOutline';

const states = [
  { name: 'To do', colorHex: todoColorHex, tag: 'todo' },
  { name: 'In progress', colorHex: '#1f8bd6' },
  { name: 'Waiting', colorHex: '#e0559b' },
  { name: 'Done', colorHex: doneColorHex, tag: 'done' },
];

interface Row {
  title: string;
  state: 'To do' | 'In progress' | 'Waiting' | 'Done';
  /** In days from the Monday of this week. */
  on?: number;
  days?: number;
  under?: string;
  after?: Record<string, Partial<DependencyTag>>;
  isMilestone?: boolean;
}

const rows: Row[] = [
  { title: 'Research', state: 'Done', on: -28, days: 5 },
  { title: 'Ask ten customers', state: 'Done', on: -28, days: 3, under: 'Research' },
  { title: 'Look at other workshops', state: 'Done', on: -25, days: 2, under: 'Research' },
  { title: 'Design', state: 'In progress', on: -7, days: 12 },
  { title: 'Wireframes', state: 'Done', on: -7, days: 7, under: 'Design' },
  { title: 'Colours and type', state: 'Done', on: -7, days: 5, under: 'Design' },
  { title: 'Page designs', state: 'In progress', on: 0, days: 7, under: 'Design', after: { Wireframes: {} } },
  { title: 'Icon set', state: 'In progress', on: 1, days: 4, under: 'Design' },
  { title: 'Content', state: 'In progress', on: -6, days: 17 },
  { title: 'Write the texts', state: 'In progress', on: -6, days: 8, under: 'Content' },
  // Begins before the texts are there.
  {
    title: 'Translate the texts',
    state: 'Waiting',
    on: 0,
    days: 9,
    under: 'Content',
    after: { 'Write the texts': {} },
  },
  { title: 'Team photos', state: 'Done', on: -6, days: 4, under: 'Content' },
  {
    title: 'Picture gallery',
    state: 'In progress',
    on: 2,
    days: 8,
    under: 'Content',
    after: { 'Team photos': { lag: '3 day' } },
  },
  { title: 'Build', state: 'To do', on: 7, days: 10 },
  { title: 'Page templates', state: 'To do', on: 7, days: 7, under: 'Build', after: { 'Page designs': {} } },
  { title: 'Contact form', state: 'To do', on: 8, days: 4, under: 'Build' },
  { title: 'Imports', state: 'To do', on: 14, days: 3, under: 'Build', after: { 'Page templates': {} } },
  { title: 'Testing', state: 'To do', on: 9, days: 3 },
  { title: 'On phones', state: 'To do', on: 12, days: 3, under: 'Testing' },
  { title: 'With a screen reader', state: 'To do', on: 14, days: 3, under: 'Testing' },
  { title: 'Go live', state: 'To do', on: 17, after: { Imports: {}, Testing: {} }, isMilestone: true },
  { title: 'Look back together', state: 'To do' },
];
const unconnected = ['Podcast about the workshop', 'Sell gift cards', 'Film the big saw'];

/** A plan of the general app, with spans, dependencies of which one is broken, a milestone and its critical path. */
export function addSampleGantt(outer: Context, ownerId: number, workspaceId: number) {
  return change(outer, { user: users(outer).get(ownerId), appType: apps.base.type }, c => {
    const list = createList(c, {
      workspaceId,
      name: 'Website plan',
      iconClassNames: 'fa fa-tasks',
      iconColor: '#1670e0',
      defaultViewModus: viewTypes.GANTT,
      resourceTags: [ownTag(c, 'tasks')],
    });
    const title = schemaOf(c, list.id).elements.find(field => field.isPrimary)!;
    const state = addState(c, list, states);
    const add = (name: string, type: 'Subentries' | 'Date' | 'Dependencies') =>
      createField(c, list.id, { name, elementcategory: elementCategoryByName(type).id });
    const tree = add('Outline', 'Subentries');
    const date = add('Dates', 'Date');
    const dependencies = add('Waits for', 'Dependencies');
    const settings = {
      unit: 'week',
      zoomFactor: 0.2,
      showCriticalPaths: true,
      elementOrder: [tree.uuid, title.uuid, state.uuid],
      [tree.uuid]: { isHidden: false, width: '106px' },
      [title.uuid]: { isHidden: false, width: '176px' },
      [state.uuid]: { isHidden: false, width: '108px' },
    };
    createView({ ...c, list }, { type: viewTypes.GANTT, name: 'Plan', isPublic: true, settings });

    const { timezone } = c.user;
    const now = c.clock.now();
    const sinceMonday = diffTime(startOf(now, 'day', timezone), startOf(now, 'week', timezone, 1), 'day', timezone);
    const uuids = new Map<string, string>();
    function addRow(
      { title: text, state: stateName, on, days, under, after = {}, isMilestone }: Row,
      connected = true,
    ) {
      const uuid = newUuid();
      const predecessors = Object.entries(after).map(([name, tag]) => [uuids.get(name)!, tag] as const);
      const tags = predecessors.map(([name, tag]) => [name, { type: 'sf', lag: '0 day', text: '', ...tag }]);
      const values = {
        uuid,
        sortOrder: 'highest',
        [valueKey(title, 'text')]: text,
        [valueKey(state, 'categories')]: [
          state.elementData.predefinedCategories!.find(({ name }) => name === stateName)!.id,
        ],
        [valueKey(date, 'date')]: on === undefined ? null : momentOf(c, on - sinceMonday),
        [valueKey(date, 'duration')]: days && `${days} day`,
        [valueKey(dependencies, 'references')]: predecessors.map(([name]) => name),
        [valueKey(dependencies, 'tags')]: Object.fromEntries(tags),
        [valueKey(dependencies, 'milestone')]: !!isMilestone,
        [valueKey(tree, 'connected')]: connected,
      };
      editEntries(c, list.id, edit =>
        under ? createSubentry(edit, uuids.get(under)!, tree, values) : createEntry(edit, values),
      );
      uuids.set(text, uuid);
    }
    for (const row of rows) addRow(row);
    for (const text of unconnected) addRow({ title: text, state: 'To do' }, false);
    return { list, fields: { title, state, tree, date, dependencies }, uuids };
  });
}
