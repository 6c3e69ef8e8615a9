import { useState } from 'preact/hooks';
import type { RecentListsSettings } from '@/lists/data/recentListsSettings';
import { t } from '@/localization/t';
import { VoxnikRecentListsService, WorkspacesAndListsLiveCache } from '@/shell/services';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { createDialog } from '@/ui/dialogs/createDialog';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { UserAddon } from '../getUserAddon';
import { saveUserAddon, storedSettingsOf } from '../settings/userAddonSettings';
import { settingsDialogOptions, AddonSettingsFrame, wantsSaving } from '../settings/AddonSettingsFrame';

function Settings({ addon, dialog }: { addon: UserAddon; dialog: DialogHandle }) {
  const [changes, setChanges] = useState<RecentListsSettings>({});
  const [isSaving, setSaving] = useState(false);
  const settings = { ...storedSettingsOf<RecentListsSettings>(addon), ...changes };
  const minNumberOfLists = VoxnikRecentListsService().getMinNumberOfLists();
  const workspaces = WorkspacesAndListsLiveCache().workspaces$.getValue();

  dialog.setCloseHandler(async request => {
    if (!wantsSaving(request)) return request.reject();
    setSaving(true);
    await saveUserAddon(addon, settings).finally(() => setSaving(false));
    request.resolve();
  });

  const place = (key: keyof RecentListsSettings, title: string) => (
    <VoxnikUiListRow
      tag="label"
      title={title}
      right={<VoxnikUiSwitch value={!!settings[key]} onChange={isOn => setChanges({ ...changes, [key]: isOn })} />}
    />
  );

  return (
    <AddonSettingsFrame addon={addon} dialog={dialog} isSaving={isSaving}>
      <VoxnikUiListSection footer={t('USER_ADD_ONS.RECENT_LISTS.DETAILS')}>
        {workspaces.flatMap(({ lists }) => lists).length < minNumberOfLists && (
          <VoxnikUiListRow
            kind="information"
            icon="vx vx-info"
            multiline
            title={t('USER_ADD_ONS.RECENT_LISTS.MIN_LISTS_EXPLANATION', { minNumberOfLists })}
          />
        )}
        {place('navigationBarListsMenu', t('USER_ADD_ONS.RECENT_LISTS.SHOW_IN_NAVIGATION_PANEL'))}
        {place('homeScreen', t('USER_ADD_ONS.RECENT_LISTS.SHOW_ON_HOME_SCREEN'))}
      </VoxnikUiListSection>
    </AddonSettingsFrame>
  );
}

/** Where the lists that were opened last are shown. */
export const RecentListsSettingsDialog = (addon: UserAddon) =>
  createDialog({ ...settingsDialogOptions(addon), body: ({ dialog }) => <Settings addon={addon} dialog={dialog} /> });
