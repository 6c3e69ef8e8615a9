import { loader } from '@/shell/loader';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';

export const SelectedFilterDialog = lazyDialog(
  loader(() => import('./dialogs/SelectedFilterDialog')),
  module => module.SelectedFilterDialog,
);
