import { useState } from 'preact/hooks';
import { findKeeperOfLists } from '@/access/members/findKeeperOfLists';
import { LeavingWarning } from '@/access/members/LeavingExplanation';
import { t } from '@/localization/t';
import type { Organization } from '@/shared/records/access';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { stayOpen, type DialogProps } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { VoxnikUiTextarea } from '@/ui/fields/VoxnikUiTextarea';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { ChoiceRow } from '@/ui/menus/ChoiceRow';
import { deleteAccount } from './deleteAccount';
import { usePasswordOrPhrase } from './usePasswordOrPhrase';

const REASONS = ['OTHER_VOXNIK_ACCOUNT', 'JUST_EVALUATING', 'OTHER_TOOL', 'NEED_MORE_FEATURES', 'OTHER'] as const;
type Reason = (typeof REASONS)[number];

const wordsFor = (reason: Reason) => t(`DELETE_ACCOUNT_CONFIRMATION.REASONS.${reason}`);

function Confirmation({ dialog, data: keeper }: DialogProps<void, Organization | null>) {
  const { isConfirmed, password, section } = usePasswordOrPhrase({
    passwordExplanation: t('DELETE_ACCOUNT_CONFIRMATION.PASSWORD_EXPLANATION'),
    phrase: t('DELETE_ACCOUNT_CONFIRMATION.CONFIRMATION_TEXT'),
  });
  const [reason, setReason] = useState<Reason>();
  const [customReason, setCustomReason] = useState('');
  const question = t('DELETE_ACCOUNT_CONFIRMATION.REASONS.HEADING');

  // Never closes by itself. After the deletion the page is left, and until then the dialog covers the deleted data.
  dialog.onSubmit(async (): Promise<typeof stayOpen> => {
    if (isConfirmed)
      await deleteAccount({ password, reason: reason === 'OTHER' ? customReason : reason && wordsFor(reason) });
    return stayOpen;
  });

  return (
    <DialogContent>
      <DialogHeader
        submitButton={
          <Button kind="danger" disabled={!isConfirmed} onClick={() => void dialog.submit('submitButtonClicked')}>
            {t('DELETE_ACCOUNT_CONFIRMATION.DELETE_MY_ACCOUNT')}
          </Button>
        }
      />
      <VoxnikUiList>
        <OfflineNotice />
        <LeavingWarning id="DELETE_ACCOUNT_CONFIRMATION.EXPLANATION" keeper={keeper} />
        {section}
        <VoxnikUiListSection>
          <ChoiceRow
            multiline
            title={question}
            dialogTitle={t('DELETE_ACCOUNT_CONFIRMATION.REASONS.PLEASE_CHOOSE')}
            options={REASONS.map(value => ({ value, displayString: wordsFor(value) }))}
            value={reason}
            onChange={setReason}
            onClear={() => setReason(undefined)}
          />
          {reason === 'OTHER' && (
            <div class="voxnik-reason-to-leave">
              <VoxnikUiTextarea
                rows={3}
                exclusiveKeys={false}
                placeholder={question}
                value={customReason}
                onChange={setCustomReason}
              />
            </div>
          )}
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

export const AccountDeletionDialog = () =>
  createDialog({
    title: t('DELETE_ACCOUNT_CONFIRMATION.HEADING'),
    dialogClassNames: ['voxnik-account-deletion-dialog'],
    onlyAcceptSubmitMultilineShortcut: true,
    load: findKeeperOfLists,
    body: Confirmation,
  });
