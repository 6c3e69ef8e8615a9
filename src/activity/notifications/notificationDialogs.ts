import { loader } from '@/shell/loader';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';

export const NotificationDialog = lazyDialog(
  loader(() => import('./NotificationDialog')),
  module => module.NotificationDialog,
);

export const NotificationSettingsDialog = lazyDialog(
  loader(() => import('./NotificationSettingsDialog')),
  module => module.NotificationSettingsDialog,
);
