import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { Email } from '@/shared/records/user';
import {
  ApiRestClient,
  AuthenticationService,
  ToastService,
  VoxnikConfirmService,
  VoxnikStore,
} from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';

interface Params {
  address: Email;
  /** False where an organization manages the addresses. */
  mayChange: boolean;
}

async function resendVerification({ id }: Email) {
  requireConnection();
  await ApiRestClient()('POST emails/:emailAllId/resendVerificationEmail', { params: { emailAllId: id }, body: {} });
  await VoxnikConfirmService().alert({
    title: t('PROFILE.SETTINGS.EMAIL.RESEND_CONFIRMATION'),
    text: t('PROFILE.SETTINGS.EMAIL.VERIFICATION_SENT'),
  });
}

async function setToPrimary({ id }: Email) {
  requireConnection();
  const { needNewsletterConfirmation } = await VoxnikStore().setEmailToPrimary({ emailId: id });
  if (!needNewsletterConfirmation) return;
  const message = t('PROFILE.SETTINGS.NEWSLETTER.CONFIRMATION_SENT');
  ToastService().create({ type: 'warning', message, showOkayButton: true, timeout: 6000 });
}

async function removeEmail({ id, email }: Email) {
  await VoxnikConfirmService().confirmDelete({
    title: t('PROFILE.SETTINGS.EMAIL.CONFIRM_DELETE_TITLE', { email }),
    text: t('PROFILE.SETTINGS.EMAIL.CONFIRM_DELETE_TEXT'),
  });
  await dispatchAndExplain(VoxnikStore().currentUser().deprecateEmail({ emailId: id }));
}

function AddressActions({ dialog, address: initial, mayChange }: Params & { dialog: DialogHandle }) {
  const { emails } = AuthenticationService().requireUser();
  const address = emails.find(({ id }) => id === initial.id) ?? initial;
  const [isSending, setSending] = useState(false);
  const isChangeable = mayChange && !address.isPrimary;

  function resend() {
    setSending(true);
    void resendVerification(address)
      .catch(reportDialogFailure)
      .finally(() => setSending(false));
  }

  const closeAnd = (change: (address: Email) => Promise<void>) => () =>
    void dialog
      .submit()
      .then(() => change(address))
      .catch(reportDialogFailure);

  return (
    <DialogContent>
      <VoxnikUiList>
        <VoxnikUiListSection header={t('PROFILE.SETTINGS.EMAIL.ADDRESS')}>
          <VoxnikUiListRow multiline title={address.email} />
        </VoxnikUiListSection>
        <VoxnikUiListSection header={t('LIST_SETTINGS_DIALOG.SECTIONS.ACTIONS')}>
          {!address.isVerified && (
            <VoxnikUiListRow
              kind="information"
              icon="vx vx-shared"
              title={t('PROFILE.SETTINGS.EMAIL.UNVERIFIED')}
              right={
                <Button kind="primary" size="small" busy={isSending} onClick={resend}>
                  {t('PROFILE.SETTINGS.EMAIL.RESEND_CONFIRMATION')}
                </Button>
              }
            />
          )}
          {isChangeable && address.isVerified && (
            <VoxnikUiListRow
              kind="action"
              icon="vx vx-favorites-o"
              title={t('PROFILE.SETTINGS.EMAIL.SET_PRIMARY')}
              onClick={closeAnd(setToPrimary)}
            />
          )}
          {isChangeable && (
            <VoxnikUiListRow
              kind="destructive-action"
              icon="vx vx-delete"
              title={t('BUTTONS.DELETE')}
              onClick={closeAnd(removeEmail)}
            />
          )}
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/** What can be done with one of the user's further addresses. */
export const EmailSettingsDialog = (params: Params) =>
  createDialog({ title: t('BUTTONS.SETTINGS'), body: ({ dialog }) => <AddressActions dialog={dialog} {...params} /> });
