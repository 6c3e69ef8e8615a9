import { pick } from 'es-toolkit';
import { userSettingsToStore } from '@/shared/edits/changesToStore';
import type { Email, User, UserSettings } from '@/shared/records/user';
import { onboardingHints } from '@/shared/settings/onboardingHints';
import { actionHandler } from '../../core/engine/ActionHandler';
import type { Data, Draft } from '../../core/resources/Data';
import { failure } from '../failure';
import { unlessGone } from '../outdatedSaves';
import { flag, nullable, number, optional, orElse, text, time } from '../parameters';

const PROFILE_KEYS = [
  'fullname',
  'username',
  'initials',
  'description',
  'imageLink',
  'trello_token',
  'timezone',
  'isImagePreferred',
] as const;

const isCurrentUserCached = (data: Data) => data.currentUser.get() !== null;
const onCurrentUser = { resource: 'CURRENT_USER', isOptimisticUpdatePossible: isCurrentUserCached } as const;
const updateFailure = () => failure('STORE.ERROR_MESSAGES.USER_UPDATE_FAILED');

function changeUser(draft: Draft, changesOf: (user: User) => Partial<User>): void {
  const user = draft.currentUser.get();
  if (user) draft.currentUser.set({ ...user, ...changesOf(user) });
}

const changeSettings = (draft: Draft, changes: UserSettings) =>
  changeUser(draft, user => ({ settings: { ...user.settings, ...changes } }));

/** The writes on the own account that are shown at once. None of them carries a password. */
export const profileActions = {
  ...actionHandler('UPDATE_CURRENT_USER', {
    ...onCurrentUser,
    optimistic: (draft, { payload }) => changeUser(draft, () => payload),
    save: async ({ restPreventSockets }, { payload }) =>
      (await restPreventSockets('PUT users/me/changeProfile', { body: pick(payload, PROFILE_KEYS) }))?.user,
    getErrorMessage: updateFailure,
  }),

  ...actionHandler('UPDATE_CURRENT_USER_BACKGROUND', {
    ...onCurrentUser,
    payloadValidation: {
      deviceType: orElse(text, 'desktop'),
      backgroundId: nullable(number),
      dark: optional(flag),
      transparent: optional(flag),
    },
    optimistic(draft, { payload: { deviceType, ...choice } }) {
      const key = `${deviceType!}Background` as const;
      changeSettings(draft, { [key]: { ...draft.currentUser.get()?.settings?.[key], ...choice } });
    },
    save: ({ restPreventSockets }, { payload }) =>
      restPreventSockets('PUT users/me/background', { body: { ...payload, deviceType: payload.deviceType! } }),
    getErrorMessage: updateFailure,
  }),

  ...actionHandler('UPDATE_USER_SETTINGS', {
    ...onCurrentUser,
    optimistic: (draft, { payload }) =>
      changeSettings(draft, userSettingsToStore(draft.currentUser.get()?.settings ?? {}, payload)),
    save: ({ restPreventSockets }, { payload }) => restPreventSockets('PUT users/me/settings', { body: payload }),
    getErrorMessage: updateFailure,
  }),

  ...actionHandler('RESET_ONBOARDING', {
    ...onCurrentUser,
    optimistic: draft => changeSettings(draft, onboardingHints),
    save: ({ restPreventSockets }) => restPreventSockets('PUT users/me/reset-onboarding'),
    getErrorMessage: () => failure('PROFILE.SETTINGS.ONBOARDING.ERROR'),
  }),

  ...actionHandler('ACCEPT_TERMS', {
    ...onCurrentUser,
    optimistic: (draft, { payload }) => changeUser(draft, () => ({ terms_accepted_at: payload })),
    save: ({ restPreventSockets }, { payload }) =>
      restPreventSockets('PUT users/me/accept-terms', { body: { terms_accepted_at: payload } }),
    getErrorMessage: () => failure('STORE.ERROR_MESSAGES.ACCEPT_TERMS_FAILED'),
  }),

  ...actionHandler('ACCEPT_PRIVACY_POLICY', {
    ...onCurrentUser,
    payloadValidation: { privacy_policy_accepted_at: time },
    optimistic: (draft, { payload }) => changeUser(draft, () => payload),
    save: ({ restPreventSockets }, { payload }) =>
      restPreventSockets('PUT users/me/accept-privacy-policy', { body: payload }),
    getErrorMessage: () => failure('STORE.ERROR_MESSAGES.ACCEPT_PRIVACY_POLICY_FAILED'),
  }),

  ...actionHandler('CREATE_EMAIL', {
    ...onCurrentUser,
    optimistic: (draft, { payload: { email } }) =>
      changeUser(draft, ({ emails }) =>
        emails.some(held => held.email === email) ? {} : { emails: [...emails, { email } as Email] },
      ),
    save: ({ rest }, { payload: { email } }) => rest('POST users/me/emails', { body: { email } }),
    getErrorMessage: (_, { payload: { email } }) => failure('STORE.ERROR_MESSAGES.CREATE_EMAIL_FAILED', { email }),
  }),

  ...actionHandler('DEPRECATE_EMAIL', {
    ...onCurrentUser,
    optimistic: (draft, { payload }) =>
      changeUser(draft, ({ emails }) => ({ emails: emails.filter(({ id }) => id !== payload.emailId) })),
    save: async ({ rest }, { payload }) =>
      (await unlessGone(rest('DELETE emails/:emailAllId', { params: { emailAllId: payload.emailId } }))) ??
      rest('GET users/me'),
    getErrorMessage: () => failure('PROFILE.SETTINGS.EMAIL.DELETE_ERROR'),
  }),
};
