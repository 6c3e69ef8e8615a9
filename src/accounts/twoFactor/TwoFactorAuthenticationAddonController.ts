import { describeError } from '@/localization/describeError';
import { t } from '@/localization/t';
import { copyToClipboard } from '@/platform/copyToClipboard';
import type { ActionObjectOf } from '@/sdk/core/protocol/actions';
import { userAddons } from '@/shared/constants/addons';
import { isError } from '@/shared/constants/errorCodes';
import type { AnswerOf } from '@/shared/requests/requests';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import {
  ApiRestClient,
  AuthenticationService,
  ToastService,
  VoxnikConfirmService,
  VoxnikStore,
} from '@/shell/services';
import { track } from '@/shell/track';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { requireConnection } from '@/ui/dialogs/requireConnection';

const addon = { id: userAddons.TWO_FACTOR_AUTHENTICATION.id };

/** What is wrong with the code that the action sends, to be shown at its field. Any other failure is thrown. */
async function problemOfCode(action: ActionObjectOf<'FINISH_2FA_SETUP' | 'DISABLE_2FA'>): Promise<string | undefined> {
  try {
    await VoxnikStore().dispatch(action, { failSilently: true });
  } catch (error) {
    if (isError(error, 'TWO_FA_INVALID_TOKEN')) return t('2FA.ERROR_INVALID_TOKEN');
    if (isError(error, 'TWO_FA_SECRET_EXPIRED', 'TWO_FA_NO_TOKEN')) return describeError(error);
    throw error;
  }
}

/** Sets the second factor up, makes backup codes and switches it off. Secret and codes live only as long as this does. */
export function TwoFactorAuthenticationAddonController(scope: Scope, { onSwitchedOff }: { onSwitchedOff(): void }) {
  const session = AuthenticationService();
  const isEnabled$ = new ObservableValue(session.requireUser().isTwoFactorAuthenticationEnabled);
  const setup$ = new ObservableValue<AnswerOf<'GET users/me/twofactor/setup'> | undefined>(undefined);
  const loadingAuthenticationSecretFailed$ = new ObservableValue(false);
  const codes$ = new ObservableValue<string[] | undefined>(undefined);
  const token$ = new ObservableValue('');
  const problem$ = new ObservableValue<string | undefined>(undefined);
  const running$ = new ObservableValue<'activate' | 'generate' | 'disable' | undefined>(undefined);

  scope.add(
    session.currentUser$.onChange(user => {
      if (user?.isTwoFactorAuthenticationEnabled) isEnabled$.setValue(true);
      else if (isEnabled$.getValue()) onSwitchedOff();
    }),
  );

  scope.add(token$.onChange(() => problem$.setValue(undefined)));

  async function loadSetup(): Promise<void> {
    loadingAuthenticationSecretFailed$.setValue(false);
    await ApiRestClient()('GET users/me/twofactor/setup').then(
      setup => setup$.setValue(setup),
      () => loadingAuthenticationSecretFailed$.setValue(true),
    );
  }
  if (!isEnabled$.getValue()) void loadSetup();

  /** One at a time: a second request for backup codes would make those of the first worthless. */
  async function run(kind: ReturnType<typeof running$.getValue>, work: () => Promise<void>): Promise<void> {
    if (running$.getValue()) return;
    running$.setValue(kind);
    try {
      requireConnection();
      await work();
    } catch (error) {
      reportDialogFailure(error);
    }
    running$.setValue(undefined);
  }

  const switchOffByCode = () =>
    VoxnikConfirmService().prompt({
      title: t('2FA.TITLE'),
      text: `${t('2FA.PLEASE_ENTER_2FA_CODE')} ${t('2FA.DISABLE_CONFIRMATION')}`,
      inputPlaceholder: t('2FA.TOKEN_PLACEHOLDER'),
      okButtonText: t('BUTTONS.DISABLE'),
      okButtonClass: 'voxnik-button-danger',
      findProblem: token => problemOfCode(VoxnikStore().currentUser().disable2FA({ token })),
    });

  return {
    isEnabled$: isEnabled$.readOnly(),
    setup$: setup$.readOnly(),
    loadingAuthenticationSecretFailed$: loadingAuthenticationSecretFailed$.readOnly(),
    codes$: codes$.readOnly(),
    running$: running$.readOnly(),
    token$,
    problem$: problem$.readOnly(),
    loadSetup,

    async copySecretToClipboard(): Promise<void> {
      const outcome = await copyToClipboard(setup$.getValue()?.secret ?? '').then(
        () => ({ type: 'success', message: t('2FA.COPY_SECRET_TO_CLIPBOARD.SUCCESS') }) as const,
        () => ({ type: 'error', message: t('2FA.COPY_SECRET_TO_CLIPBOARD.ERROR') }) as const,
      );
      ToastService().create({ ...outcome, showOkayButton: true, timeout: 3000 });
    },

    async sendSetupToken(): Promise<void> {
      const token = token$.getValue();
      if (!token) return;
      await run('activate', async () => {
        problem$.setValue(await problemOfCode(VoxnikStore().currentUser().finish2FASetup({ token })));
        if (!problem$.getValue()) track('enableUserAddon', addon);
      });
    },

    generateBackupCodes: () =>
      run('generate', async () => codes$.setValue(await ApiRestClient()('GET users/me/twofactor/backup'))),

    disable: () =>
      run('disable', async () => {
        await switchOffByCode();
        track('disableUserAddon', addon);
      }),
  };
}
