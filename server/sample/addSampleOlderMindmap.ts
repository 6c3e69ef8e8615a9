import { apps } from '@/shared/constants/apps';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import { viewTypes } from '@/shared/constants/viewTypes';
import { createEntry } from '@/shared/entries/createEntry';
import { hierarchyValues } from '@/shared/entries/hierarchyValues';
import { valueKey } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import { users } from '../accounts/users';
import { change } from '../core/change';
import type { Context } from '../core/Context';
import { editEntries } from '../entries/editEntries';
import { refreshEntries } from '../entries/refreshEntries';
import { createField } from '../fields/fieldChanges';
import { forgetSchema, schemaOf } from '../fields/schemaOf';
import { createList } from '../lists/listChanges';
import { elements } from '../lists/tables';
import { createView } from '../views/viewChanges';

interface Branch {
  text: string;
  at: [x: number, y: number];
  color: string;
  children?: Branch[];
}

const [green, blue, orange, red] = ['#2e9e55', '#1670e0', '#f08c1a', '#d92c3a'];

const root: Branch = {
  text: 'Summer party',
  at: [0, 0],
  color: '#000000',
  children: [
    {
      text: 'Food',
      at: [310, -150],
      color: green!,
      children: [
        { text: 'Ask who brings a salad', at: [290, -50], color: green! },
        { text: 'Borrow the large grill', at: [290, 30], color: green! },
      ],
    },
    {
      text: 'Invitations',
      at: [320, 20],
      color: blue!,
      children: [{ text: 'Neighbours', at: [280, 40], color: blue! }],
    },
    {
      text: 'Music',
      at: [-330, -120],
      color: orange!,
      children: [
        { text: 'Loudspeakers', at: [-280, -60], color: orange! },
        { text: 'Songs that everybody knows', at: [-280, 30], color: orange! },
      ],
    },
    { text: 'If it rains', at: [-310, 110], color: red! },
  ],
};
const unconnected = ['Lanterns for the trees', 'Photo corner'];

/** A list with a mind map of the older kind, as somebody has drawn it. */
export function addSampleOlderMindmap(outer: Context, ownerId: number, workspaceId: number) {
  return change(outer, { user: users(outer).get(ownerId), appType: apps.base.type }, c => {
    const list = createList(c, {
      workspaceId,
      name: 'Party ideas',
      iconClassNames: 'fa fa-lightbulb-o',
      iconColor: '#f08c1a',
      defaultViewModus: viewTypes.MINDMAP,
    });
    const title = schemaOf(c, list.id).elements.find(field => field.isPrimary)!;
    const field = createField(c, list.id, { name: 'Map', elementcategory: elementCategoryByName('Hierarchy').id });
    const nodeIdToEntryUuidMap: Record<string, string> = {};

    function add(text: string) {
      const uuid = newUuid();
      editEntries(c, list.id, edit =>
        createEntry(edit, { uuid, sortOrder: 'highest', [valueKey(title, 'text')]: text }),
      );
      return uuid;
    }
    function draw({ text, at: [x, y], color, children = [] }: Branch, parentId: string | null): object {
      const id = newUuid();
      nodeIdToEntryUuidMap[id] = add(text);
      const font = { style: 'normal', weight: 'normal', decoration: 'none', size: 15, color: '#000000' };
      return {
        id,
        parentId,
        text: { caption: 'New Idea', font },
        offset: { x, y },
        foldChildren: false,
        branchColor: color,
        children: children.map(child => draw(child, id)),
      };
    }
    const now = c.clock.now();
    const mindmapDocument = {
      id: newUuid(),
      title: '',
      mindmap: { root: draw(root, null) },
      dates: { created: Number(now), modified: Number(now) },
      dimensions: { x: 4000, y: 2000 },
      autosave: false,
    };
    for (const text of unconnected) add(text);
    const mindmapData = { mindmapDocument, nodeIdToEntryUuidMap };
    elements(c).update(field.id, { elementData: { ...field.elementData, mindmapData } });
    forgetSchema(c, list.id);
    const places = hierarchyValues(mindmapData);
    refreshEntries(c, list.id, ({ uuid }) => ({ [valueKey(field, 'value')]: places.get(uuid) ?? null }));
    const view = createView({ ...c, list }, { type: viewTypes.MINDMAP, name: 'Mind map', isPublic: true });
    return { list, field, view };
  });
}
