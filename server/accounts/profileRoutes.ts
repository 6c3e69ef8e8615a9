/*
 * Serves what signed-in people read and change about themselves: profile, settings, backgrounds,
 * tokens, API key and consents. Most changes go through updateSelf or updateSettings, which store
 * first and then answer with the record read afresh by ownUser. Changing the profile is a long
 * change, because the new name has to reach the entries that show the person. Settings are
 * measured against those already held before they are merged.
 */
import { isEqual } from 'es-toolkit';
import { usernameAllowedCharsRegex, usernameLength } from '@/shared/constants/credentials';
import { isTimezone } from '@/shared/dates/zonedTime';
import { userSettingsToStore } from '@/shared/edits/changesToStore';
import { onboardingHints } from '@/shared/settings/onboardingHints';
import type { UserChange } from '../core/change';
import { userChanges } from '../core/changeTimes';
import { Refusal } from '../core/Refusal';
import { hashOf, randomText, seal } from '../core/secrets';
import { filledText, flag, integer, isRecord, nullable, oneOf, optional, record, text } from '../core/shapes';
import { serverStarts } from '../core/serverStarts';
import { stamp } from '../core/stamp';
import { withinSettings } from '../core/withinSize';
import { longRoute, route } from '../http/route';
import { onRepeatedAnswer } from '../http/savedOnce';
import { requireFreedom } from '../organizations/memberFreedoms';
import { announcePerson } from '../sharing/accessChanges';
import { reachOf } from '../sharing/reach';
import { credentials } from './credentials';
import { ownUser, settingsOf, storeSettings, storeTokens } from './ownUser';
import { personalData } from './personalData';
import { publicUser, type UserRow, users, apiKeyReplaced } from './users';

const timezone = { type: 'string', customCheck: isTimezone } as const;
/**
 * Null is stored and so clears the token, while a missing key leaves the held one as it is.
 */
const foreignToken = nullable(text(4096));

function updateSelf(c: UserChange, changes: Partial<UserRow>) {
  return ownUser(c, users(c).update(c.user.id, changes).id);
}

function updateSettings(c: UserChange, changes: Record<string, unknown>) {
  storeSettings(c, c.user.id, changes);
  return ownUser(c, c.user.id);
}

/**
 * The limits go along with the refusal, for its message. The holder may be the caller, so sending
 * one's own name again, or only changing its capitals, is allowed.
 */
function checkUsername(c: UserChange, username: string) {
  const { min, max } = usernameLength;
  if (username.length < min || username.length > max || !usernameAllowedCharsRegex.test(username))
    throw new Refusal('BAD_REQUEST', 'REFUSALS.INVALID_USERNAME', { min, max });
  const holder = users(c).first({ username });
  if (holder && holder.id !== c.user.id) throw new Refusal('RESOURCE_ALREADY_EXISTS', 'REFUSALS.USERNAME_IS_TAKEN');
}

