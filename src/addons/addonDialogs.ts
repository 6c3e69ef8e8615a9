import { loader } from '@/shell/loader';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';

export const VoxnikListAddonsDialog = lazyDialog(
  loader(() => import('./overview/VoxnikListAddonsDialog')),
  module => module.VoxnikListAddonsDialog,
);

export const VoxnikUserAddonsDialog = lazyDialog(
  loader(() => import('./overview/VoxnikUserAddonsDialog')),
  module => module.VoxnikUserAddonsDialog,
);
