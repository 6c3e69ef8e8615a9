import { describeError, nameOfError } from '@/localization/describeError';
import { t } from '@/localization/t';
import { serverSetup$ } from '@/platform/serverSetup';
import { openMail } from '@/platform/url/mailLinks';
import { isError, VoxnikErrorCodes, type ErrorKey } from '@/shared/constants/errorCodes';
import { voxnikIsInsideAnIframe } from '@/shell/device/device';
import { onceOnline } from '@/shell/device/onceOnline';
import { listen } from '@/shell/dom/listen';
import { AuthenticationService, RouterService, VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { choseSecondButton, DialogClosed } from '@/ui/dialogs/DialogClosed';
import { topDialogContainer } from '@/ui/dialogs/openDialogContainers';
import { wordsForError } from './wordsForError';

/** For these, a further try would end in the same way. */
const finalErrors: ErrorKey[] = [
  'BAD_REQUEST',
  'FORBIDDEN',
  'GUEST',
  'HASH_INVALID',
  'LIST_IS_DEPRECATED',
  'MISSING_PERMISSIONS',
  'NO_PUBLIC_VIEW_FOUND',
  'NOT_AVAILABLE_OFFLINE',
  'NOT_ELIGIBLE',
  'NOT_FOUND',
  'OAUTH_REQUEST_EXPIRED',
  'TIMESTAMP_INVALID',
];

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

const hasScreen = () => !!(RouterService().view$.getValue() || topDialogContainer());

/** Returns to the screen behind the dialog, which gets its address back. Where there is none, it leads home. */
function leave() {
  const router = RouterService();
  const { name, params } = router.route$.getValue();
  void (name && hasScreen() ? router.go(name, params, { location: 'replace' }) : router.go('index'));
}

/** The step may lead to the sign-in, which has left no screen behind. */
async function leaveEmptyPage() {
  const router = RouterService();
  const before = router.route$.getValue();
  await router.settled();
  if (router.route$.getValue() === before && !hasScreen()) void router.go('index', {}, { location: 'replace' });
}

/**
 * Its cancel button tries again, and Esc only closes it. It goes with the address that it is about: when the person steps
 * back, and when a lost connection returns, which opens that address.
 */
async function tell(
  words: Parameters<ReturnType<typeof VoxnikConfirmService>['confirm']>[0],
  onConfirm: () => void,
): Promise<void> {
  const dialog = VoxnikConfirmService().getConfirmDialog({ cancelButtonText: t('BUTTONS.RETRY'), ...words });
  const wasOffline = !VoxnikStore().isOnline();
  const stopFollowing = [
    listen(window, 'popstate', () => void dialog.cancel('stepInHistory')),
    wasOffline ? onceOnline(() => void dialog.cancel('connectionReturned')) : () => {},
  ];
  try {
    await dialog.open();
    onConfirm();
  } catch (closed) {
    if (!(closed instanceof DialogClosed)) throw closed;
    if (choseSecondButton(closed)) location.reload();
    else if (closed.reason === 'connectionReturned') RouterService().followAddress();
    else if (closed.reason === 'stepInHistory') void leaveEmptyPage();
    else leave();
  } finally {
    for (const stop of stopFollowing) stop();
  }
}

async function showError(error: unknown) {
  const router = RouterService();
  if (router.stateName() === 'browserNotSupported') return;
  const isOnline = VoxnikStore().isOnline();
  const words = wordsForError(error, { isOnline, address: location.href });

  if (voxnikIsInsideAnIframe && isError(error, 'FORBIDDEN')) {
    const retry = () => location.reload();
    return VoxnikConfirmService()
      .alert({ ...words, okButtonText: t('BUTTONS.RETRY') })
      .then(retry, retry);
  }

  const needsLogin = AuthenticationService().isGuest() && isError(error, 'GUEST', 'NO_SESSION', 'FORBIDDEN');
  const okButtonText = t(needsLogin ? 'BUTTONS.LOGIN' : 'BUTTONS.BACK');
  await tell(
    { ...words, okButtonText, showCancelButton: !isError(error, ...finalErrors) },
    () => void (needsLogin ? router.go('login') : router.go('index', {}, { reload: isOnline })),
  );
}

/** Without a connection the screen stays: a reload would lose it, and the next attempt fetches the code anew. */
async function showMissingCode(error: unknown) {
  // The loader has just checked the connection.
  if (VoxnikStore().isOnline()) return showError(error);
  const offline = VoxnikErrorCodes.NOT_AVAILABLE_OFFLINE;
  await tell({ title: nameOfError(offline), text: describeError(offline), showCancelButton: false }, leave);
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
      if (supportEmailAddress && choseSecondButton(closed)) openMail({ email: supportEmailAddress, subject, body });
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
