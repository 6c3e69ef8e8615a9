import { expect, test } from 'vitest';
import { newUuid } from '@/shared/uuid';
import type { ActionName, DispatchRequest } from '../../core/protocol/actions';
import { Device } from '../../testing/Device';
import { startHost } from '../../testing/startHost';

const team = { id: 5, name: 'Team', description: 'Old', isAllUsers: false, userIds: [1], subgroupIds: [7] };
const everybody = { ...team, id: 6, isAllUsers: true };
const answered = { name: 'As the service has it' };

// Only the hosted service has groups, so its answers are made up here. Null: nothing is shown before the answer.
test.each<[ActionName, number, object, string, object | null]>([
  ['ADD_GROUP_USER', 5, { userId: 2 }, 'POST 5/users', { userIds: [1, 2] }],
  ['ADD_GROUP_USER', 5, { userId: 1 }, 'POST 5/users', null],
  ['ADD_GROUP_USER', 6, { userId: 2 }, 'POST 6/users', null],
  ['REMOVE_GROUP_USER', 5, { userId: 1 }, 'DELETE 5/users/1', { userIds: [] }],
  ['ADD_GROUP_SUBGROUP', 5, { subgroupId: 8 }, 'POST 5/subgroups', { subgroupIds: [7, 8] }],
  ['ADD_GROUP_SUBGROUP', 5, { subgroupId: 5 }, 'POST 5/subgroups', null],
  ['REMOVE_GROUP_SUBGROUP', 5, { subgroupId: 7 }, 'DELETE 5/subgroups/7', { subgroupIds: [] }],
  ['UPDATE_GROUP', 5, { name: '', description: null }, 'PUT 5', { description: null }],
])('%s on group %i with %j', async (action, id, payload, request, shown) => {
  const requests: string[] = [];
  async function fetch(url: string, { method }: RequestInit) {
    const [, path] = url.split('organizations/3/groups/');
    if (path) requests.push(`${method} ${path}`);
    return Response.json(path ? { ...answered, id } : []);
  }
  const { context } = await startHost(new Device('http://server', { fetch }));
  await context.write(draft => draft.groups.replace([team, everybody]));

  const identifiers = { id, organizationId: 3 };
  const answer = await context.dispatch({ action, identifiers, payload, uuid: newUuid() } as DispatchRequest);
  await context.flush();
  expect(answer).toEqual(shown ? { ...team, ...shown } : { ...answered, id });
  expect([requests, context.data.groups.get(id)]).toEqual([[request], { ...answered, id }]);
});
