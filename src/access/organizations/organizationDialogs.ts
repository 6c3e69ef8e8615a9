/*
 * Wraps two dialogs so that each module is imported dynamically, with a callback picking the
 * dialog out of the loaded module.
 */
import { loader } from '@/shell/loader';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';

export const OrganizationDialog = lazyDialog(
  loader(() => import('./OrganizationDialog')),
  module => module.OrganizationDialog,
);

export const OrganizationAcquisitionDialog = lazyDialog(
  loader(() => import('./OrganizationAcquisitionDialog')),
  module => module.OrganizationAcquisitionDialog,
);
