import { loader } from '@/shell/loader';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';

export const UserTagsDialog = lazyDialog(
  loader(() => import('./UserTagsDialog')),
  module => module.UserTagsDialog,
);
