/*
 * Shows what an organization is and lets its name be edited in place. The name is read from the
 * live organization, and saving sends the new one to the service without writing to the
 * observable, so the shown value follows once the organization has been read again.
 */
import { SavedInput } from '@/lists/SavedInput';
import { MAX_LENGTH_MEDIUM } from '@/lists/textLimits';
import { t } from '@/localization/t';
import { VoxnikOrganizationService } from '@/shell/services';
import { useIsOnline } from '@/shell/device/useIsOnline';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { hasPermissions } from '@/ui/permissions/hasPermissions';
import type { OrganizationTab } from './OrganizationTab';

function Overview({ organization$ }: OrganizationTab) {
  const { id: organizationId, name } = organization$.getValue();
  // The menu offers this page without a permission check, so the right to rename is tested here.
  // Without it the name can still be read, but the field is disabled.
  const mayRename = hasPermissions({ organizationId, permissions: ['updateOrganization'] });
  // In the disabled expression below, useIsOnline must stay on the left: behind the || it would be
  // skipped on some renders, and hooks have to run in the same order each time.
  return (
    <DialogContent>
      <VoxnikUiList>
        <OfflineNotice />
        <VoxnikUiListSection>
          <VoxnikUiListRow kind="information" multiline title={t('ORGANIZATION_EXPLANATION_TEXT')} />
        </VoxnikUiListSection>
        <VoxnikUiListSection header={t('NAME')}>
          <SavedInput
            label={t('NAME')}
            value={name}
            maxLength={MAX_LENGTH_MEDIUM}
            disabled={!useIsOnline() || !mayRename}
            errorWhenEmpty={t('ERROR_MESSAGES.NAME_CANNOT_BE_EMPTY')}
            onSave={typed =>
              VoxnikOrganizationService().updateOrganization({ organizationId, organization: { name: typed } })
            }
          />
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/**
 * The tab carries the observable and not a snapshot, so an open page sees later changes.
 */
export const OrganizationOverviewDialog = (tab: OrganizationTab) =>
  createDialog({ title: t('OVERVIEW'), body: () => <Overview {...tab} /> });
