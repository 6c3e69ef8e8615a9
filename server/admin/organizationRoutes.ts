/*
 * Gives staff a view of organizations, their members and the workspaces a person can reach, and
 * lets them assign a workspace to an organization. Three of the routes only read; the last hands
 * the change itself to `assignToOrganization`.
 */
import { count, optional, text } from '../core/shapes';
import { Refusal } from '../core/Refusal';
import { route } from '../http/route';
import { workspaces } from '../lists/tables';
import { assignToOrganization } from '../organizations/belongings';
import { memberRecord, memberRecords } from '../organizations/organizationRecords';
import { ownerOf } from '../organizations/ownerOf';
import { members, organizations } from '../organizations/tables';
import { accessesOf } from '../sharing/rights';

const pageSize = 50;

export const organizationRoutes = [
  /** Ordered by name. `email` may be a part of any member's address. */
  route('GET admin/organizations', c => {
    // `skip` counts organizations, not pages, so the second page starts at 50.
    const { skip = 0, email = '' } = c.query({ skip: optional(count), email: optional(text()) });
    // An empty search matches every organization. Otherwise both sides are in lower case, and
    // `instr` takes `%` and `_` literally, which `LIKE` would treat as wildcards.
    const found = organizations(c).select(
      `WHERE ?1 = '' OR id IN (
         SELECT organizationId FROM organizationMembers JOIN emails ON userId = organizationMembers.id
         WHERE instr(lower(email), ?1))
       ORDER BY name, id`,
      [email.trim().toLowerCase()],
    );
    // `total` counts all matches, not the page: with 120 found and a `skip` of 100, it is 120
    // beside 20 organizations.
    return {
      total: found.length,
      organizations: found.slice(skip, skip + pageSize).map(({ id, name }) => ({
        id,
        name,
        owner: { emails: memberRecord(c, members(c).get(ownerOf(c, id))).emails },
      })),
    };
  }),

  route('GET admin/organizations/:organizationId', c => {
    const { id, name } = organizations(c).get(c.params.organizationId);
    return { id, name, users: memberRecords(c, members(c).all({ organizationId: id })) };
  }),

  /** Those in which the person has a role, also through a group. */
  route('GET users/:userId/workspaces', c => {
    const userId = Number(c.params.userId);
    // `Number` turns a word into NaN, which is stopped here before it reaches the query.
    if (!Number.isSafeInteger(userId)) throw new Refusal('BAD_REQUEST', 'The user is named by a number.');
    // Accesses that name no workspace are dropped by the empty array.
    const id = accessesOf(c, userId).flatMap(access => access.workspaceId ?? []);
    return workspaces(c)
      .all({ id, deprecated_at: null })
      .map(({ id, name, created_by, organizationId }) => ({ id, name, created_by, organizationId }));
  }),

  route('PUT workspaces/:workspaceId/organizations/:organizationId', c => {
    // A workspace in the trash is not found here, and so cannot be assigned.
    const workspace = workspaces(c).get(c.params.workspaceId, { deprecated_at: null });
    return assignToOrganization(c, workspace, organizations(c).get(c.params.organizationId).id);
  }),
];
