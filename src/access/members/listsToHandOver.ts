import { goesWithApp } from '@/shared/goesWithApp';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import { isInbox } from '@/shared/todoTags';
import { globals } from '@/shell/globals';

export type Leaving = 'account' | 'app';

/**
 * The user's lists that would be deleted with the account or with this app, the last changed first. An Inbox cannot be
 * handed over.
 */
export function listsToHandOver(workspaces: WorkspaceWithLists[], userId: number, leaving: Leaving) {
  const goes = (record: List | WorkspaceWithLists) =>
    leaving === 'account' ? record.created_by === userId : goesWithApp(record, userId, globals.appType);
  return workspaces
    .filter(workspace => leaving === 'account' || goes(workspace))
    .flatMap(workspace =>
      workspace.lists.filter(list => goes(list) && !isInbox(list)).map(list => ({ list, workspace })),
    )
    .toSorted((a, b) => Date.parse(b.list.updated_at) - Date.parse(a.list.updated_at));
}
