import { uniqBy } from 'es-toolkit';
import type { UserChange } from '../core/change';
import { Refusal } from '../core/Refusal';
import { filledText, flag, integer, isRecord, listOf, optional, uuid } from '../core/shapes';
import { checked } from '../http/readInput';
import { openRoute, route } from '../http/route';
import { listOfEarlierTry } from '../lists/madeByEarlierTry';
import { liveLists } from '../lists/placeList';
import { lists, workspaces } from '../lists/tables';
import { createWorkspace } from '../lists/workspaceChanges';
import { requireRightToMakeFolders } from '../organizations/belongings';
import { mayInList, requireList, requireWorkspace } from '../sharing/rights';
import { cloneLists } from './cloneLists';
import { gallery, templates } from './gallery';

const copyShape = { name: optional(filledText()), uuid: optional(uuid), isBuilding: optional(flag) };

const isTemplate = (c: UserChange, workspaceId: number | undefined) =>
  workspaceId !== undefined && templates(c).count({ workspaceId }) > 0;

/** A list that is merely published cannot be copied: it may hide fields from its visitors. */
const copyableLists = (c: UserChange, workspaceId: number) =>
  liveLists(c, workspaceId).filter(list => isTemplate(c, workspaceId) || mayInList(c, c.user.id, list, 'getList'));

function sourceWorkspace(c: UserChange, allId: string) {
  const workspace = workspaces(c).find(allId);
  return workspace && isTemplate(c, workspace.id) ? workspace : requireWorkspace(c, allId, 'getWorkspace');
}

export const cloneRoutes = [
  openRoute('GET templates', c => ({ ...gallery(c), templateErrors: [] })),

  route('POST clone/list/:listAllId/workspace/:targetWorkspaceAllId', c => {
    const target = requireWorkspace(c, c.params.targetWorkspaceAllId, 'createListsInWorkspace');
    const body = c.body(copyShape);
    return listOfEarlierTry(c, body.uuid) ?? cloneLists(c, [{ ...body, source: c.list }], target.id)[0]!;
  }),

  route('POST clone/template/list/:sourceListAllId/workspace/:workspaceAllId', c => {
    const named = lists(c).find(c.params.sourceListAllId);
    const source =
      named && isTemplate(c, named.workspaceId) ? named : requireList(c, c.params.sourceListAllId, 'getList');
    const order = { ...c.body(copyShape), source, isTemplate: isTemplate(c, source.workspaceId) };
    return listOfEarlierTry(c, order.uuid) ?? cloneLists(c, [order], c.workspace.id)[0]!;
  }),

  route('POST clone/workspace/:workspaceAllId', c => {
    const { lists: wanted, ...own } = c.body({
      name: filledText(),
      uuid: optional(uuid),
      lists: optional(listOf(isRecord)),
    });
    const sources = copyableLists(c, c.workspace.id);
    const orders = wanted?.map(given => {
      const { oldListId, ...order } = checked(given, { ...copyShape, oldListId: integer });
      const source = sources.find(list => list.id === oldListId);
      if (!source) throw new Refusal('NOT_FOUND');
      return { ...order, source };
    });
    requireRightToMakeFolders(c);
    const workspace = createWorkspace(c, { ...own, description: c.workspace.description });
    cloneLists(
      c,
      uniqBy(orders ?? sources.map(source => ({ source })), order => order.source),
      workspace.id,
    );
    return workspace;
  }),

  route('POST clone/template/source-workspace/:sourceWorkspaceAllId/target-workspace/:workspaceAllId', c => {
    const sources = copyableLists(c, sourceWorkspace(c, c.params.sourceWorkspaceAllId).id);
    cloneLists(
      c,
      sources.map(source => ({ source, isTemplate: isTemplate(c, source.workspaceId) })),
      c.workspace.id,
    );
  }),
];
