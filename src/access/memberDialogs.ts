import { lateComponent } from '@/shell/components/lateComponent';
import { loader } from '@/shell/loader';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';

export const AddMemberDialog = lazyDialog(
  loader(() => import('./members/AddMemberDialog')),
  module => module.AddMemberDialog,
);

export const VoxnikListUsersDropdown = lateComponent(
  loader(() => import('./members/VoxnikListUsersDropdown')),
  module => module.VoxnikListUsersDropdown,
);
