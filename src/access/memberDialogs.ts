import { lazyComponent } from '@/shell/components/lazyComponent';
import { loader } from '@/shell/loader';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';

export const AddMemberDialog = lazyDialog(
  loader(() => import('./members/AddMemberDialog')),
  module => module.AddMemberDialog,
);

export const VoxnikListUsersDropdown = lazyComponent(
  loader(() => import('./members/VoxnikListUsersDropdown')),
  module => module.VoxnikListUsersDropdown,
);
