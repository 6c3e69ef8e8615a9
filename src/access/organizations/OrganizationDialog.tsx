/*
 * Builds the menu of the user's own organization, from which its pages open. The organization is
 * loaded before the menu is rendered; from then on a followed observable supplies the name and is
 * handed to each page. Permissions decide which rows appear, and the number of permitted pages
 * also feeds a hook that closes the dialog when it falls.
 */
import { useLayoutEffect, useRef } from 'preact/hooks';
import { t } from '@/localization/t';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import type { Organization } from '@/shared/records/access';
import type { TextKey } from '@/shared/texts/TextKey';
import { ownAccesses$ } from '@/shell/ownAccesses';
import { ToastService, VoxnikOrganizationService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { createDialog, type DialogOpener } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogProps } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { hasPermissions } from '@/ui/permissions/hasPermissions';
import { followOrganization } from './followOrganization';
import { OrganizationOverviewDialog } from './OrganizationOverviewDialog';
import { organizationTabs, type Tab } from './organizationTabs';
import '@/lists/masterPage.css';

/** With a role go the pages that need it. The dialog then closes, and says why. */
function useEndOnLostRole(dialog: DialogProps['dialog'], { name }: Organization, pageCount: number) {
  // Holds the last count seen while roles were known. A ref fits, as updating it must not cause
  // another render.
  const formerCount = useRef(pageCount);
  // Everybody has roles, so without any they are only unknown, as after a sign-out.
  const areRolesKnown = !!ownAccesses$().getValue()?.length;
  // With unknown roles the effect leaves before it touches the ref. A count going from 5 to 0 and
  // back to 5 around such a gap therefore stays silent, while 5 to 4 with known roles shows the
  // toast and cancels the dialog. A rise from 4 to 5 is only stored, so that a later fall is
  // measured from 5.
  useLayoutEffect(() => {
    if (!areRolesKnown) return;
    if (pageCount < formerCount.current) {
      const message = t('ORGANIZATION_DETAILS.ROLE_HAS_CHANGED', { organization: name });
      ToastService().create({ message, timeout: 8000 });
      void dialog.cancel();
    }
    formerCount.current = pageCount;
  }, [pageCount, areRolesKnown]);
}

function OrganizationMenu({ dialog, data }: DialogProps<void, Organization>) {
  const { containerKey } = dialog;
  const organization$ = useController(followOrganization, data);
  const { id: organizationId, name } = organization$.getValue();
  // The page count and the visible rows share this test, so the dialog cannot end over a page that
  // the menu still offers.
  const isOffered = ({ permission }: Tab) => hasPermissions({ organizationId, permissions: [permission] });
  // Flattened over all sections, so losing a page in one and gaining one in another leaves the
  // count equal. The overview row is added separately below, without a permission check, and is
  // not counted.
  const pages = organizationTabs.flatMap(({ tabs }) => tabs).filter(isOffered);
  useEndOnLostRole(dialog, organization$.getValue(), pages.length);

  // The text key doubles as the list key, so it must be unique among the rows of a section. The
  // page is passed as a function, so building the menu opens nothing.
  const row = (icon: string, text: TextKey, open: () => DialogOpener<unknown>, initialDetailsDialog = false) => (
    <DialogToggle key={text} containerKey={containerKey} open={open} initialDetailsDialog={initialDetailsDialog}>
      {toggle => <VoxnikUiListRow {...toggle} icon={icon} title={t(text)} disclosure />}
    </DialogToggle>
  );

  return (
    <DialogContent>
      <DialogHeader cancelButton={null} />
      <div class="voxnik-master-page-icon">
        <Icon name="fa fa-briefcase" />
      </div>
      <h3 class="voxnik-master-page-name">{name}</h3>
      <VoxnikUiList>
        <VoxnikUiListSection>
          {row('fa fa-briefcase', 'OVERVIEW', () => OrganizationOverviewDialog({ organization$ }), true)}
        </VoxnikUiListSection>
        {organizationTabs.map(({ header, tabs }) => (
          <VoxnikUiListSection key={header} header={t(header)}>
            {tabs.filter(isOffered).map(({ icon, text, open }) => row(icon, text, () => open({ organization$ })))}
          </VoxnikUiListSection>
        ))}
      </VoxnikUiList>
    </DialogContent>
  );
}

/**
 * Turns a null answer into a thrown NOT_FOUND, so that the menu can rely on having an
 * organization.
 */
async function findOwnOrganization(): Promise<Organization> {
  const organization = await VoxnikOrganizationService().getOrganizationOfCurrentUser();
  if (!organization) throw VoxnikErrorCodes.NOT_FOUND;
  return organization;
}

/** Where the user's own organization is administered. Its pages open beside it, where there is room. */
export const OrganizationDialog = () =>
  createDialog({ title: t('ORGANIZATION'), useAsMaster: true, load: findOwnOrganization, body: OrganizationMenu });
