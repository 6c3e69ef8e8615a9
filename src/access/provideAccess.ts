import { loader } from '@/shell/loader';
import type { Scope } from '@/shell/Scope';
import { MemberDialogs, VoxnikOrganizationService } from '@/shell/services';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { registerMenuRow } from '@/ui/menus/menuRows';
import { createOrganizations } from './createOrganizations';
import { AddMemberDialog } from './memberDialogs';

const loadAccessDialogs = loader(() => import('./members/accessDialogs'));

export function provideAccess(scope: Scope): void {
  MemberDialogs.provide(() => ({ AddMemberDialog }));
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
