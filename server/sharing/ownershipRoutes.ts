import type { UserChange } from '../core/change';
import { Refusal } from '../core/Refusal';
import { route } from '../http/route';
import { updateList } from '../lists/listChanges';
import { isDefaultFolder, isInbox } from '../lists/resourceTags';
import { updateWorkspace } from '../lists/workspaceChanges';
import { type Scope, setRole } from './accessChanges';
import { knownPerson } from './knownPerson';

/** The former owner stays, with the next highest role. Returns the new owner's id. */
function handOver(c: UserChange & { params: { userAllId: string } }, scope: Scope): number {
  const heir = knownPerson(c, c.params.userAllId);
  if (!heir.registered_at) throw new Refusal('BAD_REQUEST', 'REFUSALS.OWNER_NEEDS_ACCOUNT');
  const kind = 'listId' in scope ? 'list' : 'workspace';
  setRole(c, scope, c.user.id, `${kind}Admin`);
  setRole(c, scope, heir.id, `${kind}Owner`);
  return heir.id;
}

export const ownershipRoutes = [
  route('PUT lists/:listAllId/owner/:userAllId', c => {
    if (isInbox(c.list)) throw new Refusal('BAD_REQUEST', 'REFUSALS.INBOX_KEEPS_ITS_OWNER');
    return updateList(c, c.list, { created_by: handOver(c, { listId: c.list.id }) });
  }),

  route('PUT workspaces/:workspaceAllId/owner/:userAllId', c => {
    if (isDefaultFolder(c.workspace)) throw new Refusal('BAD_REQUEST', 'REFUSALS.DEFAULT_FOLDER_KEEPS_ITS_OWNER');
    return updateWorkspace(c, c.workspace, { created_by: handOver(c, { workspaceId: c.workspace.id }) });
  }),
];
