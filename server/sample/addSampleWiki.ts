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
import { createView } from '../views/viewChanges';
import type { addGeneralSample } from './addGeneralSample';

const home = `# How we build the new website

Everything that the team has agreed on, in one place. **Click a page to read it**, and click its text to change it.`;

/** "{task}" becomes the card of a task from another list. */
const launchPlan = `We switch over on a Friday morning, when the site is quietest. Nobody edits the old pages after **Thursday at 17:00**.

## The morning, step by step

| Time | Step | Who |
| --- | --- | --- |
| 07:30 | Save a full copy of the old site | Bert |
| 08:00 | Point the domain to the new server | Bert |
| 08:30 | Try the contact form and the ten busiest pages | Anna |
| 11:00 | Send the newsletter | Anna |

## Before we start

One task has to be finished the evening before. If it is not, we wait until Monday.

{task}

## If something goes wrong

Tell Bert first. The old site stays ready for thirty days, and going back takes ten minutes.`;

const pages: Record<string, Record<string, string>> = {
  'Getting started': {
    'Why a new website': 'Half of our visitors read the site on a phone, and the old pages were never made for one.',
    'Who does what': '- **Anna** writes the texts.\n- **Bert** looks after the server.',
    'Words we use': 'A *page* is what visitors see. A *task* is what we do about it.',
  },
  'Design and content': {
    'Colours and type': 'Two colours and one typeface. Whatever else seems needed is usually a longer sentence.',
    'How we write':
      '> Say it as you would say it to a neighbour.\n\nShort sentences, and no word that needs a second look.',
    'Photos and credits': '',
  },
  Launch: {
    'Hosting and domains': 'The domain is paid until next summer.',
    'Plan for launch day': launchPlan,
    'Old addresses': 'Every address that changes stands here, with the page to which it leads now.',
    'The first week': 'Read the log every morning, and answer every message on the same day.',
  },
};

/** What a team has written down, as a wiki in three groups. One of its pages shows a task of the general sample. */
export function addSampleWiki(
  outer: Context,
  ownerId: number,
  { folder, list: tasks }: Pick<ReturnType<typeof addGeneralSample>, 'folder' | 'list'>,
) {
  return change(outer, { user: users(outer).get(ownerId), appType: apps.base.type }, c => {
    const list = createList(c, {
      workspaceId: folder.id,
      name: 'Handbook',
      iconClassNames: 'fa fa-book',
      iconColor: '#d9822b',
      defaultViewModus: viewTypes.WIKI,
    });
    const title = schemaOf(c, list.id).elements.find(field => field.isPrimary)!;
    const add = (name: string, type: Parameters<typeof elementCategoryByName>[0], elementData = {}) =>
      createField(c, list.id, { name, elementcategory: elementCategoryByName(type).id, elementData });
    const colors = ['#1f8bd6', '#8a56d6', '#d9822b'];
    const topic = add('Topic', 'Categories', {
      multiple: false,
      predefinedCategories: Object.keys(pages).map((name, index) => ({ name, colorHex: colors[index] })),
    });
    const text = add('Text', 'Textfield', { multiline: true });
    const owner = add('Owner', 'Persons');
    const due = add('Valid from', 'Date');
    const made = (['Created_at', 'Created_by', 'Updated_at', 'Updated_by'] as const).map(type =>
      add(type.replace('_', ' '), type),
    );

    const task = entriesOf(c, tasks.id)
      .all()
      .find(({ displayString }) => displayString === 'Test with a screen reader')!;
    const card = `<a voxnik-inline="voxnik/list-entry" href="/i/${tasks.shortId}/${task.shortId}">${task.displayString}</a>`;
    for (const [index, group] of Object.values(pages).entries())
      for (const [name, words] of Object.entries(group)) {
        const isPlan = words === launchPlan;
        const values = {
          [valueKey(title, 'text')]: name,
          [valueKey(topic, 'categories')]: [topic.elementData.predefinedCategories![index]!.id],
          [valueKey(text, 'text')]: words.replace('{task}', card),
          [valueKey(text, 'textType')]: 'markdown',
          [valueKey(owner, 'persons')]: isPlan ? [ownerId] : [],
          [valueKey(due, 'date')]: isPlan ? momentOf(c, 28) : null,
        };
        editEntries(c, list.id, edit => createEntry(edit, { uuid: newUuid(), sortOrder: 'highest', ...values }));
      }

    const shown = [topic, owner, due, ...made].map(({ uuid }) => [uuid, { isHidden: false }]);
    const settings = { mainTextData: { text: home, textType: 'markdown' }, ...Object.fromEntries(shown) };
    const view = createView({ ...c, list }, { type: viewTypes.WIKI, name: 'Wiki', isPublic: true, settings });
    return { list, view, fields: { title, topic, text } };
  });
}
