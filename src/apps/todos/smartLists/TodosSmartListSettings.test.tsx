import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import type { Session } from '@/accounts/session/createSession';
import { userViewModi } from '@/shared/constants/viewTypes';
import type { UserSettings } from '@/shared/records/user';
import { ObservableValue } from '@/shell/ObservableValue';
import { AuthenticationService } from '@/shell/services';
import { mountWithDialogs } from '@/ui/dialogs/testing/mountWithDialogs';
import { MenuRow } from '@/ui/menus/MenuRow';
import { registerMenuRow } from '@/ui/menus/menuRows';
import { TodosSmartListSettings } from './TodosSmartListSettings';

test('opened from its menu row, it saves a new choice beside all other keys, and nothing for the old one', async () => {
  const settings$ = new ObservableValue<UserSettings>({
    smartListsVisibility: { 99: 'x', [userViewModi.USER_TODAY]: 'auto' },
  });
  const updateUserSettings = vi.fn(async (changes: UserSettings) => settings$.setValue(changes));
  const session: Partial<Session> = {
    currentUser$: new ObservableValue(null),
    getUserSettings: () => settings$.getValue(),
    updateUserSettings,
  };
  AuthenticationService.provide(() => session as Session);
  registerMenuRow('smartListSettings', TodosSmartListSettings);

  const { container } = await mountWithDialogs(
    <>
      <MenuRow name="search" context={{}} />
      <MenuRow name="smartListSettings" context={{}} />
    </>,
  );
  expect(container.textContent).toBe('Smart Lists');
  await page.getByRole('button', { name: 'Smart Lists' }).click();

  for (const name of ['Auto', 'Hidden']) {
    await page.getByRole('button', { name: 'Today' }).click();
    await page.getByRole('option', { name }).click();
    await expect.element(page.getByRole('listbox')).not.toBeInTheDocument();
  }
  await expect.element(page.getByText('Hidden')).toBeVisible();
  expect(updateUserSettings.mock.calls).toEqual([
    [{ smartListsVisibility: { 99: 'x', [userViewModi.USER_TODAY]: 'hidden' } }],
  ]);
});
