import { OrganizationAcquisitionDialog, OrganizationDialog } from '@/access/organizations/organizationDialogs';
import { t } from '@/localization/t';
import { ObservableValue } from '@/shell/ObservableValue';
import { ownAccesses$ } from '@/shell/ownAccesses';
import { RouterService, VoxnikOrganizationService, VoxnikStore } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { menuRows } from '@/ui/menus/menuRows';
import { offerToSignOut } from './guestStates';
import { forbidIfGuest, loadScreen, setBarTitle, showAsScreen } from './resolveParts';
import type { Resolve } from './State';

export const organizationInvite: Resolve = async ({ params: { userShortId, hash }, user }) => {
  if (user) return { onEnter: () => offerToSignOut(t('ORGANIZATION_INVITE_LOGGED_IN_TEXT')) };
  const OrganizationInviteDialog = await loadScreen('organizationInvite');
  return {
    onEnter(scope) {
      setBarTitle(t('ORGANIZATION_INVITE'));
      showAsScreen(scope, OrganizationInviteDialog({ userShortId, hash }));
    },
  };
};

export const organizationAcquisition: Resolve = async arrival => {
  forbidIfGuest(arrival);
  const { organizationId, hash } = arrival.params;
  const { organization } = await VoxnikStore().getOrganizationAcquisition({ organizationId, hash });
  return {
    onEnter(scope) {
      setBarTitle(t('ORGANIZATION_ACQUISITION'));
      showAsScreen(scope, OrganizationAcquisitionDialog({ organization, hash }));
    },
  };
};

async function openOwnOrganization(): Promise<void> {
  await RouterService().go('index', {}, { location: 'replace' });
  const organization = await VoxnikOrganizationService().getOrganizationOfCurrentUser();
  if (!organization?.showAsOrganization) return;
  // Everybody has roles, but on a new device they come after the first screen.
  await new Promise(resolve => ObservableValue.when(ownAccesses$(), roles => roles?.length, resolve));
  if (menuRows.organization.isOffered!({ organization })) await OrganizationDialog().open();
}

export const myOrganizationRedirect: Resolve = arrival => {
  forbidIfGuest(arrival);
  return { onEnter: () => void openOwnOrganization().catch(reportDialogFailure) };
};
