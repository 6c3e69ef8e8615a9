import { useState } from 'preact/hooks';
import { nameOfError } from '@/localization/describeError';
import { t } from '@/localization/t';
import { Text } from '@/localization/Text';
import { Link } from '@/shell/components/Link';
import { getStaticPath } from '@/shell/dom/getStaticPath';
import { AuthenticationService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogFooter } from '@/ui/dialogs/DialogFooter';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { VoxnikUiAlert } from '@/ui/fields/VoxnikUiAlert';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUiActionSheet } from '@/ui/menus/VoxnikUiActionSheet';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import { getPrimaryEmail } from '../../getPrimaryEmail';
import { overPicture } from '../../guest/GuestPage';
import { isTrustedClient } from '../isTrustedClient';
import { authorize, deny, type PendingRequest } from './answerRequest';
import './OAuthAuthorizationDialog.css';

/** After the reload, the route asks for a sign-in and returns to the same request. */
const logout = () =>
  AuthenticationService()
    .logout()
    .catch(console.warn)
    .then(() => location.reload());

function TopBar() {
  const user = AuthenticationService().requireUser();
  return (
    <div class="voxnik-oauth-consent__bar">
      <p class="voxnik-guest-page__brand">
        <img src={getStaticPath('icon.svg')} alt="" width={24} height={24} />
        <b>Voxnik</b>
      </p>
      <VoxnikUiActionSheet
        title={user.fullname}
        mode="dropdown"
        preferredDropdownPositionX="left"
        rows={() => (
          <VoxnikUiListSection header={getPrimaryEmail(user)}>
            <VoxnikUiListRow
              kind="destructive-action"
              icon="vx vx-logout"
              title={t('BUTTONS.LOGOUT')}
              onClick={logout}
            />
          </VoxnikUiListSection>
        )}
      >
        {toggle => (
          <Button {...toggle}>
            <VoxnikUserProfile user={user} imageWidth={28} showUserInfo subTitle={getPrimaryEmail(user)} />
          </Button>
        )}
      </VoxnikUiActionSheet>
    </div>
  );
}

function Terms({ client, hasExistingToken }: PendingRequest) {
  if (hasExistingToken) return <Text id="OAUTH.AUTHORIZE.INFO_ALREADY_HAS_ACCESS" />;
  if (!isTrustedClient(client)) return <Text id="OAUTH.AUTHORIZE.INFO_AUTHORIZE_NO_LINKS" />;
  const links = { privacyLink: client.privacyPolicyUrl, termsLink: client.termsOfServiceUrl };
  return <Text id="OAUTH.AUTHORIZE.INFO_AUTHORIZE" values={links} />;
}

function Question({ request }: { request: PendingRequest }) {
  const { client, hasExistingToken } = request;
  const [isAnswering, setAnswering] = useState(false);

  async function answerWith(answer: typeof authorize) {
    setAnswering(true);
    try {
      requireConnection();
      await answer(request);
    } catch (error) {
      setAnswering(false);
      reportDialogFailure(error);
    }
  }

  return (
    <>
      <DialogContent>
        <div class="voxnik-guest-page">
          <TopBar />
          <header>
            <p class="voxnik-color-quiet">{t('OAUTH.AUTHORIZE.INFO_HEADING')}</p>
            <h1>{client.name}</h1>
            {client.url && (
              <p>
                <Link href={client.url} target="_blank">
                  {t('OAUTH.CLIENT_DETAILS.CLIENT_URL_TITLE')}
                </Link>
              </p>
            )}
          </header>
          {!isTrustedClient(client) && (
            <VoxnikUiAlert message={t('OAUTH.AUTHORIZE.WARNING_UNTRUSTED')} closable={false} />
          )}
          <p class="voxnik-color-quiet">
            <Terms {...request} />
          </p>
        </div>
      </DialogContent>
      <DialogFooter buttons class="voxnik-oauth-consent__choices">
        <Button kind="danger" size="large" disabled={isAnswering} onClick={() => answerWith(deny)}>
          {t(hasExistingToken ? 'OAUTH.AUTHORIZE.ACTION_REVOKE' : 'OAUTH.AUTHORIZE.ACTION_DENY')}
        </Button>
        <Button kind="primary" size="large" disabled={isAnswering} onClick={() => answerWith(authorize)}>
          {t(hasExistingToken ? 'BUTTONS.CONTINUE' : 'OAUTH.AUTHORIZE.ACTION_AUTHORIZE')}
        </Button>
      </DialogFooter>
    </>
  );
}

function Failure({ error }: { error: unknown }) {
  // Only the server's refusals have a name that is meant for people.
  const hasName = typeof Object(error).code === 'string';
  return (
    <DialogContent>
      <div class="voxnik-guest-page">
        <TopBar />
        <VoxnikUiAlert message={t('OAUTH.AUTHORIZE.ERROR')} closable={false} />
        <OfflineNotice />
        {hasName && <p class="voxnik-color-quiet">{nameOfError(error)}</p>}
      </div>
    </DialogContent>
  );
}

/** Asks whether an outside app may use the account. Only its buttons answer: no shortcut lets an app in. */
export const OAuthAuthorizationDialog = (request: PendingRequest | { error: unknown }) =>
  createDialog({
    ...overPicture,
    title:
      'error' in request
        ? t('OAUTH.CLIENT_DETAILS.ERROR_TITLE')
        : t('OAUTH.AUTHORIZE.DIALOG_TITLE', { clientName: request.client.name }),
    body({ dialog }) {
      dialog.setCloseHandler(({ reasonToClose, reject }) => reasonToClose === 'stateChange' && reject());
      return 'error' in request ? <Failure error={request.error} /> : <Question request={request} />;
    },
  });
