import { loader } from '@/shell/loader';
import type { Scope } from '@/shell/Scope';
import { MemberDialogs, VoxnikOrganizationService } from '@/shell/services';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { createOrganizations } from './createOrganizations';

export const memberDialogs = {
  AddMemberDialog: lazyDialog(
    loader(() => import('./members/AddMemberDialog')),
    module => module.AddMemberDialog,
  ),
};

export function provideAccess(scope: Scope): void {
  MemberDialogs.provide(() => memberDialogs);
  VoxnikOrganizationService.provide(() => createOrganizations(scope));
}
