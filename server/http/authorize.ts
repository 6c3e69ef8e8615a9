import { requests } from '@/shared/requests/requests';
import { users } from '../accounts/users';
import { type Caller, change } from '../core/change';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { isDeactivated } from '../organizations/isDeactivated';
import { requireList, requireOrganization, requireWorkspace } from '../sharing/rights';
import type { Route } from './route';

/** The one place where a request's permission is checked. Returns the list, workspace or organization of the path. */
export function authorize(server: Context, { name }: Route, { user }: Caller, params: Record<string, string>) {
  const { permission, orPublished } = requests[name];
  if (permission === 'anyone' || permission === 'signedIn') return {};
  if (permission === 'staff') {
    if (!user?.isSuperAdmin) throw new Refusal('FORBIDDEN');
    return {};
  }
  const c = { ...server, user };
  const inTrash = name.includes(' deprecated-lists/');
  if (params.listAllId) return { list: requireList(c, params.listAllId, permission, { orPublished, inTrash }) };
  if (params.workspaceAllId)
    return { workspace: requireWorkspace(c, params.workspaceAllId, permission, { orPublished }) };
  return { organizationId: requireOrganization(c, params.organizationId ?? '', permission) };
}

/** One change of a request. While that waited, its caller's record and rights may have changed or gone. */
export function changeByRequest(
  server: Context,
  route: Route,
  caller: Caller,
  input: { params: Record<string, string> },
  work: (c: never) => unknown,
): unknown {
  const who: Caller = { ...caller, user: caller.user && users(server).get(caller.user.id) };
  if (who.user && isDeactivated(server, who.user.id)) throw new Refusal('FORBIDDEN', 'REFUSALS.ACCOUNT_IS_DEACTIVATED');
  return change(server, who, c => work(Object.assign(c, input, authorize(server, route, who, input.params)) as never));
}
