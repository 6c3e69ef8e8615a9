import { loader } from '@/shell/loader';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';

export const ElementSettingsDialog = lazyDialog(
  loader(() => import('./ElementSettingsDialog')),
  module => module.ElementSettingsDialog,
);

export const ListElementsDialog = lazyDialog(
  loader(() => import('./ListElementsDialog')),
  module => module.ListElementsDialog,
);

export const SelectOrCreateElementDialog = lazyDialog(
  loader(() => import('./SelectOrCreateElementDialog')),
  module => module.SelectOrCreateElementDialog,
);
