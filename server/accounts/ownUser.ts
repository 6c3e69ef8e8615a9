import { defaultApp } from '@/shared/constants/apps';
import type { AccountRecord, User, UserSettings, UserTokens } from '@/shared/records/user';
import { deepFreeze } from '@/shared/deepFreeze';
import { type CompleteSettings, getUserSettingsForAppWithDefaults } from '@/shared/settings/settingsWithDefaults';
import type { Caller, Change, UserChange } from '../core/change';
import type { Context } from '../core/Context';
import { seal, unseal } from '../core/secrets';
import { withinSettings } from '../core/withinSize';
import { providerLinks } from '../outsideSignIn/providerLinks';
import { credentials } from './credentials';
import { emails, publicUser, type UserRow, users } from './users';

/** A row is never changed, only replaced, so its completed settings hold as long as it does. */
const completed = new WeakMap<UserRow, Record<string, CompleteSettings>>();

/** A person's settings in one app, completed with the defaults. */
export function settingsOf(user: UserRow, appType: string = defaultApp.type): CompleteSettings {
  const byApp = completed.get(user) ?? {};
  completed.set(user, byApp);
  const stored = { userSettings: user.userSettings, appSettings: user.appSettings[appType], appType };
  return (byApp[appType] ??= deepFreeze(getUserSettingsForAppWithDefaults(stored)));
}

const formatKeys = ['language', 'dateFormat', 'timeFormat', 'decimalFormat', 'startOfTheWeek'];

/** Each key is replaced whole: the formats for all apps, every other one for the app of the change. */
export function storeSettings(c: Change, userId: number, changes: UserSettings): void {
  const { userSettings, appSettings } = users(c).get(userId);
  const part = (isFormat: boolean) =>
    Object.fromEntries(Object.entries(changes).filter(([key]) => formatKeys.includes(key) === isFormat));
  const stored = {
    userSettings: { ...userSettings, ...part(true) },
    appSettings: { ...appSettings, [c.appType]: { ...appSettings[c.appType], ...part(false) } },
  };
  withinSettings(stored, { userSettings, appSettings });
  users(c).update(userId, { locale: changes.language ?? undefined, ...stored });
}

const tokensOf = (c: Context, userId: number): UserTokens =>
  JSON.parse(unseal(c, credentials(c).get(userId).sealedTokens) ?? '{}');

/** The access to other services, by which the owner's own page reads there. */
export function storeTokens(c: UserChange, changes: UserTokens): UserTokens {
  const tokens = { ...tokensOf(c, c.user.id), ...changes };
  credentials(c).update(c.user.id, { sealedTokens: seal(c, JSON.stringify(tokens)) });
  return tokens;
}

/** For staff's eyes too, so nothing secret may be added here. */
export function accountRecord(c: Context, userId: number): AccountRecord {
  const user = users(c).get(userId);
  const { description, locale, timezone, isSuperAdmin, terms_accepted_at, privacy_policy_accepted_at } = user;
  const { passwordHash, isTwoFactorEnabled } = credentials(c).get(userId);
  return {
    ...publicUser(c, user),
    description,
    locale,
    timezone,
    isSuperAdmin,
    terms_accepted_at,
    privacy_policy_accepted_at,
    emails: emails(c)
      .all({ userId })
      .map(({ userId: _, ...email }) => email),
    providers: providerLinks(c)
      .all({ userId })
      .map(({ uuid, provider, created_at }) => ({ uuid, provider, created_at })),
    appInstances: user.appTypes.map(appType => ({ appType })),
    isPasswordGenerated: passwordHash === null,
    isTwoFactorAuthenticationEnabled: isTwoFactorEnabled,
    created_at: user.created_at,
    updated_at: user.updated_at,
  };
}

/** The whole record as it now stands, for its owner's eyes only. Programs get none of its secrets. */
export function ownUser(c: Context & Omit<Caller, 'user'>, userId: number): User {
  const isProgram = c.callerKind === 'apiKey' || c.callerKind === 'oauth';
  const tokens = isProgram ? {} : tokensOf(c, userId);
  return {
    ...accountRecord(c, userId),
    backgroundId: null,
    anonymous: false,
    api_key: isProgram ? null : unseal(c, credentials(c).get(userId).sealedApiKey),
    trello_token: tokens.trello_token ?? null,
    tokens,
    settings: settingsOf(users(c).get(userId), c.appType),
    abTests: {},
  };
}
