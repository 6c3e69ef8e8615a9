/*
 * Walks a user through handing an account over to an organization: type a set phrase, confirm a
 * second question, then send the hash and organization id to the store. The typed text enables the
 * button and is compared with the phrase on click. The running flag ties the steps together, as it
 * blocks both a second request and the close handler until the store has answered. Success leads
 * to the index route; a failure is shown and leaves the dialog ready for another try.
 */
import { useState } from 'preact/hooks';
import { Text } from '@/localization/Text';
import { t } from '@/localization/t';
import { getDocumentationUrl } from '@/platform/url/getDocumentationUrl';
import { VoxnikErrorCodes, type ErrorRecord } from '@/shared/constants/errorCodes';
import type { Organization } from '@/shared/records/access';
import { RouterService, VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';

interface Params {
  hash: string;
  organization: Pick<Organization, 'id' | 'name'>;
}

/**
 * Replaces the current history entry, so going back does not return to the page left behind, and
 * reloads even if the index route is already active.
 */
const goHome = () => RouterService().go('index', {}, { location: 'replace', reload: true });

function Acquisition({ dialog, hash, organization: { id, name } }: Params & { dialog: DialogHandle }) {
  // Translated once, on the first render, so the phrase to be typed cannot change under the user,
  // even if the texts around it are translated anew.
  const [phrase] = useState(() => t('ORGANIZATION_ACQUISITION_CONFIRMATION_TEXT'));
  const [typed, setTyped] = useState('');
  const [isWrong, setWrong] = useState(false);
  const [isRunning, setRunning] = useState(false);
  const request = t('ORGANIZATION_ACQUISITION_CONFIRMATION_INFO', { text: phrase });

  // Set again on each render, because the handler must see the current isRunning and not that of
  // the first render.
  dialog.setCloseHandler(({ isSubmit, reasonToClose, reject }) => {
    if (isRunning || isSubmit) return;
    reject();
    // On a state change the router is already on its way elsewhere, and going home would override
    // that destination.
    if (reasonToClose !== 'stateChange') void goHome();
  });

  async function handOver() {
    if (isRunning || !typed) return;
    // Case is ignored but spaces are not: for the phrase "Join us", "join us" matches and "join us
    // " does not.
    const isConfirmed = typed.toLowerCase() === phrase.toLowerCase();
    setWrong(!isConfirmed);
    if (!isConfirmed) return;
    // Asked before the running flag is set, so no spinner shows behind the question. A rejection
    // here skips the request and reaches the catch at the button.
    await VoxnikConfirmService().confirm({
      title: t('JOIN_ORGANIZATION', { organization: name }),
      text: t('ORGANIZATION_ACQUISITION_CONFIRM_MESSAGE'),
      okButtonClass: 'voxnik-button-danger',
    });
    setRunning(true);
    try {
      await VoxnikStore().confirmOrganizationAcquisition({ hash, organizationId: id });
    } catch (error) {
      setRunning(false);
      // Later spreads win, so an error record's own name and description replace the defaults. A
      // plain Error has neither as an own enumerable property, so both texts then come from
      // UNKNOWN_ERROR.
      const { name: title, description: text } = { ...VoxnikErrorCodes.UNKNOWN_ERROR, ...(error as ErrorRecord) };
      await VoxnikConfirmService().alert({ title, text });
      return;
    }
    // Cleared before navigating, since the close handler ignores whatever arrives while the flag
    // is set.
    setRunning(false);
    await goHome();
  }

  return (
    <DialogContent>
      <DialogHeader submitButton={null} />
      <VoxnikUiList>
        <OfflineNotice />
        <VoxnikUiListSection>
          <VoxnikUiListRow
            kind="information"
            multiline
            title={
              <Text
                id="ORGANIZATION_ACQUISITION_DESCIPTION"
                values={{ organization: name, link: getDocumentationUrl() }}
              />
            }
          />
        </VoxnikUiListSection>
        <VoxnikUiListSection header={request}>
          <VoxnikUiListRow
            tag="label"
            title={
              <VoxnikUiInput
                aria-label={request}
                aria-invalid={isWrong}
                placeholder={t('DELETE_ACCOUNT_CONFIRMATION.CONFIRMATION_TEXT_PLACEHOLDER')}
                autocomplete="off"
                value={typed}
                onChange={setTyped}
              />
            }
            subTitle={isWrong && <span role="alert">{t('ORGANIZATION_ACQUISITION_CONFIRMATION_INVALID')}</span>}
            subTitleKind="error"
          />
          <VoxnikUiListRow
            kind="destructive-action"
            icon={isRunning ? 'vx vx-spinner fa-spin' : 'vx vx-check-ios'}
            title={t('TRANSFER_ACCOUNT')}
            disabled={isRunning || !typed}
            onClick={() => void handOver().catch(reportDialogFailure)}
          />
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/** Somebody answers an organization that has asked to take over their account. */
export const OrganizationAcquisitionDialog = (params: Params) =>
  createDialog({
    title: t('JOIN_ORGANIZATION', { organization: params.organization.name }),
    body: ({ dialog }) => <Acquisition dialog={dialog} {...params} />,
  });
