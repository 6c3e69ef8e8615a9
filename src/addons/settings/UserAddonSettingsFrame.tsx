import type { ComponentChildren } from 'preact';
import { t } from '@/localization/t';
import { VoxnikConfirmService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { CloseRequest, DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { UserAddon } from '../getUserAddon';
import { disableUserAddon } from './userAddonSettings';
import './UserAddonSettingsFrame.css';

/** In ms: the dialog has left before what it hangs on disappears. */
const DISABLE_DELAY = 500;

export const settingsDialogOptions = (addon: UserAddon) => ({
  title: t(addon.name),
  isForm: true,
  onlyAcceptSubmitMultilineShortcut: true,
  dialogClassNames: ['voxnik-addon-settings'],
});

/** Choosing another page beside the same master saves, like Done. */
export const wantsSaving = ({ isSubmit, reasonToClose }: CloseRequest<void>) =>
  isSubmit || reasonToClose === 'replacedDetailsDialogs';

interface Props {
  addon: UserAddon;
  dialog: DialogHandle;
  isSaving?: boolean;
  /** Sections. */
  children: ComponentChildren;
}

/** What the settings of all personal add-ons share: the header, and the row that switches the add-on off. */
export function UserAddonSettingsFrame({ addon, dialog, isSaving, children }: Props) {
  async function remove() {
    await VoxnikConfirmService().confirmDelete({
      title: t('LIST_ADD_ONS.REMOVE_CONFIRMATION.TITLE', { name: t(addon.name) }),
      text: t('LIST_ADD_ONS.REMOVE_CONFIRMATION.TEXT'),
      okButtonText: t('BUTTONS.REMOVE'),
    });
    void dialog.cancel();
    setTimeout(() => void disableUserAddon(addon), DISABLE_DELAY);
  }

  return (
    <>
      <DialogHeader
        title={
          <span class="voxnik-addon-settings__title">
            <Icon name={addon.iconClassNames} />
            {t(addon.name)}
          </span>
        }
        submitButton={
          <Button kind="primary" busy={isSaving} onClick={() => void dialog.submit()}>
            {t(addon.enabled ? 'BUTTONS.DONE' : 'BUTTONS.ENABLE')}
          </Button>
        }
      />
      <DialogContent>
        <VoxnikUiList>
          {children}
          {addon.enabled && (
            <VoxnikUiListSection>
              <VoxnikUiListRow
                kind="destructive-action"
                title={t('USER_ADD_ONS.REMOVE_BUTTON')}
                onClick={() => remove().catch(reportDialogFailure)}
              />
            </VoxnikUiListSection>
          )}
        </VoxnikUiList>
      </DialogContent>
    </>
  );
}
