import { lateComponent } from '@/shell/lateComponent';
import { loader } from '@/shell/loader';
import type { Scope } from '@/shell/Scope';
import { MemberComponents, MemberDialogs, VoxnikOrganizationService } from '@/shell/services';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { registerMenuRow } from '@/ui/menus/menuRows';
import { createOrganizations } from './createOrganizations';

const loadAccessDialogs = loader(() => import('./members/accessDialogs'));

export const memberDialogs = {
  AddMemberDialog: lazyDialog(
    loader(() => import('./members/AddMemberDialog')),
    module => module.AddMemberDialog,
  ),
};

export const memberComponents = {
  VoxnikListUsersDropdown: lateComponent(
    loader(() => import('./members/VoxnikListUsersDropdown')),
    module => module.VoxnikListUsersDropdown,
  ),
};

export function provideAccess(scope: Scope): void {
  MemberDialogs.provide(() => memberDialogs);
  MemberComponents.provide(() => memberComponents);
  VoxnikOrganizationService.provide(() => createOrganizations(scope));

  registerMenuRow(
    'listAccess',
    lazyDialog(loadAccessDialogs, module => module.ListAccessDialog),
  );
  registerMenuRow(
    'workspaceAccess',
    lazyDialog(loadAccessDialogs, module => module.WorkspaceAccessDialog),
  );
}
