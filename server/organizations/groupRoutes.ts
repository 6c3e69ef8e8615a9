/*
 * Declares the endpoints that create, change, fill and delete an organization's groups. A route
 * with a group in its path finds it through `groupOf`, hands the change to groupChanges and
 * answers with a fresh record, for which `changed` fixes the order of reading, changing and
 * reading again. Creating and deleting groups and adding to them pass `requireManualProvisioning`
 * before anything is read from the body or written.
 */
import { users } from '../accounts/users';
import type { UserChange } from '../core/change';
import { filledText, integer, nullable, optional, text } from '../core/shapes';
import { route } from '../http/route';
import { addToGroup, createGroup, deleteGroup, removeFromGroup, updateGroup } from './groupChanges';
import { groupRecord } from './groupRecords';
import { requireManualProvisioning } from './requireManualProvisioning';
import { groups } from './tables';

type InGroup = UserChange & { organizationId: number; params: { groupId: string } };

/**
 * The organization is part of the condition, so the id of another organization's group does not
 * match under this path.
 */
const groupOf = (c: InGroup) => groups(c).get(c.params.groupId, { organizationId: c.organizationId });

/** As it is after `change`. */
function changed(c: InGroup, change: (group: ReturnType<typeof groupOf>) => unknown) {
  const group = groupOf(c);
  change(group);
  // Read again, because the row fetched before the change may still carry the old name or
  // description.
  return groupRecord(c, groups(c).get(group.id));
}

export const groupRoutes = [
  route('POST organizations/:organizationId/groups', c => {
    requireManualProvisioning(c, c.organizationId);
    const { group, access } = createGroup(c, c.organizationId, c.body({ name: filledText() }));
    return { group: groupRecord(c, group), access };
  }),
  route('PUT organizations/:organizationId/groups/:groupId', c =>
    changed(c, group => updateGroup(c, group, c.body({ name: optional(filledText()), description: nullable(text()) }))),
  ),
  route('DELETE organizations/:organizationId/groups/:groupId', c => {
    requireManualProvisioning(c, c.organizationId);
    const group = groupOf(c);
    // Built before the deletion, since the members could not be read afterwards.
    const record = groupRecord(c, group);
    deleteGroup(c, group);
    return record;
  }),

  route('POST organizations/:organizationId/groups/:groupId/users', c => {
    requireManualProvisioning(c, c.organizationId);
    return changed(c, group => addToGroup(c, group, c.body({ userId: integer })));
  }),
  route('DELETE organizations/:organizationId/groups/:groupId/users/:userId', c =>
    changed(c, group => removeFromGroup(c, group, { userId: users(c).get(c.params.userId).id })),
  ),
  route('POST organizations/:organizationId/groups/:groupId/subgroups', c => {
    requireManualProvisioning(c, c.organizationId);
    return changed(c, group => addToGroup(c, group, c.body({ subgroupId: integer })));
  }),
  route('DELETE organizations/:organizationId/groups/:groupId/subgroups/:subgroupId', c =>
    changed(c, group => removeFromGroup(c, group, { subgroupId: groups(c).get(c.params.subgroupId).id })),
  ),
];
