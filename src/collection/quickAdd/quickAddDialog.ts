import { loader } from '@/shell/loader';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';

export const GlobalAddEntryDialog = lazyDialog(
  loader(() => import('./GlobalAddEntryDialog')),
  module => module.GlobalAddEntryDialog,
);
