import { sortBy, uniq } from 'es-toolkit';
import { expect, test } from 'vitest';
import { type RoleId, roles, rolesOfScope } from '@/shared/constants/roles';
import { seededRandom } from '@/shared/testing/seededRandom';
import { change, type Change } from '../core/change';
import { lists, workspaces } from '../lists/tables';
import { foundOrganization } from '../organizations/foundOrganization';
import { addToGroup, createGroup, deleteGroup, removeFromGroup } from '../organizations/groupChanges';
import { addMember } from '../organizations/membership';
import { groupMembers, groups } from '../organizations/tables';
import type { TestPerson } from '../testing/startTestServer';
import { useTestServer } from '../testing/useTestServer';
import { removeAccess, setRoleOf } from './accessChanges';
import { reachOf } from './reach';
import { accesses, membersOfList, roleInList } from './rights';

/** The same rules without SQL or memory: a walk over the stored rows. */
function plainRole(c: Change, userId: number, place: { listId: number } | { workspaceId: number }): RoleId | undefined {
  const isIn = (groupId: number): boolean =>
    groupMembers(c)
      .all({ groupId })
      .some(inside => inside.userId === userId || (inside.subgroupId !== null && isIn(inside.subgroupId)));
  const held = accesses(c).all(place);
  const own = held.find(access => access.userId === userId);
  const through = held.filter(access => access.groupId !== null && isIn(access.groupId));
  return (own ?? sortBy(through, [access => -roles[access.roleId].permissions.length, 'groupId'])[0])?.roleId;
}

test('amid changes of groups and roles, everybody reaches what a plain walk finds, and hears of each gain and loss', async () => {
  const server = await useTestServer();
  const people: TestPerson[] = [];
  for (const name of ['Ann', 'Bob', 'Cy', 'Dee', 'Eve']) people.push(await server.register(name));
  const ann = people[0]!;
  const folder = await ann.call('POST workspaces', { body: { name: 'Work' } });
  for (const name of ['A', 'B']) await ann.createList(name, folder.id);
  await ann.call('PUT lists/:listAllId/visibility', {
    params: { listAllId: (await ann.createList('Closed', folder.id)).id },
    body: { visibility: 0 },
  });
  const listeners = people.map(person => person.listen());
  const known = people.map(() => new Set<number>());
  const random = seededRandom(7);
  const act = <Result>(work: (c: Change) => Result) => change(server.context, { user: null, appType: 'todos' }, work);

  const organizationId = act(c => {
    const { id } = foundOrganization(c, ann.id, 'Firm', ['firm.example']);
    for (const { id: userId } of people.slice(1, 4)) addMember(c, id, userId);
    return id;
  });
  const placeOf = (c: Change) =>
    random.pick([
      { workspaceId: folder.id },
      ...lists(c)
        .all({ workspaceId: folder.id })
        .map(list => ({ listId: list.id })),
    ]);
  const step = (c: Change) => {
    const all = groups(c).all({ organizationId, isAllUsers: false });
    if (all.length < 4) return createGroup(c, organizationId, { name: 'Group' });
    const [group, other] = [random.pick(all), random.pick(all)];
    const inside = groupMembers(c).all({ groupId: all.map(each => each.id) });
    const { id: userId } = random.pick(people.slice(1, 4));
    const steps = {
      addUser: () => addToGroup(c, group, { userId }),
      addSubgroup: () => addToGroup(c, group, { subgroupId: other.id }),
      removeFromGroup() {
        const { groupId, ...part } = random.pick(inside);
        removeFromGroup(
          c,
          groups(c).get(groupId),
          part.userId ? { userId: part.userId } : { subgroupId: part.subgroupId! },
        );
      },
      deleteGroup: () => random.next() < 0.2 && deleteGroup(c, group),
      share() {
        const place = placeOf(c);
        const roleId = random.pick(rolesOfScope('listId' in place ? 'list' : 'workspace').slice(1)).id;
        setRoleOf(c, place, random.next() < 0.8 ? { groupId: group.id } : { userId }, roleId);
      },
      unshare() {
        const others = accesses(c)
          .all(placeOf(c))
          .filter(access => access.userId !== ann.id);
        if (others.length) removeAccess(c, random.pick(others));
      },
    };
    const name = random.pick(Object.keys(steps) as (keyof typeof steps)[]);
    return inside.length || name !== 'removeFromGroup' ? steps[name]() : undefined;
  };

  for (let turn = 0; turn < 250; turn++) {
    try {
      act(step);
    } catch (error) {
      // A group in itself.
      expect(error).toMatchObject({ key: 'BAD_REQUEST' });
    }
    act(c => {
      const folders = workspaces(c).get(folder.id);
      for (const [index, { id }] of people.entries()) {
        const seen = lists(c)
          .all({ workspaceId: folders.id })
          .filter(list => {
            const expected =
              plainRole(c, id, { listId: list.id }) ??
              (list.visibility ? plainRole(c, id, { workspaceId: folder.id }) : undefined);
            expect(roleInList(c, id, list)).toBe(expected);
            expect(membersOfList(c, list).includes(id)).toBe(expected !== undefined);
            return expected;
          })
          .map(list => list.id);
        const reached = reachOf(c, id).workspaces.flatMap(each => each.lists);
        expect(reached.filter(list => list.workspaceId === folder.id).map(list => list.id)).toEqual(seen);

        for (const push of listeners[index]!.takePushes('lists'))
          if (push.action === 'delete') known[index]!.delete(push.data.id);
          else known[index]!.add(push.data.id);
        if (id !== ann.id) expect(uniq([...known[index]!]).sort()).toEqual(seen.toSorted());
      }
    });
  }
}, 60_000);
