import { apps } from '@/shared/constants/apps';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import { viewTypes } from '@/shared/constants/viewTypes';
import { createEntry } from '@/shared/entries/createEntry';
import { valueKey } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import { users } from '../accounts/users';
import { momentOf } from '../clones/plantList';
import { change } from '../core/change';
import type { Context } from '../core/Context';
import { editEntries } from '../entries/editEntries';
import { entriesOf } from '../entries/HeldEntries';
import { createField } from '../fields/fieldChanges';
import { schemaOf } from '../fields/schemaOf';
import { createList } from '../lists/listChanges';
import { lists } from '../lists/tables';
import { createView } from '../views/viewChanges';
import { repeat, type Frequency } from './repeat';

const areas = { Talks: '#e0559b', Texts: '#12a5a5', Design: '#8a56d6', Build: '#1670e0', Launch: '#f08c1a' };

interface Row {
  title: string;
  area?: keyof typeof areas;
  /** Days from today. */
  on?: number;
  at?: number;
  lasts?: string;
  /** In days from today, as another way to say how long. */
  until?: number;
  repeats?: Frequency;
}

const rows: Row[] = [
  { title: 'Talk to customers', area: 'Talks', on: -16, lasts: '4 day' },
  { title: 'Site map', area: 'Design', on: -12 },
  { title: 'Wireframes', area: 'Design', on: -9, lasts: '5 day' },
  { title: 'Check-in', on: -9, at: 9.5, lasts: '30 minute', repeats: 'WEEKLY' },
  { title: 'Write the texts', area: 'Texts', on: -8, lasts: '8 day' },
  { title: 'Pick a host', area: 'Build', on: -6 },
  { title: 'Page designs', area: 'Design', on: -2, lasts: '4 day' },
  { title: 'Captions', area: 'Texts', on: 0, at: 11, lasts: '2 hour' },
  { title: 'Call Tilda', area: 'Talks', on: 0, at: 15.5 },
  { title: 'Review', area: 'Design', on: 2, at: 14 },
  { title: 'Open day', area: 'Talks', on: 3 },
  { title: 'Page templates', area: 'Build', on: 5, until: 9 },
  { title: 'Contact form', area: 'Build', on: 6, lasts: '4 day' },
  { title: 'Proofread', area: 'Texts', on: 7, at: 13 },
  { title: 'Imports', area: 'Build', on: 12, lasts: '3 day' },
  { title: 'Test on phones', area: 'Launch', on: 14, until: 15 },
  { title: 'Go live', area: 'Launch', on: 16, at: 8 },
  { title: 'Newsletter', area: 'Talks', on: 16 },
  ...['Choose a favicon', 'Ask for three quotes', 'Draw the directions map', 'Cancel the old hosting'].map(title => ({
    title,
  })),
];

/** A list of the general app that opens as a calendar, with spans, times, repetitions and what has no date yet. */
export function addSampleCalendar(outer: Context, ownerId: number, workspaceId: number) {
  return change(outer, { user: users(outer).get(ownerId), appType: apps.base.type }, c => {
    const defaultViewModus = viewTypes.CALENDAR;
    const appearance = { iconClassNames: 'fa fa-calendar', iconColor: areas.Launch };
    const list = createList(c, { workspaceId, name: 'Launch plan', defaultViewModus, ...appearance });
    const title = schemaOf(c, list.id).elements.find(field => field.isPrimary)!;
    const area = createField(c, list.id, {
      name: 'Area',
      elementcategory: elementCategoryByName('Categories').id,
      elementData: { predefinedCategories: Object.entries(areas).map(([name, colorHex]) => ({ name, colorHex })) },
    });
    const date = createField(c, list.id, { name: 'When', elementcategory: elementCategoryByName('Date').id });
    lists(c).update(list.id, { settings: { ...list.settings, colorfulEntries: { categoriesElementUuid: area.uuid } } });
    createView({ ...c, list }, { type: viewTypes.CALENDAR, name: 'Calendar', isPublic: true });

    for (const row of rows) {
      const uuid = newUuid();
      const start = row.on === undefined ? null : momentOf(c, row.on, row.at);
      const label = area.elementData.predefinedCategories!.find(({ name }) => name === row.area);
      const values = {
        uuid,
        sortOrder: 'highest',
        [valueKey(title, 'text')]: row.title,
        [valueKey(area, 'categories')]: label ? [label.id] : [],
        [valueKey(date, 'date')]: start,
        [valueKey(date, 'hasTime')]: row.at !== undefined,
        [valueKey(date, 'duration')]: row.lasts,
        [valueKey(date, 'endDate')]: row.until === undefined ? null : momentOf(c, row.until),
      };
      editEntries(c, list.id, edit => createEntry(edit, values));
      if (row.repeats) repeat(c, entriesOf(c, list.id).get(uuid)!, date.id, row.repeats, start!);
    }
    return { list, fields: { title, area, date } };
  });
}
