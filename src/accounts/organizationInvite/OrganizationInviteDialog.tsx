import { t } from '@/localization/t';
import type { Scope } from '@/shell/Scope';
import { RouterService, VoxnikStore } from '@/shell/services';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import { createSubmission } from '../guest/createSubmission';
import { GuestField } from '../guest/GuestField';
import { GuestForm } from '../guest/GuestForm';
import { GuestPage, overPicture } from '../guest/GuestPage';

interface InviteLink {
  hash: string;
  userShortId: string;
}

const createAcceptance = (_scope: Scope, link: InviteLink) =>
  createSubmission<'password' | 'passwordConfirmation'>(async ({ password, passwordConfirmation }) => {
    if (!password) return { password: t('LOGIN.ERROR_MESSAGES.PASSWORD_REQUIRED') };
    if (!passwordConfirmation)
      return { passwordConfirmation: t('PASSWORD_CHANGE_DIALOG.ERROR_MESSAGES.CONFIRM_PASSWORD_REQUIRED') };
    if (password !== passwordConfirmation)
      return { passwordConfirmation: t('ERROR_MESSAGES.ENTERED_PASSWORDS_DO_NOT_MATCH') };
    const { email } = await VoxnikStore().confirmOrganizationInvite({ ...link, password });
    // The link is used up, so Back must not lead to it.
    await RouterService().go('login', { email }, { location: 'replace' });
  });

function Invitation(link: InviteLink) {
  const acceptance = useController(createAcceptance, link);
  const problems = acceptance.problems$.getValue();
  const field = { type: 'password', placeholder: t('DELETE_ACCOUNT_CONFIRMATION.PASSWORD_PLACEHOLDER') } as const;
  return (
    <GuestPage heading={t('ORGANIZATION_INVITE')} lead={t('ORGANIZATION_INVITE_DESCIPTION')}>
      <GuestForm submission={acceptance} button={t('BUTTONS.CONTINUE')}>
        <GuestField
          {...field}
          name="password"
          label={t('CHOOSE_YOUR_PASSWORD')}
          autocomplete="new-password"
          autofocus
          hint={t('PASSWORD_REQUIREMENTS')}
          error={problems.password}
        />
        <GuestField
          {...field}
          name="passwordConfirmation"
          label={t('CONFIRM_PASSWORD')}
          autocomplete="new-password"
          enterkeyhint="go"
          error={problems.passwordConfirmation}
        />
      </GuestForm>
    </GuestPage>
  );
}

/** Somebody who was given an account in an organization chooses its password. */
export const OrganizationInviteDialog = (link: InviteLink) =>
  createDialog({ ...overPicture, title: t('ORGANIZATION_INVITE'), body: () => <Invitation {...link} /> });