export const profileRoutes = [
  route('GET users/me', c => ownUser(c, c.user.id)),
  route('GET users/me/resources-updated-at', c => ({
    ...userChanges.of(c, c.user.id),
    serverStarts: serverStarts(c),
  })),
  route('GET users/me/sync-accesses', c => reachOf(c, c.user.id).accesses),
  route('GET users/me/personal-data', personalData),

  // All entries that show the person follow. A long change is stored, and so may hold no secret.
  longRoute('PUT users/me/changeProfile', {
    // Follow-ups are allowed only if the token is missing from the body. A token of null, which
    // clears the stored one, counts as sent.
    plan: c => ({
      portions: [null],
      leavesFollowUps: c.body({ trello_token: foreignToken }).trello_token === undefined,
    }),
    make(c) {
      const { trello_token, ...changes } = c.body({
        fullname: optional(filledText(100)),
        username: optional(text()),
        initials: optional(text(10)),
        description: nullable(text()),
        imageLink: nullable(text(64)),
        isImagePreferred: optional(flag),
        timezone: optional(timezone),
        trello_token: foreignToken,
      });
      // A key that was not sent falls back to the present value and so never differs. A form that
      // sends the unchanged name along therefore needs no freedom to change it.
      const differs = (key: 'fullname' | 'initials' | 'username') => (changes[key] ?? c.user[key]) !== c.user[key];
      if (differs('fullname') || differs('initials')) requireFreedom(c, 'canUsersChangeTheirNames');
      if (differs('username')) requireFreedom(c, 'canUsersChangeTheirUsernames');
      if (changes.username !== undefined) checkUsername(c, changes.username);
      // Taken out of the changes above, because tokens are kept sealed with the credentials and
      // not in the user's row.
      if (trello_token !== undefined) storeTokens(c, { trello_token });
      const user = users(c).update(c.user.id, changes);
      // An update replaces the row, so c.user still shows the state before it. A change that
      // others cannot see, such as one of the token alone, is not announced.
      if (!isEqual(publicUser(c, user), publicUser(c, c.user))) announcePerson(c, user);
      // The same goes for the answer, which is read anew before it is sent.
      return { user: ownUser(c.portion ? { ...c, callerKind: 'apiKey' } : c, c.user.id) };
    },
  }),

  route('PUT users/me/settings', c => {
    // Read unchecked, so that keys unknown to this server are kept too. That is why the checks
    // below are made by hand.
    const changes = c.uncheckedBody;
    if (!isRecord(changes)) throw new Refusal('BAD_REQUEST');
    const held = settingsOf(c.user, c.appType);
    // Before anything copies them, which takes longest.
    withinSettings(changes, [held, changes.mergeBase]);
    const format = optional(text(32));
    // Called only for its refusals. The result is thrown away, as it would lack the keys that are
    // not named here.
    c.body({
      language: format,
      dateFormat: format,
      timeFormat: format,
      startOfTheWeek: format,
      mergeBase: optional(record),
    });
    return updateSettings(c, userSettingsToStore(held, changes));
  }),

  route('PUT users/me/background', c => {
    const { deviceType, ...choice } = c.body({
      deviceType: oneOf(['desktop', 'tablet', 'mobile']),
      backgroundId: nullable(integer),
      dark: nullable(flag),
      transparent: nullable(flag),
    });
    const key = `${deviceType}Background` as const;
    // storeSettings replaces a key whole, so the choice is laid over the held background first.
    // With { backgroundId: 3, dark: true } held, sending { backgroundId: null } gives {
    // backgroundId: null, dark: true }.
    return updateSettings(c, { [key]: { ...settingsOf(c.user, c.appType)[key], ...choice } });
  }),

  route('PUT users/me/reset-onboarding', c => updateSettings(c, onboardingHints)),
  route('PUT users/me/accept-terms', c => updateSelf(c, { terms_accepted_at: stamp(c) })),
  route('PUT users/me/accept-privacy-policy', c => updateSelf(c, { privacy_policy_accepted_at: stamp(c) })),
  route('PUT users/me/changeTimezone', c => updateSelf(c, c.body({ timezone }))),
  route('PUT users/me/tokens', c => storeTokens(c, c.body({ trello_token: foreignToken, asana_token: foreignToken }))),

  route('PUT users/me/apikey', c => {
    const key = `${randomText(8)}-${randomText(32)}`;
    // The hash and the sealed copy must always be replaced together: ownUser unseals the copy to
    // show the key to its owner, who would otherwise read a key that does not match the hash.
    credentials(c).update(c.user.id, { apiKeyHash: hashOf(key), sealedApiKey: seal(c, key) });
    apiKeyReplaced.emit(c, { userId: c.user.id });
    // Changes nothing further, but returns the owner's record, in which the new key can be read.
    return updateSelf(c, {});
  }),

  route('GET users/me/newsletterStatus', c => c.user.wantsNewsletter),
  route('PUT users/me/newsletterStatus', c => {
    const wantsNewsletter = c.body({ newNewsletterStatus: flag }).newNewsletterStatus;
    return users(c).update(c.user.id, { wantsNewsletter }).wantsNewsletter;
  }),

  onRepeatedAnswer((c, record) =>
    record.uuid === c.user.uuid && 'emails' in record ? ownUser(c, c.user.id) : undefined,
  ),
];
