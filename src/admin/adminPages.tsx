import type { ComponentChildren } from 'preact';
import type { RouteParams } from '@/start/routes/State';
import type { StateName } from '@/start/routes/routeTable';
import { InlineDialogContainer } from '@/ui/dialogs/InlineDialogContainer';
import { AdminBackgrounds } from './backgrounds/AdminBackgrounds';
import { AdminOAuth } from './oauth/AdminOAuth';
import { AdminOrganizationDetailsDialog } from './organizations/AdminOrganizationDetailsDialog';
import { AdminOrganizationsDialog } from './organizations/AdminOrganizationsDialog';
import { AdminOrganizationService } from './organizations/AdminOrganizationService';
import { AdminRetention } from './retention/AdminRetention';
import { AdminStatistics } from './statistics/AdminStatistics';
import { AdminSummary } from './summary/AdminSummary';
import { AdminUserSearch } from './users/AdminUserSearch';

export type AdminStateName = Extract<StateName, `admin.${string}`>;

interface AdminPage {
  title: string;
  /** Its link in the menu. A page without one is reached from another page. */
  link?: string;
  /** May fetch what it shows; should that fail, the former screen stays. */
  show(params: RouteParams): ComponentChildren | Promise<ComponentChildren>;
}

/** In the menu's order. */
export const adminPages: Record<AdminStateName, AdminPage> = {
  'admin.summary': { title: 'Summary', link: 'Summary', show: () => <AdminSummary /> },
  'admin.organizations': {
    title: 'Organizations',
    link: 'Organizations',
    show: () => <InlineDialogContainer key="organizations" dialog={AdminOrganizationsDialog} />,
  },
  'admin.organizationDetails': {
    title: 'Organization Details',
    async show({ organizationId }) {
      const organization = await AdminOrganizationService.getOrganization(organizationId!);
      return (
        <InlineDialogContainer key={organization.id} dialog={() => AdminOrganizationDetailsDialog(organization)} />
      );
    },
  },
  'admin.userSearch': { title: 'Users', link: 'Users', show: () => <AdminUserSearch /> },
  'admin.statistics': { title: 'Statistics', link: 'Statistics', show: () => <AdminStatistics /> },
  'admin.retention': { title: 'Retention', link: 'Retention', show: () => <AdminRetention /> },
  'admin.backgrounds': { title: 'Backgrounds', link: 'Themes', show: () => <AdminBackgrounds /> },
  'admin.oauth': { title: 'OAuth', link: 'OAuth', show: () => <AdminOAuth /> },
};
