import { t } from '@/localization/t';
import type { TextKey } from '@/shared/texts/TextKey';
import { AuthenticationService, ToastService } from '@/shell/services';
import { track } from '@/shell/track';
import type { UserAddon } from '../getUserAddon';

/** Null while the add-on is off. */
export const storedSettingsOf = <Settings extends object>({ key }: UserAddon) =>
  (AuthenticationService().getUserSettings()[key] ?? null) as Settings | null;

export function reportAddonFailure(text: TextKey, error: unknown): void {
  console.error(error);
  ToastService().create({ type: 'error', message: t(text), showOkayButton: true });
}

/** Any record under its key switches an add-on on. */
export async function saveUserAddon(addon: UserAddon, settings: object): Promise<void> {
  await AuthenticationService().updateUserSettings({ [addon.key]: settings });
  if (!addon.enabled) track('enableUserAddon', { id: addon.id });
}

/** Never fails: the person has been told. */
export const disableUserAddon = (addon: UserAddon): Promise<void> =>
  AuthenticationService()
    .updateUserSettings({ [addon.key]: null })
    .then(
      () => track('disableUserAddon', { id: addon.id }),
      error => reportAddonFailure('ADD_ONS.ERRORS.DISABLE_FAILED', error),
    );
