/*
 * Draws the search for an account by email and, once one is found, its record as JSON with the
 * buttons that act on it. The controller owns the state; this component reads it and hands the
 * shown record back to `deleteUser` and `disableTwoFactor`. The result section goes when `user$`
 * becomes null, as after a deletion.
 */
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUiScrollpane } from '@/ui/scroll/VoxnikUiScrollpane';
import { createUserSearch } from './createUserSearch';

export function AdminUserSearch() {
  // `running` gathers the three flags that are left. Each turns only its own button busy, so a
  // search can still be started while a deletion runs.
  const { query$, user$, search, deleteUser, disableTwoFactor, ...running } = useController(createUserSearch);
  // The click handlers keep the record of this render, so the question and the request concern the
  // person on screen at the click.
  const user = user$.getValue();
  return (
    <VoxnikUiList look="grouped">
      <VoxnikUiListSection header="Search">
        <div class="voxnik-admin__block voxnik-admin__line">
          <VoxnikUiInput
            class="voxnik-field"
            inputMode="email"
            autocomplete="off"
            placeholder="Enter an email address"
            autofocus
            model={query$}
            onEnter={() => void search()}
          />
          <Button kind="primary" busy={running.isSearching$.getValue()} onClick={() => void search()}>
            Search
          </Button>
        </div>
      </VoxnikUiListSection>
      {user && (
        <VoxnikUiListSection header="Result">
          <VoxnikUiScrollpane class="voxnik-admin__record" axis="both">
            <pre>{JSON.stringify(user, null, 2)}</pre>
          </VoxnikUiScrollpane>
          <div class="voxnik-admin__block voxnik-admin__line">
            {user.isTwoFactorAuthenticationEnabled && (
              <Button
                kind="danger"
                busy={running.isDisablingTwoFactor$.getValue()}
                onClick={() => void disableTwoFactor(user)}
              >
                Disable 2FA
              </Button>
            )}
            <Button kind="danger" busy={running.isDeleting$.getValue()} onClick={() => void deleteUser(user)}>
              Delete User
            </Button>
          </div>
        </VoxnikUiListSection>
      )}
    </VoxnikUiList>
  );
}
