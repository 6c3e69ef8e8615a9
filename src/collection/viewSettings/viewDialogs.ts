import { loader } from '@/shell/loader';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';

export const SwitchViewDialog = lazyDialog(
  loader(() => import('./SwitchViewDialog')),
  module => module.SwitchViewDialog,
);

export const ViewSettingsDialog = lazyDialog(
  loader(() => import('./ViewSettingsDialog')),
  module => module.ViewSettingsDialog,
);
