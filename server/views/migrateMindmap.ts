import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { viewTypes } from '@/shared/constants/viewTypes';
import { isLive } from '@/shared/entries/EntryTable';
import { updateEntry } from '@/shared/entries/updateEntry';
import { readDrawnMap } from '@/shared/mindmap/DrawnMap';
import { valueKey, valueOf } from '@/shared/records/entry';
import type { View } from '@/shared/records/view';
import { Refusal } from '../core/Refusal';
import { stamp } from '../core/stamp';
import { editEntries, type ListEdit } from '../entries/editEntries';
import { entriesOf } from '../entries/HeldEntries';
import { createField, deleteField } from '../fields/fieldChanges';
import { isOfType, schemaOf } from '../fields/schemaOf';
import { route } from '../http/route';
import { requireList } from '../sharing/rights';
import { outlineOfMap } from './outlineOfMap';
import { oneSeen, withinSight } from './ownOrShared';
import { createView, listViews, updateView } from './viewChanges';

/** The map that an older view keeps in a Hierarchy field becomes the outline of a Subentries field, and a new view. */
export const migrateMindmap = route('POST lists/:listAllId/nodewisp/:viewAllId/migrate', c => {
  const view = oneSeen<View>(c, listViews(c), c.params.viewAllId);
  if (view.type !== viewTypes.MINDMAP) throw new Refusal('BAD_REQUEST', 'REFUSALS.VIEW_IS_UP_TO_DATE');
  requireList(c, c.list.id, 'updateListElements');
  const { elements, subentriesElements } = schemaOf(c, c.list.id);
  const hierarchies = elements.filter(field => isOfType(field, 'Hierarchy'));
  const hierarchy = hierarchies.find(({ id }) => id === view.settings.selectedHierarchyListElementId) ?? hierarchies[0];
  const entries = () => entriesOf(c, c.list.id);
  const outline = outlineOfMap(readDrawnMap(hierarchy?.elementData.mindmapData), uuid => isLive(entries().get(uuid)));

  const former = subentriesElements[0];
  const field =
    former ?? createField(c, c.list.id, { name: hierarchy?.name, elementcategory: elementCategoryIds.Subentries });
  const [connected, references] = [valueKey(field, 'connected'), valueKey(field, 'references')];
  function fill(edit: ListEdit) {
    // The map replaces what a field of subitems held before, as the person was told.
    if (former)
      for (const entry of entries().all())
        if (entry[connected] || valueOf(entry, field, 'references')?.length)
          updateEntry(edit, entry.uuid, { [connected]: false, [references]: [] });
    for (const [uuid, children] of outline.children)
      updateEntry(edit, uuid, { [connected]: true, [references]: children });
  }
  editEntries(c, c.list.id, fill, { isQuiet: true });
  if (hierarchy) deleteField(c, hierarchy);

  const { selectedHierarchyListElementId: _, ...kept } = view.settings;
  const { nodePositions, branchColors, innerBranchColors } = outline;
  const settings = { ...kept, subentriesElementShortId: field.shortId, nodePositions, branchColors, innerBranchColors };
  const { name, isPublic, sortOrder, userId } = view;
  const created = withinSight(c, 'views', true, () =>
    createView(c, { type: viewTypes.MINDMAP_V2, name, isPublic, settings }),
  );
  const mindmapView = updateView(c, created, { sortOrder, userId });
  c.db.run('UPDATE preferredViews SET viewId = ? WHERE viewId = ?', [mindmapView.id, view.id]);
  updateView(c, view, { deprecated_at: stamp(c) });
  return { mindmapView, subentriesElement: schemaOf(c, c.list.id).elements.find(({ id }) => id === field.id)! };
});
