import { loader } from '@/shell/loader';
import type { Scope } from '@/shell/Scope';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { registerMenuRow } from '@/ui/menus/menuRows';
import { carryDraftsAlong } from './commentDrafts';

const load = loader(() => import('./feedDialogs'));
const UserActivitiesDialog = lazyDialog(load, module => module.UserActivitiesDialog);
const ListActivitiesDialog = lazyDialog(load, module => module.ListActivitiesDialog);
const WorkspaceActivitiesDialog = lazyDialog(load, module => module.WorkspaceActivitiesDialog);

export function provideFeed(scope: Scope): void {
  registerMenuRow('userActivities', UserActivitiesDialog);
  registerMenuRow('listActivities', ListActivitiesDialog);
  registerMenuRow('workspaceActivities', WorkspaceActivitiesDialog);
  carryDraftsAlong(scope);
}
