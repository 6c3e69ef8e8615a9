import { describeError, nameOfError } from '@/localization/describeError';
import { t } from '@/localization/t';
import { serverSetup$ } from '@/platform/serverSetup';
import { openMail } from '@/platform/url/mailLinks';
import { isError, VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { voxnikIsInsideAnIframe } from '@/shell/device/device';
import { AuthenticationService, RouterService, VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { wasAnsweredNo } from '../wasAnsweredNo';
import { wordsForError } from './wordsForError';

/** A burst of failures opens one dialog. */
function oneAtATime() {
  let isShown = false;
  return (show: (error: unknown) => Promise<unknown>) =>
    ({ error }: { error: unknown }): void => {
      if (isShown) return;
      isShown = true;
      show(error)
        .catch(console.error)
        .finally(() => (isShown = false));
    };
}

async function showError(error: unknown) {
  const router = RouterService();
  if (router.stateName() === 'browserNotSupported') return;
  const isOnline = VoxnikStore().isOnline();
  const words = wordsForError(error, { isOnline, address: location.href });
  const retry = () => location.reload();

  if (voxnikIsInsideAnIframe && isError(error, 'FORBIDDEN')) {
    return VoxnikConfirmService()
      .alert({ ...words, okButtonText: t('BUTTONS.RETRY') })
      .then(retry, retry);
  }

  const needsLogin = AuthenticationService().isGuest() && isError(error, 'GUEST', 'NO_SESSION', 'FORBIDDEN');
  const canRetry = !isError(error, 'NOT_AVAILABLE_OFFLINE');
  await VoxnikConfirmService()
    .confirm({
      ...words,
      okButtonText: t(needsLogin ? 'BUTTONS.LOGIN' : 'BUTTONS.BACK'),
      cancelButtonText: t('BUTTONS.RETRY'),
      showCancelButton: canRetry,
    })
    .then(
      () => void (needsLogin ? router.go('login') : router.go('index', {}, { reload: isOnline })),
      (closed: unknown) => canRetry && wasAnsweredNo(closed) && retry(),
    );
}

/** Without a connection the screen stays: a reload would lose it, and the next attempt fetches the code anew. */
async function showMissingCode(error: unknown) {
  // The loader has just checked the connection.
  if (VoxnikStore().isOnline()) return showError(error);
  const offline = VoxnikErrorCodes.NOT_AVAILABLE_OFFLINE;
  await VoxnikConfirmService().alert({ title: nameOfError(offline), text: describeError(offline) });
}

async function showApiLimit(error: unknown) {
  const { supportEmailAddress } = serverSetup$.getValue();
  const subject = t('ERROR_DIALOG.API_LIMIT.TITLE');
  const text = describeError(error);
  const body = `${t('ERROR_DIALOG.API_LIMIT.MAIL')}\n${text}`;
  await VoxnikConfirmService()
    .confirm({
      title: nameOfError(error),
      text,
      cancelButtonText: t('ERROR_DIALOG.API_LIMIT.CONTACT_US'),
      showCancelButton: !!supportEmailAddress,
    })
    .catch((closed: unknown) => {
      if (supportEmailAddress && wasAnsweredNo(closed)) openMail({ email: supportEmailAddress, subject, body });
    });
}

export function createErrorDialogs() {
  const general = oneAtATime();
  return {
    openErrorDialog: general(showError),
    /** For code that could not be fetched. If a route fails because of that, its failure is not reported again. */
    openMissingCodeDialog: general(showMissingCode),
    openApiLimitExceededDialog: oneAtATime()(showApiLimit),
  };
}

export type ErrorDialogs = ReturnType<typeof createErrorDialogs>;
