import type { NotificationTriggerId, NotificationUiTypeId } from '../constants/notifications';
import type { Identified, IsoTime, Stamped } from './base';

/** What everybody may know of a person. */
export interface PublicUser extends Identified {
  displayname: string;
  fullname: string;
  username: string;
  initials: string;
  /** Short id of the picture's file. */
  imageLink: string | null;
  isImagePreferred: boolean;
  /** Null for somebody who is only invited, or a placeholder. */
  registered_at: IsoTime | null;
  /** 0 for a placeholder without an address. */
  emailCount: number;
}

export interface Email extends Identified, Stamped {
  email: string;
  isPrimary: boolean;
  isVerified: boolean;
}

export type DeviceType = 'desktop' | 'tablet' | 'mobile';

export interface BackgroundChoice {
  backgroundId?: number | null;
  dark?: boolean;
  transparent?: boolean;
}

/** Stored sparsely and read through their defaults. Keys that this version does not know are kept. */
export interface UserSettings {
  language?: string;
  dateFormat?: string;
  timeFormat?: string;
  decimalFormat?: number;
  startOfTheWeek?: string;
  soundEnabled?: boolean;
  notificationSettings?: Partial<Record<NotificationTriggerId, Partial<Record<NotificationUiTypeId, boolean>>>>;
  createEntrySubscriptionWhenAssigned?: boolean;
  welcomeDialogDismissed?: boolean;
  navigationBarListsMenuWorkspaceVisibilityMap?: Record<string, boolean>;
  recentListShortIds?: string[];
  defaultSortOrderForNewEntries?: 'lowest' | 'highest';
  /** -1 stands for the lists that were shared without their workspace. */
  sortedWorkspaceIds?: number[] | null;
  smartListsVisibility?: Record<string, string>;
  desktopBackground?: BackgroundChoice;
  tabletBackground?: BackgroundChoice;
  mobileBackground?: BackgroundChoice;
  [key: string]: unknown;
}

export interface UserTokens {
  trello_token?: string | null;
  asana_token?: string | null;
}

/** What the back office shows of a person: neither secrets nor settings. */
export interface AccountRecord extends PublicUser {
  description: string | null;
  locale: string;
  timezone: string;
  isSuperAdmin: boolean;
  emails: Email[];
  providers: { uuid: string; provider: string; created_at: IsoTime }[];
  appInstances: { appType: string }[];
  isPasswordGenerated: boolean;
  isTwoFactorAuthenticationEnabled: boolean;
  terms_accepted_at: IsoTime | null;
  privacy_policy_accepted_at: IsoTime | null;
  created_at: IsoTime;
  updated_at: IsoTime;
}

/** A person's own record. */
export interface User extends AccountRecord {
  backgroundId: number | null;
  api_key: string | null;
  anonymous: boolean;
  trello_token: string | null;
  tokens: UserTokens;
  settings: UserSettings;
  abTests: Record<string, string>;
}
