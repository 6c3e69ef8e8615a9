import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { Text } from '@/localization/Text';
import { getDocumentationUrl } from '@/platform/url/getDocumentationUrl';
import { userAddons } from '@/shared/constants/addons';
import { createDialog } from '@/ui/dialogs/createDialog';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { UserAddon } from '../getUserAddon';
import { saveUserAddon, storedSettingsOf } from './userAddonSettings';
import { settingsDialogOptions, AddonSettingsFrame, wantsSaving } from './AddonSettingsFrame';

function Details({ addon }: { addon: UserAddon }) {
  if (addon.id === userAddons.USER_ASSIGNMENTS.id) return <Text id="USER_ADD_ONS.USER_ASSIGNMENTS.DETAILS" />;
  const link = getDocumentationUrl();
  if (!link) return t('USER_ADD_ONS.USER_CALENDAR.DESCRIPTION');
  return <Text id="USER_ADD_ONS.USER_CALENDAR.DETAILS" values={{ link }} />;
}

function Settings({ addon, dialog }: { addon: UserAddon; dialog: DialogHandle }) {
  const [isSaving, setSaving] = useState(false);
  dialog.setCloseHandler(async request => {
    if (!wantsSaving(request)) return request.reject();
    setSaving(true);
    await saveUserAddon(addon, storedSettingsOf(addon) ?? {}).finally(() => setSaving(false));
    request.resolve();
  });

  return (
    <AddonSettingsFrame addon={addon} dialog={dialog} isSaving={isSaving}>
      <VoxnikUiListSection>
        <VoxnikUiListRow kind="information" multiline title={<Details addon={addon} />} />
      </VoxnikUiListSection>
    </AddonSettingsFrame>
  );
}

/** For the calendar and the assignments, which can only be switched on and off. */
export const DefaultUserAddonSettingsDialog = (addon: UserAddon) =>
  createDialog({ ...settingsDialogOptions(addon), body: ({ dialog }) => <Settings addon={addon} dialog={dialog} /> });
