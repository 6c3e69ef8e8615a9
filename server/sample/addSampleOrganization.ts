import { users } from '../accounts/users';
import { type Change, change } from '../core/change';
import { foundOrganization } from '../organizations/foundOrganization';
import { addToGroup, createGroup } from '../organizations/groupChanges';
import { addMember, createMember } from '../organizations/membership';
import { setRoleOf } from '../sharing/accessChanges';

/** The owner's firm, with two colleagues who have not joined yet, and a folder that is shared with a group. */
export function addSampleOrganization(outer: Change, ownerId: number, colleagueId: number, workspaceId: number): void {
  const { id: organizationId } = foundOrganization(outer, ownerId, 'Keller & Lang', ['example.com']);
  change(outer, { user: users(outer).get(ownerId), appType: outer.appType }, c => {
    addMember(c, organizationId, colleagueId);
    const clara = createMember(c, organizationId, { name: 'Clara Vogt', email: 'clara@example.com', by: 'scim' });
    const david = createMember(c, organizationId, { name: 'David Roth', email: 'david@example.com' });
    const { group: design } = createGroup(c, organizationId, { name: 'Design' });
    const { group: freelancers } = createGroup(c, organizationId, { name: 'Freelancers' });
    for (const userId of [colleagueId, clara.id]) addToGroup(c, design, { userId });
    addToGroup(c, freelancers, { userId: david.id });
    addToGroup(c, design, { subgroupId: freelancers.id });
    setRoleOf(c, { workspaceId }, { groupId: design.id }, 'workspaceUser');
  });
}
