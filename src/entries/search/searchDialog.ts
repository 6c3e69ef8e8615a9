import { loader } from '@/shell/loader';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';

export const GlobalSearchDialog = lazyDialog(
  loader(() => import('./GlobalSearchDialog')),
  module => module.GlobalSearchDialog,
);
