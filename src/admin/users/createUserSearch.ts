/*
 * Finds an account by email, deletes it or turns off its two factor authentication. Each action
 * passes through `run` with a flag of its own, so different actions may overlap but two of the
 * same kind may not. Both changes ask first, send the request next, and touch `user$` last, by way
 * of `showInPlaceOf`.
 */
import type { AccountRecord } from '@/shared/records/user';
import { ObservableValue } from '@/shell/ObservableValue';
import { ApiRestClient, InternalApiRestClient, ToastService, VoxnikConfirmService } from '@/shell/services';

const toast = (message: string, type: '' | 'success' | 'error' = '') =>
  void ToastService().create({ type, message, timeout: 2000 });

export function createUserSearch() {
  const query$ = new ObservableValue('');
  const user$ = new ObservableValue<AccountRecord | null>(null);
  const isSearching$ = new ObservableValue(false);
  const isDeleting$ = new ObservableValue(false);
  const isDisablingTwoFactor$ = new ObservableValue(false);

  /** One at a time. What fails is logged, and told in `failure` alone. */
  async function run(isRunning$: ObservableValue<boolean>, work: () => Promise<unknown>, failure: string) {
    // No await lies between this test and the setting of the flag, so a second call cannot slip
    // in. It is dropped, not queued.
    if (isRunning$.getValue()) return;
    isRunning$.setValue(true);
    try {
      await work();
    } catch (error) {
      console.error(error);
      toast(failure, 'error');
    } finally {
      isRunning$.setValue(false);
    }
  }

  // A rejected question counts as a no, so callers have only one falsy result to handle.
  const asked = (title: string, text: string, okButtonText: string) =>
    VoxnikConfirmService()
      .confirmDelete({ title, text, okButtonText })
      .catch(() => false);

  /** Does nothing if another person has been found meanwhile. */
  const showInPlaceOf = ({ id }: AccountRecord, next: AccountRecord | null) =>
    user$.getValue()?.id === id && user$.setValue(next);

  return {
    query$,
    user$: user$.readOnly(),
    isSearching$: isSearching$.readOnly(),
    isDeleting$: isDeleting$.readOnly(),
    isDisablingTwoFactor$: isDisablingTwoFactor$.readOnly(),

    async search() {
      const email = query$.getValue();
      // An empty field sends no request and leaves the earlier result on screen.
      if (!email) return;
      const find = async () => {
        const found = await ApiRestClient()('GET users/find-user-by-email', { query: { email } });
        // A search without a hit clears the earlier result as well. A failed request throws before
        // this line and keeps it.
        user$.setValue(found);
        if (!found) toast('No user found.');
      };
      await run(isSearching$, find, 'Search failed.');
    },

    async deleteUser(user: AccountRecord) {
      const question = `Are you sure you want to delete ${user.fullname}?`;
      // Tested before the question, so that none is asked while a deletion runs. The flag is set
      // only in `run`, after the answer, and is therefore tested there again.
      if (isDeleting$.getValue() || !(await asked('Delete User', question, 'Delete'))) return;
      const remove = async () => {
        await ApiRestClient()('DELETE users/:userId', { params: { userId: user.id } });
        showInPlaceOf(user, null);
        toast('User has been deleted successfully.', 'success');
      };
      await run(isDeleting$, remove, 'Deletion failed.');
    },

    async disableTwoFactor(user: AccountRecord) {
      const question = `Are you sure you want to disable two factor authentication for ${user.fullname}?`;
      if (isDisablingTwoFactor$.getValue() || !(await asked('Disable 2FA for User', question, 'Disable'))) return;
      const disable = async () => {
        const params = { userId: user.id };
        // The answer is awaited before `showInPlaceOf` compares the ids, so the comparison sees
        // whoever is shown by then. The new record also decides whether the button for 2FA
        // remains.
        showInPlaceOf(user, await InternalApiRestClient()('DELETE users/:userId/twofactor/setup', { params }));
        toast('2FA has been disabled.', 'success');
      };
      await run(isDisablingTwoFactor$, disable, 'Disabling 2FA failed.');
    },
  };
}
