import { registerMenuRow } from '@/ui/menus/menuRows';
import { ListActionsService } from './actions/ListActionsService';
import { ListDialog, WorkspaceDialog } from './listDialogs';

export function provideListDialogs(): void {
  registerMenuRow('workspaceSettings', WorkspaceDialog);
  registerMenuRow('listSettings', ListDialog);
  registerMenuRow('emailList', ListActionsService.sendAsEmail);
  registerMenuRow('printList', ListActionsService.print);
}
