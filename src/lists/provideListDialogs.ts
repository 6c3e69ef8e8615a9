import { registerMenuRow } from '@/ui/menus/menuRows';
import { ListActionsService } from './actions/ListActionsService';
import { ListDialog, ListExportDialog, WorkspaceDialog } from './listDialogs';

export function provideListDialogs(): void {
  registerMenuRow('workspaceSettings', WorkspaceDialog);
  registerMenuRow('listSettings', ListDialog);
  registerMenuRow('listExport', ListExportDialog);
  registerMenuRow('emailList', ListActionsService.sendAsEmail);
  registerMenuRow('printList', ListActionsService.print);
}
