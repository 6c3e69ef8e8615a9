/*
 * Answers the requests that copy a list or a folder, be it the user's own or a template from the
 * gallery. The long routes work in two stages: plan checks the rights, turns the input into orders
 * and has planCopies split them into portions, and make carries out the steps it is handed through
 * copyOn. What the plan shares is passed to make along with the steps. A uuid from the client lets
 * a repeated request find lists that were made before.
 */
import { uniqBy } from 'es-toolkit';
import type { List } from '@/shared/records/list';
import type { UserChange } from '../core/change';
import { Refusal } from '../core/Refusal';
import { filledText, flag, integer, isRecord, listOf, optional, uuid } from '../core/shapes';
import { checked } from '../http/readInput';
import { longRoute, openRoute } from '../http/route';
import { listOfEarlierTry } from '../lists/madeByEarlierTry';
import { liveLists } from '../lists/placeList';
import { lists, workspaces } from '../lists/tables';
import { createWorkspace } from '../lists/workspaceChanges';
import { requireRightToMakeFolders } from '../organizations/belongings';
import { mayInList, requireList, requireWorkspace } from '../sharing/rights';
import { type Copying, copyOn, type Order, planCopies, removeHalfMadeCopies, type Step } from './cloneLists';
import { gallery, templates } from './gallery';

const copyShape = { name: optional(filledText()), uuid: optional(uuid), isBuilding: optional(flag) };

/**
 * Being a template depends on the folder: a list counts as one when its folder is in the
 * templates, and without a folder it does not.
 */
const isTemplate = (c: UserChange, workspaceId: number | undefined) =>
  workspaceId !== undefined && templates(c).count({ workspaceId }) > 0;

/** A list that is merely published cannot be copied: it may hide fields from its visitors. */
const copyableLists = (c: UserChange, workspaceId: number) =>
  liveLists(c, workspaceId).filter(list => isTemplate(c, workspaceId) || mayInList(c, c.user.id, list, 'getList'));

/**
 * A template folder is open to everybody. Any other folder, and an id that is not found, goes
 * through the check of rights.
 */
function sourceWorkspace(c: UserChange, allId: string) {
  const workspace = workspaces(c).find(allId);
  return workspace && isTemplate(c, workspace.id) ? workspace : requireWorkspace(c, allId, 'getWorkspace');
}

/** One list. A repeated request gets what was made before. */
function planCopy(c: UserChange, order: Order, workspaceId: number) {
  const earlier = listOfEarlierTry(c, order.uuid);
  // One portion without steps, sharing the finished list itself in place of a Copying.
  return earlier ? { portions: [[]], shared: earlier } : planCopies(c, [order], workspaceId);
}

/**
 * Only a Copying has copies, which tells it from a list made earlier; that list is returned as it
 * is.
 */
const copyOneOn = (c: UserChange, steps: Step[], shared: Copying | List) =>
  'copies' in shared ? copyOn(c, steps, shared)?.[0] : shared;

export const cloneRoutes = [
  removeHalfMadeCopies,
  openRoute('GET templates', c => ({ ...gallery(c), templateErrors: [] })),

  longRoute('POST clone/list/:listAllId/workspace/:targetWorkspaceAllId', {
    plan(c) {
      const target = requireWorkspace(c, c.params.targetWorkspaceAllId, 'createListsInWorkspace');
      return planCopy(c, { ...c.body(copyShape), source: c.list }, target.id);
    },
    make: copyOneOn,
  }),

  longRoute('POST clone/template/list/:sourceListAllId/workspace/:workspaceAllId', {
    plan(c) {
      const named = lists(c).find(c.params.sourceListAllId);
      // A template needs no right of its own; for another list the user must hold getList.
      const source =
        named && isTemplate(c, named.workspaceId) ? named : requireList(c, c.params.sourceListAllId, 'getList');
      const order = { ...c.body(copyShape), source, isTemplate: isTemplate(c, source.workspaceId) };
      return planCopy(c, order, c.workspace.id);
    },
    make: copyOneOn,
  }),

  longRoute('POST clone/workspace/:workspaceAllId', {
    plan(c) {
      const { lists: wanted, ...own } = c.body({
        name: filledText(),
        uuid: optional(uuid),
        lists: optional(listOf(isRecord)),
      });
      const sources = copyableLists(c, c.workspace.id);
      const orders = wanted?.map(given => {
        const { oldListId, ...order } = checked(given, { ...copyShape, oldListId: integer });
        const source = sources.find(list => list.id === oldListId);
        // One list that is unknown or may not be copied refuses the whole request, before a folder
        // is made.
        if (!source) throw new Refusal('NOT_FOUND');
        return { ...order, source };
      });
      requireRightToMakeFolders(c);
      const workspace = createWorkspace(c, { ...own, description: c.workspace.description });
      // Compares the source objects, which all come from the same array. If a list is ordered
      // twice, the first order counts and the second name is dropped.
      const distinct = uniqBy(orders ?? sources.map(source => ({ source })), order => order.source);
      return planCopies(c, distinct, workspace.id);
    },
    // The folder is returned only if copyOn returns something.
    make: (c, steps, copying) => copyOn(c, steps, copying) && workspaces(c).get(copying.workspaceId),
  }),

  longRoute('POST clone/template/source-workspace/:sourceWorkspaceAllId/target-workspace/:workspaceAllId', {
    plan(c) {
      const { uuid: common } = c.body({ uuid: optional(uuid) });
      const sources = copyableLists(c, sourceWorkspace(c, c.params.sourceWorkspaceAllId).id);
      // The first 24 characters of a uuid are its first four groups with their hyphens; the last
      // 12 digits come from the source, so each list gets its own uuid.
      const orders = sources.map(source => ({
        source,
        // The same for each list whenever the request is repeated.
        uuid: common && common.slice(0, 24) + source.uuid.slice(24),
        isTemplate: isTemplate(c, source.workspaceId),
      }));
      // Lists made by an earlier try are left out, so a repeated request copies just the remaining
      // ones.
      const missing = orders.filter(order => !listOfEarlierTry(c, order.uuid));
      return planCopies(c, missing, c.workspace.id);
    },
    make: (c, steps, copying) => void copyOn(c, steps, copying),
  }),
];
