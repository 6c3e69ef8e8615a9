import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { AuthenticationService } from '@/shell/services';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import './leaving.css';

interface Texts {
  passwordExplanation: string;
  phrase: string;
}

/** How a person confirms what cannot be undone: with their password, or by typing a phrase if they have never set one. */
export function usePasswordOrPhrase({ passwordExplanation, phrase }: Texts) {
  const [hasPassword] = useState(!AuthenticationService().requireUser().isPasswordGenerated);
  const [typed, setTyped] = useState('');
  const request = hasPassword
    ? passwordExplanation
    : t('DELETE_ACCOUNT_CONFIRMATION.TYPE_IN_CONFIRMATION_TEXT', { confirmationText: phrase });
  const placeholder = hasPassword
    ? t('DELETE_ACCOUNT_CONFIRMATION.PASSWORD_PLACEHOLDER')
    : t('DELETE_ACCOUNT_CONFIRMATION.CONFIRMATION_TEXT_PLACEHOLDER');

  return {
    isConfirmed: hasPassword ? typed !== '' : typed === phrase,
    password: hasPassword ? typed : '',
    section: (
      <VoxnikUiListSection class="voxnik-password-or-phrase" header={request}>
        <VoxnikUiListRow
          tag="label"
          title={
            <VoxnikUiInput
              type={hasPassword ? 'password' : 'text'}
              autocomplete="off"
              exclusiveKeys={false}
              placeholder={placeholder}
              value={typed}
              onChange={setTyped}
            />
          }
        />
      </VoxnikUiListSection>
    ),
  };
}
