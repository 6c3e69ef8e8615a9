import { describeError } from '@/localization/describeError';
import { t } from '@/localization/t';
import type { OAuthClient } from '@/shared/records/access';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { ToastService, VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { createClientForm, type ClientForm } from './createClientForm';

/** One of the user's own apps. Each edit has a form of its own, which begins with what was saved last. */
export function createClientDetails(_scope: Scope, client: OAuthClient) {
  const clientId = client.id;
  const saved$ = new ObservableValue(client);
  const form$ = new ObservableValue<ClientForm | undefined>(undefined);

  /** False when the form stays. */
  async function save(): Promise<boolean> {
    const typed = form$.getValue()?.read();
    if (!typed) return false;
    try {
      requireConnection();
      const saved = await VoxnikStore().updateOAuthClient({
        ...typed,
        clientId,
        url: typed.url || null,
        privacyPolicyUrl: typed.privacyPolicyUrl || null,
        termsOfServiceUrl: typed.termsOfServiceUrl || null,
      });
      saved$.setValue(saved);
      form$.setValue(undefined);
      return true;
    } catch (error) {
      const title = t('OAUTH.CLIENT_DETAILS.ERROR_TITLE');
      ToastService().create({ type: 'error', title, message: describeError(error), showOkayButton: true });
      return false;
    }
  }

  return {
    saved$: saved$.readOnly(),
    form$: form$.readOnly(),
    save,
    edit: () => form$.setValue(createClientForm(saved$.getValue())),
    cancelEdit: () => form$.setValue(undefined),

    async mayClose(): Promise<boolean> {
      if (!form$.getValue()) return true;
      const choice = await VoxnikConfirmService().confirmUnsavedChanges();
      return choice === 'save' ? save() : choice === 'discard';
    },

    async resetClientSecret() {
      await VoxnikConfirmService().confirm({
        title: t('OAUTH.RESET_CLIENT_SECRET_CONFIRM.TITLE'),
        text: t('OAUTH.RESET_CLIENT_SECRET_CONFIRM.TEXT'),
      });
      requireConnection();
      return VoxnikStore().resetOAuthClientSecret({ clientId });
    },

    async delete(): Promise<void> {
      await VoxnikConfirmService().confirmDelete({
        title: t('OAUTH.CLIENT_DETAILS.DELETE_CONFIRMATION_TITLE'),
        text: t('OAUTH.CLIENT_DETAILS.DELETE_CONFIRMATION_TEXT'),
      });
      requireConnection();
      await VoxnikStore().deleteOAuthClient({ clientId });
    },
  };
}
