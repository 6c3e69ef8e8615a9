import { useRef } from 'preact/hooks';
import { t } from '@/localization/t';
import { loader } from '@/shell/loader';
import { AuthenticationService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { stayOpen, type DialogProps } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { getPrimaryEmail } from '../getPrimaryEmail';
import { MyProfileChangePasswordController, type PasswordField } from './MyProfileChangePasswordController';

const PasswordResetDialog = lazyDialog(
  loader(() => import('../passwordReset/PasswordResetDialog')),
  module => module.PasswordResetDialog,
);

const texts = {
  oldPassword: 'OLD_PASSWORD',
  newPassword: 'NEW_PASSWORD',
  passwordConfirmation: 'CONFIRM_PASSWORD',
} as const;

function PasswordPage({ dialog }: DialogProps) {
  const c = useController(MyProfileChangePasswordController);
  const form = useRef<HTMLFormElement>(null);
  dialog.onSubmit(async reason => {
    // Only Save and its shortcut change the password. A second click on the opener and the end of a password reset also
    // submit.
    if (reason !== 'submitButtonClicked' && reason !== 'submitShortcut') return;
    const typed = Object.fromEntries(new FormData(form.current!)) as Record<PasswordField, string>;
    return (await c.changePassword(typed)) ? undefined : stayOpen;
  });

  const names: PasswordField[] = ['newPassword', 'passwordConfirmation'];
  if (c.asksForOldPassword) names.unshift('oldPassword');
  const problems = c.problems$.getValue();

  return (
    <DialogContent>
      <DialogHeader
        submitButton={
          <Button kind="primary" busy={c.isSaving$.getValue()} onClick={() => dialog.submit('submitButtonClicked')}>
            {t('BUTTONS.SAVE')}
          </Button>
        }
      />
      <form ref={form} name="formChangePassword" method="post" noValidate onSubmit={event => event.preventDefault()}>
        {/* Tells a password manager whose password this is. */}
        <input hidden readOnly autocomplete="username" value={getPrimaryEmail(AuthenticationService().requireUser())} />
        <VoxnikUiList>
          <OfflineNotice />
          {names.map((name, index) => (
            <VoxnikUiListSection key={name} header={t(`PASSWORD_CHANGE_DIALOG.${texts[name]}.LABEL`)}>
              <VoxnikUiListRow
                tag="label"
                title={
                  <VoxnikUiInput
                    name={name}
                    type="password"
                    exclusiveKeys={false}
                    required
                    autocomplete={name === 'oldPassword' ? 'current-password' : 'new-password'}
                    autofocus={index === 0}
                    placeholder={t(`PASSWORD_CHANGE_DIALOG.${texts[name]}.PLACEHOLDER`)}
                    aria-label={t(`PASSWORD_CHANGE_DIALOG.${texts[name]}.LABEL`)}
                    aria-invalid={!!problems[name]}
                    onFocus={c.resetSubmition}
                  />
                }
              />
              {problems[name] && <VoxnikUiListRow role="alert" kind="error" multiline title={problems[name]} />}
            </VoxnikUiListSection>
          ))}
          <VoxnikUiListSection>
            <DialogToggle containerKey={dialog.containerKey} open={() => PasswordResetDialog({ isInApp: true })}>
              {toggle => (
                <VoxnikUiListRow {...toggle} kind="action" title={t('PASSWORD_CHANGE_DIALOG.PASSWORD_RESET')} />
              )}
            </DialogToggle>
          </VoxnikUiListSection>
        </VoxnikUiList>
      </form>
    </DialogContent>
  );
}

export const ChangePasswordDialog = () =>
  createDialog({
    title: t('PASSWORD_CHANGE_DIALOG.HEADING'),
    onlyAcceptSubmitMultilineShortcut: true,
    body: PasswordPage,
  });
