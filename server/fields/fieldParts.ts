/*
 * Collects the routes for fields and the reactions to changed, shared and deleted lists in one
 * array. A changed list first loses its held schema; then what depends on it follows: task tags,
 * referring lists, copied references and formulas. Changes of access and deletions put such work
 * off until just before the commit.
 */
import type { List } from '@/shared/records/list';
import { forgetEntries } from '../entries/HeldEntries';
import { onRepeatedAnswer } from '../http/savedOnce';
import { listChanged, listDeleting } from '../lists/listChanges';
import { elementsRetagged } from '../lists/resourceTagRoutes';
import { elements, lists } from '../lists/tables';
import { reachChanged } from '../sharing/reach';
import { mayInList } from '../sharing/rights';
import {
  announceFields,
  followTaskTags,
  recomputeFormulasOver,
  resendReferences,
  updateReferringLists,
} from './announceFields';
import { columnOrderParts } from './columnOrders';
import { fieldFollowers } from './fieldChanges';
import { fieldRoutes } from './fieldRoutes';
import { fieldsAsSeenBy } from './fieldsAsSeenBy';
import { listsInRingWith } from './formulaRings';
import { scheduleRoutes } from './scheduleRoutes';
import { forgetSchema, listsReferringTo, schemaOf } from './schemaOf';

/** Among the first features: every later reaction to a list's change must find its fresh schema. */
export const fieldParts = [
  ...fieldRoutes,
  ...fieldFollowers,
  ...columnOrderParts,
  ...scheduleRoutes,

  listChanged.on((c, { list, before }) => {
    // Comes first, so that the steps below cannot read a schema from before the change.
    forgetSchema(c, list.id);
    if (before && before.resourceTags.length !== list.resourceTags.length) followTaskTags(c, list.id);
    if (before && (before.name !== list.name || before.deprecated_at !== list.deprecated_at))
      updateReferringLists(c, list);
    if (before && before.isPublic !== list.isPublic) {
      resendReferences(c, list, () => true);
      recomputeFormulasOver(c, list, () => true);
    }
  }),

  // At the end, when the lists that the change makes are complete and those that it deletes are gone.
  reachChanged.on((c, { userId, gained, lost }) =>
    c.beforeCommit(() => {
      // The right to a list gained just now already counts here, so gained lists are ruled out by
      // name.
      const hasReadBefore = (referring: List) =>
        !gained.some(({ id }) => id === referring.id) && mayInList(c, userId, referring, 'getListEntries');
      for (const list of lists(c).all({ id: [...gained, ...lost].map(({ id }) => id) })) {
        resendReferences(c, list, hasReadBefore);
        recomputeFormulasOver(c, list, authorId => authorId === userId);
      }
    }),
  ),

  listDeleting.on((c, list) => {
    // Found now, while the schema still has the fields that form the rings.
    const inRings = listsInRingWith(c, schemaOf(c, list.id).elements);
    c.beforeCommit(() => {
      forgetEntries(c, list.id);
      for (const listId of [list.id, ...listsReferringTo(c, list.uuid)]) forgetSchema(c, listId);
      // Lists of a ring may themselves be gone by the commit, so only those still found are passed
      // on.
      updateReferringLists(
        c,
        list,
        inRings.filter(id => lists(c).find(id)),
      );
    });
  }),

  elementsRetagged.on((c, { list, elements: retagged }) => {
    announceFields(c, list.id, 'update', retagged);
    followTaskTags(c, list.id);
  }),

  onRepeatedAnswer((c, { uuid }) => {
    const element = elements(c).find(uuid);
    if (!element) return undefined;
    const isReadable = mayInList(c, c.user.id, lists(c).get(element.listId), 'getListElements');
    // An unknown uuid gives undefined, a field that the user may not read gives null.
    return isReadable ? fieldsAsSeenBy(c, c.user.id, [element])[0] : null;
  }),
];
