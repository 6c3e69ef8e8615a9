import type { ComponentChildren } from 'preact';
import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { VoxnikConfirmService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { DialogClosed } from '@/ui/dialogs/DialogClosed';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { CloseRequest, DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { findDialogContainer } from '@/ui/dialogs/openDialogContainers';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikListAddonsDialog, VoxnikUserAddonsDialog } from '../addonDialogs';
import { AddonIcon } from '../AddonIcon';
import { type ListAddon, mayChangeAddons } from '../getListAddon';
import type { UserAddon } from '../getUserAddon';
import { disableListAddon } from './listAddonSettings';
import { disableUserAddon, reportAddonFailure } from './userAddonSettings';
import './AddonSettingsFrame.css';

/** In ms. The dialog closes before the add-on's row, to which it belongs, disappears. */
const DISABLE_DELAY = 500;

type Addon = ListAddon | UserAddon;

const mayChange = (list: List | undefined) => !list || mayChangeAddons(list);

export const settingsDialogOptions = (addon: Addon) => ({
  title: t(addon.name),
  isForm: true,
  onlyAcceptSubmitMultilineShortcut: true,
  dialogClassNames: ['voxnik-addon-settings'],
});

/** Choosing another page beside the same master saves, like Done. Who may not change the list's add-ons only looks. */
export const wantsSaving = ({ isSubmit, reasonToClose }: CloseRequest<never>, list?: List) =>
  mayChange(list) && (isSubmit || reasonToClose === 'replacedDetailsDialogs');

/**
 * For add-ons whose settings are kept unless the person turns away from them, so that a mail address that was just copied
 * is also the stored one. Escape never switches an add-on on.
 */
export const wantsKeeping = (request: CloseRequest<never>, { enabled }: Addon, list: List) =>
  wantsSaving(request, list) ||
  (enabled &&
    mayChange(list) &&
    request.reasonToClose !== 'cancelButtonClicked' &&
    request.reasonToClose !== 'clickOutside');

/** Asks first; fails with `DialogClosed` for a no. */
const confirmRemovingAddon = (addon: Addon): Promise<true> =>
  VoxnikConfirmService().confirmDelete({
    title: t('LIST_ADD_ONS.REMOVE_CONFIRMATION.TITLE', { name: t(addon.name) }),
    text: t('LIST_ADD_ONS.REMOVE_CONFIRMATION.TEXT'),
    okButtonText: t('BUTTONS.REMOVE'),
  });

const reportFailedRemoval = (error: unknown) =>
  error instanceof DialogClosed || reportAddonFailure('ADD_ONS.ERRORS.DISABLE_FAILED', error);

interface Props {
  addon: Addon;
  /** For a list's add-on. */
  list?: List;
  dialog: Pick<DialogHandle, 'containerKey' | 'submit' | 'cancel'>;
  isSaving?: boolean;
  /** While something is missing. */
  cannotSave?: boolean;
  /** In place of the usual button; null for a dialog that has nothing to save. */
  submitButton?: ComponentChildren;
  /**
   * For an add-on that is switched off in its own way: runs after the question, with the dialog still open, which leaves
   * when it has worked. Without it, the add-on goes off after the dialog has left.
   */
  onRemove?(): Promise<unknown>;
  /** Without the question, where nothing is lost. */
  removesAtOnce?: boolean;
  /** What stands around the row that removes the add-on. False for somebody who may not. */
  removeSection?: { header: string; footer: string } | false;
  /** Sections. */
  children: ComponentChildren;
}

/** What the settings of all add-ons share: the header, and the row that switches the add-on off. */
export function AddonSettingsFrame({ addon, list, dialog, ...props }: Props) {
  const { isSaving, cannotSave, submitButton, onRemove, removesAtOnce, removeSection, children } = props;
  async function leave() {
    const { containerKey } = dialog;
    if (!findDialogContainer(containerKey)?.stack$.getValue().master) return dialog.cancel();
    const overview = list ? VoxnikListAddonsDialog({ list }) : VoxnikUserAddonsDialog();
    overview.open({ containerKey, parentDialogIsMaster: true }).catch(reportDialogFailure);
  }

  async function remove() {
    if (!removesAtOnce) await confirmRemovingAddon(addon);
    if (onRemove) {
      await onRemove();
      return leave();
    }
    void leave();
    const disable = () => (list ? disableListAddon(list, addon as ListAddon) : disableUserAddon(addon as UserAddon));
    setTimeout(() => void disable().catch(reportFailedRemoval), DISABLE_DELAY);
  }

  const usualButton = (
    <Button kind="primary" busy={isSaving} disabled={cannotSave} onClick={() => void dialog.submit()}>
      {t(!addon.enabled ? 'BUTTONS.ENABLE' : list ? 'BUTTONS.SAVE' : 'BUTTONS.DONE')}
    </Button>
  );
  return (
    <>
      <DialogHeader
        title={
          <span class="voxnik-addon-settings__title">
            <AddonIcon addon={addon} />
            {t(addon.name)}
          </span>
        }
        submitButton={submitButton === undefined && mayChange(list) ? usualButton : submitButton}
      />
      <DialogContent>
        <VoxnikUiList>
          {children}
          {addon.enabled && mayChange(list) && removeSection !== false && (
            <VoxnikUiListSection {...removeSection}>
              <VoxnikUiListRow
                kind="destructive-action"
                title={t('USER_ADD_ONS.REMOVE_BUTTON')}
                onClick={() => remove().catch(reportFailedRemoval)}
              />
            </VoxnikUiListSection>
          )}
        </VoxnikUiList>
      </DialogContent>
    </>
  );
}
