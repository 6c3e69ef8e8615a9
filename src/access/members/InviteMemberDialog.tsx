import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { isOneAddress } from '@/shared/text/isOneAddress';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { MemberInvite } from './MemberChoice';

const SEND = 'submit-member-invite';

interface InviteMemberParams<Answer> {
  user: Partial<MemberInvite>;
  /** While it runs and when it fails, the dialog stays. */
  send(invite: MemberInvite): Promise<Answer>;
}

const localPartOf = (email: string) => email.split('@')[0]!;

/** "anna.maria@…" is probably Anna Maria. */
const proposeName = (email: string) =>
  localPartOf(email)
    .split(/[-_.]+/)
    .map(word => word.charAt(0).toUpperCase() + word.slice(1))
    .join(' ');

function Invitation<Answer>({ dialog, user, send }: InviteMemberParams<Answer> & { dialog: DialogHandle<Answer> }) {
  const [typedEmail, setEmail] = useState(user.email ?? '');
  const [name, setName] = useState(user.name || proposeName(typedEmail));
  const [showEmailError, setShowEmailError] = useState(false);
  const email = typedEmail.trim();
  const isValid = isOneAddress(email);

  // Going back is a submit too, and must send nobody a mail.
  dialog.setCloseHandler(async ({ reasonToClose, resolve, reject }) => {
    if (reasonToClose !== SEND) return reject();
    setShowEmailError(!isValid);
    if (!isValid) return;
    const invite = { email, name: name.trim() || localPartOf(email) };
    resolve(await send(invite));
  });
  const submit = () => void dialog.submit(SEND);

  return (
    <DialogContent>
      <VoxnikUiList>
        <OfflineNotice />
        <VoxnikUiListSection header={t('ADD_MEMBER_DIALOG.EMAIL')}>
          <VoxnikUiListRow
            tag="label"
            title={
              <VoxnikUiInput
                inputMode="email"
                autocapitalize="none"
                spellcheck={false}
                placeholder={t('ADD_MEMBER_DIALOG.EMAIL')}
                aria-invalid={showEmailError}
                autofocus
                value={typedEmail}
                onChange={text => {
                  setEmail(text);
                  setShowEmailError(false);
                }}
                onBlur={() => setShowEmailError(!!email && !isValid)}
                onEnter={submit}
              />
            }
          />
          {showEmailError && (
            <VoxnikUiListRow role="alert" kind="error" multiline title={t('PASSWORD_RESET_INIT.FORM.VALID_EMAIL')} />
          )}
        </VoxnikUiListSection>
        <VoxnikUiListSection header={t('ADD_MEMBER_DIALOG.NAME')}>
          <VoxnikUiListRow
            tag="label"
            title={
              <VoxnikUiInput
                placeholder={t('ADD_MEMBER_DIALOG.NAME')}
                value={name}
                onChange={setName}
                onEnter={submit}
              />
            }
          />
        </VoxnikUiListSection>
        <VoxnikUiListSection footer={t('ADD_MEMBER_DIALOG.INVITE_DESCRIPTION')}>
          <VoxnikUiListRow
            kind="action"
            icon="vx vx-mail"
            title={t('ADD_MEMBER_DIALOG.SEND_INVITATION')}
            disabled={!isValid}
            onClick={submit}
          />
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

export const InviteMemberDialog = <Answer,>(params: InviteMemberParams<Answer>) =>
  createDialog<Answer>({
    title: t('ADD_MEMBER_DIALOG.INVITE_MEMBER'),
    onlyAcceptSubmitMultilineShortcut: true,
    body: ({ dialog }) => <Invitation dialog={dialog} {...params} />,
  });
