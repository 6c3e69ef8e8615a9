import { getUserSettingsWithDefaults, type FormatSettings } from '@/shared/settings/settingsWithDefaults';
import { AuthenticationService } from '@/shell/services';

/** How the user wants dates and numbers written. Called in markup, it follows the user's record. */
export function formatSettings(): FormatSettings {
  if (!AuthenticationService.isProvided()) return getUserSettingsWithDefaults();
  AuthenticationService().currentUser$.getValue();
  return getUserSettingsWithDefaults({ userSettings: AuthenticationService().getUserSettings() });
}
