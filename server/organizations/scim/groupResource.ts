/*
 * Maps groups to SCIM values and back. A write checks the given values with `nameOf`, `memberIds`
 * and `partsOf` before it hands them to the group changes. `update` gets the full values from
 * before and after the request and applies only what differs. A member is a user or another group,
 * so `partsOf` asks `userResource` first and then `groupResource` itself.
 */
import { difference, isEqual } from 'es-toolkit';
import { users } from '../../accounts/users';
import type { Context } from '../../core/Context';
import { isRecord } from '../../core/shapes';
import { addToGroup, createGroup, deleteGroup, removeFromGroup, updateGroup } from '../groupChanges';
import { type GroupRow, groupMembers, groups, type OrganizationRow } from '../tables';
import { addressOf, type Resource, textOf, type Values } from './Resource';
import { ScimRefusal } from './ScimRefusal';
import { userResource } from './userResource';

function nameOf(values: Values): string {
  const name = textOf(values, 'displayName');
  if (!name) throw new ScimRefusal('invalidValue', 'A group needs a "displayName".');
  return name;
}

/**
 * No list counts as no members. An item that is no record becomes `false` and fails the check
 * below. An id given twice counts once: a, b, a gives a, b.
 */
function memberIds({ members }: Values): string[] {
  const ids = (Array.isArray(members) ? members : []).map(member => isRecord(member) && member.value);
  if (!ids.every(id => typeof id === 'string'))
    throw new ScimRefusal('invalidValue', 'A member needs an id as "value".');
  return [...new Set(ids as string[])];
}

/** Users have uuids here and groups have numbers, so an id alone says what it names. */
const partsOf = (c: Context, organization: OrganizationRow, ids: string[]) =>
  ids.map(id => {
    const userId = userResource.find(c, organization, id)?.id;
    if (userId) return { userId };
    // `find` passes over the group of all users, so that group is refused as a member, just like
    // an unknown id.
    const subgroupId = groupResource.find(c, organization, id)?.id;
    if (subgroupId) return { subgroupId };
    throw new ScimRefusal('invalidValue', `There is no user or group "${id}".`);
  });

export const groupResource: Resource<GroupRow> = {
  empty: { displayName: null, externalId: null, members: [] },

  // The group of all users is left out, because the server keeps it up to date by itself.
  all: (c, { id }) => groups(c).all({ organizationId: id, isAllUsers: false }),

  // Fifteen digits stay below 2^53, so `Number` keeps the id exact. A uuid does not fit the
  // pattern and gives undefined without a query.
  find: (c, organization, id) =>
    /^\d{1,15}$/.test(id)
      ? groups(c).first({ id: Number(id), organizationId: organization.id, isAllUsers: false })
      : undefined,

  valuesOf(c, organization, { id, name, externalId, created_at, updated_at }) {
    const parts = groupMembers(c).all({ groupId: id });
    return {
      id: String(id),
      externalId,
      displayName: name,
      members: parts.map(({ userId, subgroupId }) => {
        // A part without a `userId` is a subgroup. The type also makes the path: "User" leads to
        // "Users" and the uuid, "Group" to "Groups" and the number.
        const [type, value, display] = userId
          ? (['User', users(c).get(userId).uuid, users(c).get(userId).fullname] as const)
          : (['Group', String(subgroupId), groups(c).get(subgroupId!).name] as const);
        return { value, display, $ref: addressOf(c, organization, `${type}s`, value), type };
      }),
      meta: {
        resourceType: 'Group',
        created: created_at,
        lastModified: updated_at,
        location: addressOf(c, organization, 'Groups', id),
      },
    };
  },

  create(c, organization, given) {
    const { group } = createGroup(c, organization.id, {
      name: nameOf(given),
      externalId: textOf(given, 'externalId'),
      by: 'scim',
    });
    addToGroup(c, group, partsOf(c, organization, memberIds(given)), 'scim');
    return group;
  },

  update(c, organization, group, before, after) {
    const [old, now] = [before, after].map(values => ({
      name: nameOf(values),
      externalId: textOf(values, 'externalId'),
    }));
    const [oldIds, newIds] = [memberIds(before), memberIds(after)];
    // Sending the same values again changes nothing, not even the row.
    if (isEqual([old, oldIds], [now, newIds])) return group;
    const renamed = isEqual(old, now) ? group : updateGroup(c, group, now!);
    // From members a, b to b, c, this removes a and adds c; b is not touched and so keeps its
    // access throughout.
    removeFromGroup(c, renamed, partsOf(c, organization, difference(oldIds, newIds)), 'scim');
    addToGroup(c, renamed, partsOf(c, organization, difference(newIds, oldIds)), 'scim');
    return groups(c).update(group.id);
  },

  remove: (c, _organization, group) => deleteGroup(c, group, 'scim'),
};
