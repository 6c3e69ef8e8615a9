import { mapValues } from 'es-toolkit';
import { apps } from '@/shared/constants/apps';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import { createEntry, createSubentry } from '@/shared/entries/createEntry';
import type { Element, ElementCategoryName } from '@/shared/records/element';
import { type EntryValues, valueKey } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { newUuid } from '@/shared/uuid';
import { users } from '../accounts/users';
import { momentOf } from '../clones/plantList';
import { change, type UserChange } from '../core/change';
import type { Context } from '../core/Context';
import { editEntries } from '../entries/editEntries';
import { createField } from '../fields/fieldChanges';
import { schemaOf } from '../fields/schemaOf';
import { createList } from '../lists/listChanges';
import { createWorkspace } from '../lists/workspaceChanges';
import { setRole } from '../sharing/accessChanges';

const statuses = { 'To do': '#8e8e93', Doing: '#1f8bd6', Review: '#d9822b', Done: '#2e9e5b' };
const pages = ['Home', 'About', 'Work', 'Services', 'Blog', 'Contact'] as const;

/** `due` counts days from today; `under` and `after` are the places of earlier rows. */
type Row = [
  title: string,
  status: keyof typeof statuses,
  due: number,
  hours: number,
  more?: { page?: (typeof pages)[number]; link?: string; notes?: string; under?: number; after?: number },
];

const testPlan = `## What to try
* Reach **every** link with the keyboard
* Send the form with a mistake in it

| Reader | Browser |
| ------ | ------- |
| Phone  | Safari  |
| Laptop | Firefox |`;

const rows: Row[] = [
  ['Agree on the site map', 'Done', -21, 6, { page: 'Home', link: 'https://example.com/map' }],
  ['Choose type and colours', 'Done', -17, 10, { link: 'https://example.com/style', after: 0 }],
  ['Interview three clients', 'Done', -10, 9, { page: 'Work', notes: 'All three asked for prices on the first page.' }],
  ['Design the new home page', 'Doing', 0, 24, { page: 'Home', link: 'https://example.com/home', after: 1 }],
  ['Photograph the workshop', 'Review', -2, 8, { page: 'About', under: 3 }],
  ['Draw icons for the services', 'To do', 9, 8, { page: 'Services', under: 3 }],
  [
    'Build the contact form',
    'Doing',
    2,
    12,
    { page: 'Contact', notes: 'Name, address and one question. Nothing else.' },
  ],
  ['Write the About page', 'Review', 5, 6, { page: 'About' }],
  ['Move the old blog posts', 'Doing', 7, 14, { page: 'Blog', link: 'https://example.com/blog' }],
  ['Redirect the old addresses', 'To do', 19, 6, { page: 'Blog', under: 8 }],
  ['Test with a screen reader', 'To do', 22, 7, { notes: testPlan, after: 6 }],
  ['Go live', 'To do', 28, 3, { page: 'Home', after: 10 }],
];

/** Every type of field that a person can add, in the order in which they are made. */
const fieldsFor = (other: List) =>
  ({
    Status: [
      'Categories',
      {
        multiple: false,
        predefinedCategories: Object.entries(statuses).map(([name, colorHex]) => ({ name, colorHex })),
      },
    ],
    Owner: ['Persons'],
    Due: ['Date', { highlightOverdue: true }],
    Hours: ['Number'],
    Cost: ['Formula', { formula: '{Hours} * 80' }],
    Paid: ['Checkbox'],
    Link: ['Link'],
    Notes: ['Textfield', { multiline: true }],
    Files: ['Files'],
    Page: ['References', { childListUUID: other.uuid, allowSearch: true, allowCreation: true }],
    Subitems: ['Subentries', { allowSearch: true }],
    Dependencies: ['Dependencies'],
    Hierarchy: ['Hierarchy'],
    Created: ['Created_at'],
    'Created By': ['Created_by'],
    'Last Updated': ['Updated_at'],
    'Last Updated By': ['Updated_by'],
    Archived: ['Deprecated_at'],
    'Archived By': ['Deprecated_by'],
  }) satisfies Record<string, [ElementCategoryName, object?]>;

type Fields = Record<keyof ReturnType<typeof fieldsFor>, Element>;

function addEntry(
  c: UserChange,
  list: List,
  title: string,
  values: EntryValues = {},
  parent?: [string, Element],
): string {
  const uuid = newUuid();
  const primary = schemaOf(c, list.id).elements.find(field => field.isPrimary)!;
  const entry = { uuid, sortOrder: 'highest', [valueKey(primary, 'text')]: title, ...values };
  editEntries(c, list.id, edit => (parent ? createSubentry(edit, ...parent, entry) : createEntry(edit, entry)));
  return uuid;
}

function addRows(c: UserChange, list: List, fields: Fields, pageUuids: string[], people: number[]) {
  const labels = fields.Status.elementData.predefinedCategories!;
  const uuids: string[] = [];
  for (const [index, [title, status, due, hours, { page, link, notes, under, after } = {}]] of rows.entries()) {
    const values = {
      [valueKey(fields.Status, 'categories')]: [labels.find(({ name }) => name === status)!.id],
      [valueKey(fields.Owner, 'persons')]: [people[index % people.length]],
      [valueKey(fields.Due, 'date')]: momentOf(c, due),
      [valueKey(fields.Hours, 'number')]: hours,
      [valueKey(fields.Paid, 'checked')]: status === 'Done',
      [valueKey(fields.Link, 'link')]: link,
      [valueKey(fields.Notes, 'text')]: notes,
      [valueKey(fields.Notes, 'textType')]: notes === testPlan ? 'markdown' : 'plain',
      [valueKey(fields.Page, 'references')]: page ? [pageUuids[pages.indexOf(page)]] : [],
      [valueKey(fields.Subitems, 'connected')]: true,
      [valueKey(fields.Dependencies, 'references')]: after === undefined ? [] : [uuids[after]],
    };
    uuids.push(addEntry(c, list, title, values, under === undefined ? undefined : [uuids[under]!, fields.Subitems]));
  }
}

/** A folder of the general app: a list with every type of field, and the list that it refers to. */
export function addGeneralSample(outer: Context, ownerId: number, colleagueIds: number[] = []) {
  return change(outer, { user: users(outer).get(ownerId), appType: apps.base.type }, c => {
    const folder = createWorkspace(c, { name: 'Website' });
    const workspaceId = folder.id;
    for (const id of colleagueIds) setRole(c, { workspaceId }, id, 'workspaceAdmin');
    const list = createList(c, { workspaceId, name: 'Relaunch', iconClassNames: 'fa fa-rocket', iconColor: '#1f8bd6' });
    const other = createList(c, { workspaceId, name: 'Pages', iconClassNames: 'fa fa-sitemap', iconColor: '#8a5cd6' });
    const pageUuids = pages.map(title => addEntry(c, other, title));
    const fields: Fields = mapValues(fieldsFor(other), ([type, elementData], name) =>
      createField(c, list.id, { name, elementcategory: elementCategoryByName(type).id, elementData }),
    );
    addRows(c, list, fields, pageUuids, [ownerId, ...colleagueIds]);
    return { folder, list, other, fields };
  });
}
