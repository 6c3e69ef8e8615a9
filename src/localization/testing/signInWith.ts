import type { User, UserSettings } from '@/shared/records/user';
import { ObservableValue } from '@/shell/ObservableValue';
import { AuthenticationService } from '@/shell/services';

/** Provides a session that consists of settings only; null is a guest. The result changes them. */
export function signInWith(settings: UserSettings | null) {
  const userWith = (settings: UserSettings | null) => settings && ({ settings } as User);
  const currentUser$ = new ObservableValue(userWith(settings));
  const getUserSettings = () => currentUser$.getValue()?.settings ?? {};
  const updateUserSettings = async (changes: UserSettings) =>
    currentUser$.setValue(userWith({ ...getUserSettings(), ...changes }));
  const isGuest = () => !currentUser$.getValue();
  AuthenticationService.provide(() => ({ currentUser$, isGuest, getUserSettings, updateUserSettings }) as never);
  return updateUserSettings;
}
