import { loader } from '@/shell/loader';
import type { Scope } from '@/shell/Scope';
import { MemberDialogs, VoxnikOrganizationService } from '@/shell/services';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { registerMenuRow } from '@/ui/menus/menuRows';
import { AddMemberDialog } from './memberDialogs';
import { createOrganizations } from './organizations/createOrganizations';
import { OrganizationDialog } from './organizations/organizationDialogs';

const loadAccessDialogs = loader(() => import('./members/accessDialogs'));

export function provideAccess(scope: Scope): void {
  MemberDialogs.provide(() => ({ AddMemberDialog }));
  VoxnikOrganizationService.provide(() => createOrganizations(scope));

  registerMenuRow('organization', OrganizationDialog);
  registerMenuRow(
    'listAccess',
    lazyDialog(loadAccessDialogs, module => module.ListAccessDialog),
  );
  registerMenuRow(
    'workspaceAccess',
    lazyDialog(loadAccessDialogs, module => module.WorkspaceAccessDialog),
  );
}
