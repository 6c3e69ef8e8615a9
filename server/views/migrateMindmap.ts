import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { viewTypes } from '@/shared/constants/viewTypes';
import { isLive } from '@/shared/entries/EntryTable';
import { updateEntry } from '@/shared/entries/updateEntry';
import { valueKey } from '@/shared/records/entry';
import type { View } from '@/shared/records/view';
import { Refusal } from '../core/Refusal';
import { isRecord } from '../core/shapes';
import { editEntries } from '../entries/editEntries';
import { entriesOf } from '../entries/HeldEntries';
import { createField, deleteField } from '../fields/fieldChanges';
import { isOfType, schemaOf } from '../fields/schemaOf';
import { route } from '../http/route';
import { requireList } from '../sharing/rights';
import { oneSeen } from './ownOrShared';
import { listViews, updateView } from './viewChanges';

const member = (value: unknown, key: string) => (isRecord(value) ? value[key] : undefined);

/** Each entry of a drawn map with its children, parents first. A node without an entry hands its children up. */
function childrenByEntry(mindmapData: unknown, exists: (uuid: string) => boolean): Map<string, string[]> {
  const children = new Map<string, string[]>();
  const root = ['mindmapDocument', 'mindmap', 'root'].reduce(member, mindmapData);
  const waiting: [node: unknown, siblings?: string[]][] = [[root]];
  for (const [node, siblings] of waiting) {
    const uuid = String(member(member(mindmapData, 'nodeIdToEntryUuidMap'), String(member(node, 'id'))));
    const isNew = exists(uuid) && !children.has(uuid);
    if (isNew) {
      siblings?.push(uuid);
      children.set(uuid, []);
    }
    for (const child of [member(node, 'children') ?? []].flat())
      waiting.push([child, isNew ? children.get(uuid) : siblings]);
  }
  return children;
}

/** The map that an older view keeps in a Hierarchy field becomes the outline of a Subentries field. */
export const migrateMindmap = route('POST lists/:listAllId/nodewisp/:viewAllId/migrate', c => {
  const view = oneSeen<View>(c, listViews(c), c.params.viewAllId);
  if (view.type !== viewTypes.MINDMAP) throw new Refusal('BAD_REQUEST', 'This view needs no update.');
  requireList(c, c.list.id, 'updateListElements');
  const { elements, subentriesElements } = schemaOf(c, c.list.id);
  if (subentriesElements.length) throw new Refusal('BAD_REQUEST', 'The list has a field of subitems already.');
  const hierarchies = elements.filter(field => isOfType(field, 'Hierarchy'));
  const hierarchy = hierarchies.find(({ id }) => id === view.settings.selectedHierarchyListElementId) ?? hierarchies[0];

  const field = createField(c, c.list.id, { name: hierarchy?.name, elementcategory: elementCategoryIds.Subentries });
  const exists = (uuid: string) => isLive(entriesOf(c, c.list.id).get(uuid));
  for (const [uuid, children] of childrenByEntry(hierarchy?.elementData.mindmapData, exists)) {
    const values = { [valueKey(field, 'connected')]: true, [valueKey(field, 'references')]: children };
    editEntries(c, c.list.id, edit => updateEntry(edit, uuid, values), { isQuiet: true });
  }
  if (hierarchy) deleteField(c, hierarchy);
  const settings = { ...view.settings, subentriesElementShortId: field.shortId };
  return { mindmapView: updateView(c, view, { type: viewTypes.MINDMAP_V2, settings }), subentriesElement: field };
});
