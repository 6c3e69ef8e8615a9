import { loader } from '@/shell/loader';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';

export const loadGlobalAddEntryDialog = loader(() => import('./GlobalAddEntryDialog'));
export const GlobalAddEntryDialog = lazyDialog(loadGlobalAddEntryDialog, module => module.GlobalAddEntryDialog);
