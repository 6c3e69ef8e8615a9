import type { Edit } from '@/shared/edits/Edit';
import type { DeviceType, User, UserSettings } from '@/shared/records/user';
import type { ProfileChanges } from '@/shared/requests/accountRequests';
import type { Action, Time } from '../actions';
import type { None } from '../resources';

type OnAccount<Payload = None> = Action<None, Payload, User>;

export interface AccountActions {
  INSTALL_APP: OnAccount<{ appType: string }>;
  UNINSTALL_APP: OnAccount<{ appType: string; password: string }>;
  UPDATE_CURRENT_USER: OnAccount<ProfileChanges>;
  UPDATE_CURRENT_USER_BACKGROUND: OnAccount<{
    deviceType?: DeviceType;
    backgroundId: number | null;
    dark?: boolean;
    transparent?: boolean;
  }>;
  DELETE_CURRENT_USER: Action<None, { password: string; reason?: string | null }, null>;
  UPDATE_USER_SETTINGS: OnAccount<Edit<UserSettings>>;
  ACCEPT_TERMS: OnAccount<Date>;
  ACCEPT_PRIVACY_POLICY: OnAccount<{ privacy_policy_accepted_at: Time }>;
  CREATE_EMAIL: OnAccount<{ email: string }>;
  DEPRECATE_EMAIL: OnAccount<{ emailId: number }>;
  CHANGE_API_KEY: OnAccount;
  /** `token` is the code from the authenticator app. */
  FINISH_2FA_SETUP: OnAccount<{ token: string }>;
  DISABLE_2FA: OnAccount<{ token: string }>;
  DEPRECATE_PROVIDER: OnAccount<{ providerUUID: string }>;
  RESET_ONBOARDING: OnAccount;
}
