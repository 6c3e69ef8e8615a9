import { t } from '@/localization/t';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { stayOpen, type DialogProps } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { Spinner } from '@/ui/icons/Spinner';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { TwoFactorAuthenticationAddonController } from './TwoFactorAuthenticationAddonController';
import './TwoFactorAuthenticationDialog.css';

type Props = { c: ReturnType<typeof TwoFactorAuthenticationAddonController> };

function Setup({ c }: Props) {
  const setup = c.setup$.getValue();
  const problem = c.problem$.getValue();
  if (c.loadingAuthenticationSecretFailed$.getValue())
    return (
      <ContentPlaceholder icon="vx vx-warning" title={t('2FA.ERROR_LOADING_AUTHENTICATION_SECRET')}>
        <Button kind="quiet" onClick={c.loadSetup}>
          {t('BUTTONS.RETRY')}
        </Button>
      </ContentPlaceholder>
    );
  if (!setup) return <Spinner block />;

  return (
    <>
      <p class="voxnik-two-factor__instructions">{t('2FA.INSTRUCTIONS')}</p>
      <VoxnikUiListSection>
        <img class="voxnik-two-factor__qr-code" src={setup.qrcode} alt="QR Code" />
        <VoxnikUiListRow
          kind="action"
          icon="vx vx-copy"
          multiline
          title={t('2FA.COPY_SECRET_TO_CLIPBOARD.TEXT')}
          onClick={c.copySecretToClipboard}
        />
      </VoxnikUiListSection>
      <VoxnikUiListSection>
        <VoxnikUiListRow
          title={
            <VoxnikUiInput
              name="token"
              model={c.token$}
              placeholder={t('2FA.TOKEN_PLACEHOLDER')}
              inputMode="numeric"
              autocomplete="one-time-code"
              autofocus
              aria-invalid={!!problem}
              onEnter={c.sendSetupToken}
            />
          }
          right={
            <Button
              kind="primary"
              size="small"
              busy={c.running$.getValue() === 'activate'}
              disabled={!c.token$.getValue()}
              onClick={c.sendSetupToken}
            >
              {t('BUTTONS.ACTIVATE')}
            </Button>
          }
        />
        {problem && <VoxnikUiListRow role="alert" kind="error" multiline title={problem} />}
      </VoxnikUiListSection>
    </>
  );
}

/** Focuses the element if it has replaced the one that had the focus. */
const takeLostFocus = (element: HTMLElement | null) =>
  queueMicrotask(() => document.activeElement === document.body && element?.focus());

function Enabled({ c }: Props) {
  const codes = c.codes$.getValue();
  const isGenerating = c.running$.getValue() === 'generate';
  return (
    <>
      <VoxnikUiListSection footer={t('2FA.BACKUP_CODES_EXPLANATION')}>
        <VoxnikUiListRow
          ref={takeLostFocus}
          tabIndex={-1}
          kind="success"
          icon="vx vx-success"
          multiline
          title={t('2FA.ENABLED')}
        />
      </VoxnikUiListSection>
      {codes ? (
        <VoxnikUiListSection header={t('2FA.BACKUP_CODES_ARE_ONLY_VALID_ONCE')}>
          <ul ref={takeLostFocus} tabIndex={-1} class="voxnik-two-factor__codes">
            {codes.map(code => (
              <li key={code}>{code}</li>
            ))}
          </ul>
        </VoxnikUiListSection>
      ) : (
        <VoxnikUiListSection>
          <VoxnikUiListRow
            kind="action"
            title={t('2FA.GENERATE_NEW_BACKUP_CODES')}
            disabled={isGenerating}
            right={isGenerating && <Spinner />}
            onClick={c.generateBackupCodes}
          />
        </VoxnikUiListSection>
      )}
      <VoxnikUiListSection>
        <VoxnikUiListRow kind="destructive-action" title={t('USER_ADD_ONS.REMOVE_BUTTON')} onClick={c.disable} />
      </VoxnikUiListSection>
    </>
  );
}

function TwoFactorPage({ dialog }: DialogProps) {
  const c = useController(TwoFactorAuthenticationAddonController, { onSwitchedOff: () => void dialog.submit() });
  const isEnabled = c.isEnabled$.getValue();
  dialog.onSubmit(reason => {
    if (isEnabled || reason !== 'submitShortcut') return undefined;
    void c.sendSetupToken();
    return stayOpen;
  });

  return (
    <DialogContent class="voxnik-two-factor">
      {isEnabled ? <DialogHeader cancelButton={null} /> : <DialogHeader submitButton={null} />}
      <VoxnikUiList>
        <OfflineNotice />
        {isEnabled ? <Enabled c={c} /> : <Setup c={c} />}
      </VoxnikUiList>
    </DialogContent>
  );
}

export const TwoFactorAuthenticationDialog = () =>
  createDialog({ title: t('2FA.TITLE'), onlyAcceptSubmitMultilineShortcut: true, body: TwoFactorPage });
