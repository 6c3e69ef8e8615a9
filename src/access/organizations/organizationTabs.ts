/*
 * Holds the table of sections and entries that lead from an organization to its dialogs for
 * managing and monitoring. Each entry pairs a text and an icon with the permission it belongs to
 * and a function that opens the dialog. Dialogs that accept the shared tab parameters are listed
 * directly, while the volume dialogs take plain values and go through a small adapter. Nothing is
 * opened or read while the table is built; that happens when an entry's open function is called.
 */
import type { PermissionName } from '@/shared/constants/roles';
import type { TextKey } from '@/shared/texts/TextKey';
import { globals } from '@/shell/globals';
import type { DialogOpener } from '@/ui/dialogs/createDialog';
import { OrganizationAuditDialog } from './OrganizationAuditDialog';
import { OrganizationPermissionsDialog } from './OrganizationPermissionsDialog';
import { OrganizationGroupsDialog } from './people/OrganizationGroupsDialog';
import { OrganizationUsersDialog } from './people/OrganizationUsersDialog';
import type { OrganizationTab } from './OrganizationTab';
import { OrganizationAuthenticationDialog } from './signIn/OrganizationAuthenticationDialog';
import { OrganizationProvisioningDialog } from './signIn/OrganizationProvisioningDialog';
import { VoxnikOrganizationFilesDialog } from './volume/VoxnikOrganizationFilesDialog';
import { VoxnikOrganizationUsersDialog } from './volume/VoxnikOrganizationUsersDialog';
import { VoxnikOrganizationWorkspacesDialog } from './volume/VoxnikOrganizationWorkspacesDialog';
import type { VolumeParams } from './volume/createVolumeDetails';

export interface Tab {
  text: TextKey;
  icon: string;
  /**
   * Only names the permission. Neither the table nor open checks it, so whoever shows the entries
   * has to.
   */
  permission: PermissionName;
  /**
   * Receives the observable organization rather than a snapshot, so a dialog decides for itself
   * when to read it.
   */
  open(tab: OrganizationTab): DialogOpener<unknown>;
}

/**
 * Turns a dialog that wants a plain organization and app type into an open function for a tab.
 * Both values are read when the entry is opened, not when this module loads, so the dialog gets
 * the organization as it is at that moment. It does not follow later changes through these
 * parameters.
 */
const volume =
  (open: (params: VolumeParams) => DialogOpener<unknown>): Tab['open'] =>
  ({ organization$ }) =>
    open({ organization: organization$.getValue(), appType: globals.appType });

/** The pages of the organization's dialog, below its overview. */
export const organizationTabs: { header: TextKey; tabs: Tab[] }[] = [
  {
    header: 'ORGANIZATION_DETAILS.MANAGE',
    tabs: [
      { text: 'USERS', icon: 'vx vx-members', permission: 'getOrganizationUsers', open: OrganizationUsersDialog },
      { text: 'GROUPS', icon: 'vx vx-3members', permission: 'getOrganizationGroups', open: OrganizationGroupsDialog },
      {
        text: 'AUTHENTICATION',
        icon: 'vx vx-profile',
        permission: 'updateOrganization',
        open: OrganizationAuthenticationDialog,
      },
      {
        text: 'PROVISIONING',
        icon: 'vx vx-add-members',
        permission: 'updateOrganization',
        open: OrganizationProvisioningDialog,
      },
      {
        text: 'PERMISSIONS',
        icon: 'vx vx-private',
        permission: 'updateOrganization',
        open: OrganizationPermissionsDialog,
      },
    ],
  },
  {
    header: 'MONITORING',
    tabs: [
      {
        text: 'AUDIT_LOGS',
        icon: 'vx vx-activities',
        permission: 'getOrganizationActivities',
        open: OrganizationAuditDialog,
      },
      {
        text: 'ORGANIZATION_USERS_DIALOG.HEADING',
        icon: 'vx vx-members',
        permission: 'getOrganizationDetails',
        open: volume(VoxnikOrganizationUsersDialog),
      },
      {
        text: 'ORGANIZATION_WORKSPACES_DIALOG.HEADING',
        icon: 'vx vx-folder-closed',
        permission: 'getOrganizationDetails',
        open: volume(VoxnikOrganizationWorkspacesDialog),
      },
      {
        text: 'QUOTAS.FILES',
        icon: 'vx vx-attachment',
        permission: 'getOrganizationDetails',
        open: volume(VoxnikOrganizationFilesDialog),
      },
    ],
  },
];
