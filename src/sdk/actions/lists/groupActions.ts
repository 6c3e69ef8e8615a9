import { union, without } from 'es-toolkit';
import { actionHandler } from '../../core/engine/ActionHandler';
import type { Data, Draft } from '../../core/resources/Data';
import { nullable, number, optional, text } from '../parameters';

type OnGroup = { identifiers: { id: number; organizationId: number } };

const onGroup = { resource: 'GROUP', identifierValidation: { id: number, organizationId: number } } as const;

const paramsOf = ({ identifiers: { id, organizationId } }: OnGroup) => ({ organizationId, groupId: id });

/** The group of all users cannot be edited. */
function editableGroup(data: Data, { identifiers }: OnGroup) {
  const group = data.groups.get(identifiers.id);
  return group?.isAllUsers ? undefined : group;
}

const isEditable = (data: Data, action: OnGroup) => editableGroup(data, action) !== undefined;

function changeMembers(
  draft: Draft,
  action: OnGroup,
  key: 'userIds' | 'subgroupIds',
  change: (ids: number[]) => number[],
) {
  const group = editableGroup(draft, action);
  if (group) draft.groups.set({ ...group, [key]: change(group[key]) });
}

export const groupActions = {
  ...actionHandler('CREATE_GROUP', {
    resource: 'GROUP',
    identifierValidation: { organizationId: number },
    payloadValidation: { name: text },
    save: ({ rest }, { identifiers, payload }) =>
      rest('POST organizations/:organizationId/groups', { params: identifiers, body: payload }),
    applyAnswer(draft, { group, access }, { identifiers }) {
      const accesses = draft.organizationAccesses(identifiers.organizationId);
      draft.groups.set(group);
      if (accesses.isKnown) accesses.set(access);
    },
    directResponse: (_, answer) => answer.group,
  }),

  ...actionHandler('UPDATE_GROUP', {
    ...onGroup,
    payloadValidation: { name: optional(text), description: optional(nullable(text)) },
    isOptimisticUpdatePossible: isEditable,
    optimistic: (draft, { identifiers, payload: { name, ...changes } }) =>
      draft.groups.patch(identifiers.id, { ...changes, ...(name && { name }) }),
    save: ({ rest }, action) =>
      rest('PUT organizations/:organizationId/groups/:groupId', { params: paramsOf(action), body: action.payload }),
  }),

  ...actionHandler('DELETE_GROUP', {
    ...onGroup,
    save: ({ rest }, action) =>
      rest('DELETE organizations/:organizationId/groups/:groupId', { params: paramsOf(action) }),
    applyAnswer: (draft, _, { identifiers }) => draft.groups.delete(identifiers.id),
  }),

  ...actionHandler('ADD_GROUP_USER', {
    ...onGroup,
    payloadValidation: { userId: number },
    isOptimisticUpdatePossible: (data, action) =>
      editableGroup(data, action)?.userIds.includes(action.payload.userId) === false,
    optimistic: (draft, action) => changeMembers(draft, action, 'userIds', ids => union(ids, [action.payload.userId])),
    save: ({ rest }, action) =>
      rest('POST organizations/:organizationId/groups/:groupId/users', {
        params: paramsOf(action),
        body: action.payload,
      }),
  }),

  ...actionHandler('REMOVE_GROUP_USER', {
    ...onGroup,
    payloadValidation: { userId: number },
    isOptimisticUpdatePossible: isEditable,
    optimistic: (draft, action) => changeMembers(draft, action, 'userIds', ids => without(ids, action.payload.userId)),
    save: ({ rest }, action) =>
      rest('DELETE organizations/:organizationId/groups/:groupId/users/:userId', {
        params: { ...paramsOf(action), ...action.payload },
      }),
  }),

  ...actionHandler('ADD_GROUP_SUBGROUP', {
    ...onGroup,
    payloadValidation: { subgroupId: number },
    isOptimisticUpdatePossible: (data, action) =>
      action.payload.subgroupId !== action.identifiers.id &&
      editableGroup(data, action)?.subgroupIds.includes(action.payload.subgroupId) === false,
    optimistic: (draft, action) =>
      changeMembers(draft, action, 'subgroupIds', ids => union(ids, [action.payload.subgroupId])),
    save: ({ rest }, action) =>
      rest('POST organizations/:organizationId/groups/:groupId/subgroups', {
        params: paramsOf(action),
        body: action.payload,
      }),
  }),

  ...actionHandler('REMOVE_GROUP_SUBGROUP', {
    ...onGroup,
    payloadValidation: { subgroupId: number },
    isOptimisticUpdatePossible: isEditable,
    optimistic: (draft, action) =>
      changeMembers(draft, action, 'subgroupIds', ids => without(ids, action.payload.subgroupId)),
    save: ({ rest }, action) =>
      rest('DELETE organizations/:organizationId/groups/:groupId/subgroups/:subgroupId', {
        params: { ...paramsOf(action), ...action.payload },
      }),
  }),
};
