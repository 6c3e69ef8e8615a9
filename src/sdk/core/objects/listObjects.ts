import { listVisibilityTypes } from '@/shared/constants/resources';
import type { Access } from '@/shared/records/access';
import { validateParameters } from '@/shared/validateParameters';
import type { ActionPayload } from '../protocol/actions';
import type { ById, InList } from '../protocol/resources';
import { build, builders } from './builders';
import { onlyRecord } from './changedRecord';
import { updateBuilder } from './edits';
import type { PeopleObjects } from './peopleObjects';
import type { PermissionQuestion } from './permissionChecks';
import type { Reads } from './Reads';
import { resolveUsersForAccesses } from './resolveUsersForAccesses';

type InWorkspace = { workspaceId: number };

/** One list or workspace, its accesses and its members. */
export function listObjects(
  { loaders, makeSubscribe }: Reads,
  people: PeopleObjects,
  hasPermissions: (question: PermissionQuestion) => Promise<boolean>,
) {
  const list = ({ id }: ById) => ({
    ...loaders(
      'LIST',
      { id },
      'load',
      'loadStatistics',
      'loadFormulaBuildingBlocks',
      'loadCriticalPaths',
      'loadActivities',
    ),
    loadBackgrounds: loaders('BACKGROUNDS', { id }, 'loadForList').loadForList,
    subscribe: makeSubscribe('LIST', { id }, event => onlyRecord(event.changes)),
    update: updateBuilder('UPDATE_LIST', { id }, 'settings'),
    ...builders(
      { id },
      {
        transferOwnership: 'TRANSFER_LIST_OWNERSHIP',
        updateVisibility: 'UPDATE_LIST_VISIBILITY',
        updateBackground: 'UPDATE_LIST_BACKGROUND',
        publish: 'PUBLISH_LIST',
        unpublish: 'UNPUBLISH_LIST',
        deprecate: 'DEPRECATE_LIST',
        restore: 'RESTORE_LIST',
        delete: 'DELETE_LIST',
      },
    ),
    moveToWorkspace: ({ workspaceId, beforeAnchorId }: Omit<ActionPayload<'MOVE_LIST_TO_WORKSPACE'>, 'listId'>) =>
      build('MOVE_LIST_TO_WORKSPACE', {}, { listId: id, workspaceId, beforeAnchorId }),
  });

  const workspace = ({ id }: ById) => ({
    ...loaders('WORKSPACE', { id }, 'loadActivities'),
    subscribe: makeSubscribe('WORKSPACE', { id }, event => onlyRecord(event.changes)),
    ...builders(
      { id },
      {
        transferOwnership: 'TRANSFER_WORKSPACE_OWNERSHIP',
        reorderLists: 'REORDER_LISTS_OF_WORKSPACE',
        update: 'UPDATE_WORKSPACE',
        deprecate: 'DEPRECATE_WORKSPACE',
      },
    ),
    createList: (payload: Omit<ActionPayload<'CREATE_LIST'>, 'workspaceId'>) =>
      build('CREATE_LIST', {}, { ...payload, workspaceId: id }),
  });

  const listAccesses = ({ listId }: InList) => ({
    ...loaders('ACCESSES_PER_LIST', { listId }, 'load'),
    subscribe: makeSubscribe('ACCESSES_PER_LIST', { listId }, event => event.accesses),
    ...builders(
      { listId },
      { create: 'CREATE_LIST_ACCESS', update: 'UPDATE_LIST_ACCESS', delete: 'DELETE_LIST_ACCESS' },
    ),
  });

  const workspaceAccesses = ({ workspaceId }: InWorkspace) => ({
    ...loaders('ACCESSES_PER_WORKSPACE', { workspaceId }, 'load'),
    subscribe: makeSubscribe('ACCESSES_PER_WORKSPACE', { workspaceId }, event => event.accesses),
    ...builders(
      { workspaceId },
      { create: 'CREATE_WORKSPACE_ACCESS', update: 'UPDATE_WORKSPACE_ACCESS', delete: 'DELETE_WORKSPACE_ACCESS' },
    ),
  });

  function membersOf(loadAccesses: () => Promise<Access[]>) {
    const load = async () => resolveUsersForAccesses(people, await loadAccesses());
    return { load, loadRegistered: async () => (await load()).filter(member => member.registered_at) };
  }

  /** None, unless the list is open to its workspace and the user may see who is in that. */
  async function workspaceAccessesOfList(id: number): Promise<Access[]> {
    const { visibility, workspaceId } = await list({ id }).load();
    const counts =
      visibility === listVisibilityTypes.LIST_AND_WORKSPACE_MEMBERS &&
      (await hasPermissions({ workspaceId, permissions: ['getWorkspaceAccesses'] }));
    if (!counts) return [];
    // Without a connection, a device that has never loaded these accesses still finds the list's own members.
    return workspaceAccesses({ workspaceId })
      .load()
      .catch(() => []);
  }

  function listUsers({ listId }: InList) {
    const accesses = listAccesses({ listId });
    const members = membersOf(accesses.load);
    return {
      ...members,
      subscribe: makeSubscribe('ACCESSES_PER_LIST', { listId }, () => members.load()),
      ...builders({ listId }, { replace: 'REPLACE_LIST_USER' }),
      /** Unlike `load`, this includes the workspace's members. */
      async search(params: { query: string; limit?: number }) {
        const { query, limit } = validateParameters(params, {
          query: { type: 'string' },
          limit: { type: 'number', default: 10 },
        });
        const all = await Promise.all([workspaceAccessesOfList(listId), accesses.load()]);
        const wanted = query.toLowerCase();
        const matches = (await resolveUsersForAccesses(people, all.flat())).filter(({ fullname, username }) =>
          [fullname, username].some(name => (name ?? '').toLowerCase().includes(wanted)),
        );
        return { total: matches.length, users: matches.slice(0, limit) };
      },
    };
  }

  function workspaceUsers({ workspaceId }: InWorkspace) {
    const members = membersOf(workspaceAccesses({ workspaceId }).load);
    return { ...members, subscribe: makeSubscribe('ACCESSES_PER_WORKSPACE', { workspaceId }, () => members.load()) };
  }

  return { list, listAccesses, listUsers, workspace, workspaceAccesses, workspaceUsers };
}
