import { OwnershipTransferBeforeUninstallingAppDialog } from '@/access/members/handOverDialogs';
import { UninstallAppDialog } from '@/accounts/apps/UninstallAppDialog';
import { t } from '@/localization/t';
import type { UserSettings } from '@/shared/records/user';
import { globals } from '@/shell/globals';
import { AuthenticationService } from '@/shell/services';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { ChoiceRow } from '@/ui/menus/ChoiceRow';

const save = (changes: Partial<UserSettings>) =>
  void AuthenticationService().updateUserSettings(changes).catch(reportDialogFailure);

/** Uninstalling deletes the user's lists for their members too, so the chance to hand them over comes first. */
function UninstallRow() {
  const toggle = useDialogToggle({
    open: OwnershipTransferBeforeUninstallingAppDialog,
    onResult: () => UninstallAppDialog().open(),
  });
  return (
    <VoxnikUiListRow {...toggle.props} kind="destructive-action" icon="vx vx-delete" title={t('BUTTONS.UNINSTALL')} />
  );
}

function GeneralSettings() {
  const { settings, appInstances } = AuthenticationService().requireUser();
  return (
    <DialogContent>
      <VoxnikUiList>
        <VoxnikUiListSection>
          <VoxnikUiListRow
            tag="label"
            kind="selectable"
            icon="vx vx-sound"
            title={t('PROFILE.SETTINGS.SOUND.TITLE')}
            right={
              <VoxnikUiSwitch value={settings.soundEnabled === true} onChange={isOn => save({ soundEnabled: isOn })} />
            }
          />
        </VoxnikUiListSection>
        <VoxnikUiListSection header={t('PROFILE.SETTINGS.WORKSPACE_ORDER.TITLE')}>
          {Array.isArray(settings.sortedWorkspaceIds) ? (
            <VoxnikUiListRow
              kind="action"
              title={t('PROFILE.SETTINGS.WORKSPACE_ORDER.RESET_BUTTON')}
              onClick={() => save({ sortedWorkspaceIds: null })}
            />
          ) : (
            <VoxnikUiListRow
              kind="information"
              multiline
              title={t('PROFILE.SETTINGS.WORKSPACE_ORDER.ORDER_IS_DEFAULT')}
            />
          )}
        </VoxnikUiListSection>
        <VoxnikUiListSection header={t('LIST_ENTRIES.DEFAULT_ENTRY_NAME_PLURAL')}>
          <ChoiceRow
            icon="vx vx-add"
            title={t('PROFILE.SETTINGS.DEFAULT_SORT_ORDER')}
            multiline
            options={[
              { value: 'lowest' as const, displayString: t('PROFILE.SETTINGS.DEFAULT_SORT_ORDER_LOWEST') },
              { value: 'highest' as const, displayString: t('PROFILE.SETTINGS.DEFAULT_SORT_ORDER_HIGHEST') },
            ]}
            value={settings.defaultSortOrderForNewEntries}
            onChange={sortOrder => save({ defaultSortOrderForNewEntries: sortOrder })}
          />
        </VoxnikUiListSection>
        <VoxnikUiListSection header="Voxnik To Do">
          <VoxnikUiListRow
            icon="vx vx-download"
            title={t('VOXNIK_VERSION.INSTALLED_VERSION')}
            right={globals.version}
          />
          {appInstances.length > 1 && <UninstallRow />}
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

export const TodosGeneralAppSettingsDialog = () =>
  createDialog({ title: t('NOTIFICATIONS.SETTINGS.TRIGGERS.GENERAL'), body: GeneralSettings });
