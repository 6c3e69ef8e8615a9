import { loader } from '@/shell/loader';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';

export const loadGlobalSearchDialog = loader(() => import('./GlobalSearchDialog'));
export const GlobalSearchDialog = lazyDialog(loadGlobalSearchDialog, module => module.GlobalSearchDialog);
