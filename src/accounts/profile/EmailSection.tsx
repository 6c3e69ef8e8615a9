import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { Email } from '@/shared/records/user';
import { isValidEmail } from '@/shared/text/isValidEmail';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { EmailSettingsDialog } from './EmailSettingsDialog';

interface Props {
  mayChange: boolean;
  containerKey: string;
}

function AddressRow({ address, mayChange, containerKey }: Props & { address: Email }) {
  const { id, email, isPrimary, isVerified } = address;
  // An address that is still on its way to the server has no id.
  const opens = !!id && !isPrimary && (!isVerified || mayChange);
  const state = isPrimary
    ? t('PROFILE.SETTINGS.EMAIL.PRIMARY')
    : isVerified
      ? opens && t('BUTTONS.SETTINGS')
      : t('PROFILE.SETTINGS.EMAIL.UNVERIFIED');
  return (
    <DialogToggle containerKey={containerKey} open={() => EmailSettingsDialog({ address, mayChange })}>
      {toggle => (
        <VoxnikUiListRow {...(opens && toggle)} icon="vx vx-mail" title={email} right={state} disclosure={opens} />
      )}
    </DialogToggle>
  );
}

function AddAddressRow() {
  const [text, setText] = useState('');
  const [isRefused, setRefused] = useState(false);
  const email = text.trim();

  function addNewEmail() {
    setRefused(!isValidEmail(email));
    if (!isValidEmail(email)) return;
    setText('');
    dispatchAndExplain(VoxnikStore().currentUser().createEmail({ email })).catch((error: unknown) => {
      setText(typedSince => typedSince || email);
      reportDialogFailure(error);
    });
  }

  function change(typed: string) {
    setText(typed);
    setRefused(false);
  }

  return (
    <VoxnikUiListRow
      tag="label"
      icon="vx vx-add"
      title={
        <VoxnikUiInput
          inputMode="email"
          autocapitalize="off"
          spellcheck={false}
          enterKeyHint="done"
          placeholder={t('PROFILE.SETTINGS.EMAIL.ADD')}
          aria-invalid={isRefused}
          value={text}
          onChange={change}
          onFocus={() => setRefused(false)}
          onEnter={addNewEmail}
          onEsc={text ? () => change('') : undefined}
        />
      }
      subTitle={isRefused && <span role="alert">{t('PASSWORD_RESET_INIT.FORM.VALID_EMAIL')}</span>}
      subTitleKind="error"
      right={
        <Button kind="quiet" size="small" disabled={!isValidEmail(email)} onClick={addNewEmail}>
          {t('BUTTONS.ADD')}
        </Button>
      }
    />
  );
}

export function EmailSection(props: Props) {
  const { emails = [] } = AuthenticationService().requireUser();
  return (
    <VoxnikUiListSection header={t('PROFILE.SETTINGS.EMAIL.TITLE')}>
      {emails.map(address => (
        <AddressRow key={address.email} address={address} {...props} />
      ))}
      {props.mayChange && <AddAddressRow />}
    </VoxnikUiListSection>
  );
}
