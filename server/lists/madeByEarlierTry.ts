// A device that asks again under the same uuid has missed the first answer, and gets what was made then.
import type { List, Workspace } from '@/shared/records/list';
import type { UserChange } from '../core/change';
import { lists, workspaces } from './tables';

/** Only for the owner, who can always read the record. So nobody can use a uuid to read what is closed to them. */
const ifOwn = <Made extends List | Workspace>(c: UserChange, made: Made | undefined) =>
  made?.created_by === c.user.id && !made.deprecated_at ? made : undefined;

export const listOfEarlierTry = (c: UserChange, uuid?: string) => (uuid ? ifOwn(c, lists(c).find(uuid)) : undefined);

export const workspaceOfEarlierTry = (c: UserChange, uuid?: string) =>
  uuid ? ifOwn(c, workspaces(c).find(uuid)) : undefined;
