import { actionHandler } from '../../core/engine/ActionHandler';
import { failure } from '../failure';
import { nullable, optional, text } from '../parameters';

const resource = 'CURRENT_USER';

/** Always saved directly, so that no password or code ever lies in the stored queue. */
export const credentialActions = {
  ...actionHandler('INSTALL_APP', {
    resource,
    payloadValidation: { appType: text },
    save: ({ rest }, { payload }) => rest('POST users/me/app-instances', { body: payload }),
  }),

  ...actionHandler('UNINSTALL_APP', {
    resource,
    payloadValidation: { password: text, appType: text },
    save: ({ rest }, { payload }) => rest('DELETE users/me/app-instances', { body: payload }),
  }),

  ...actionHandler('DELETE_CURRENT_USER', {
    resource,
    payloadValidation: { password: text, reason: optional(nullable(text)) },
    async save({ restPreventSockets }, { payload: { password, reason } }) {
      await restPreventSockets('DELETE users/me', { body: { password, reason: reason ?? undefined } });
      return null;
    },
    getErrorMessage: () => failure('PROFILE.SETTINGS.LEAVE.ERROR'),
  }),

  ...actionHandler('DEPRECATE_PROVIDER', {
    resource,
    payloadValidation: { providerUUID: text },
    save: ({ rest }, { payload }) => rest('DELETE users/me/providers/:providerUUID', { params: payload }),
    getErrorMessage: () => failure('PROFILE.SETTINGS.PROVIDERS.DELETE_ERROR'),
  }),

  ...actionHandler('CHANGE_API_KEY', {
    resource,
    save: ({ restPreventSockets }) => restPreventSockets('PUT users/me/apikey'),
    getErrorMessage: () => failure('PROFILE.SETTINGS.API_KEY.ERROR'),
  }),

  ...actionHandler('FINISH_2FA_SETUP', {
    resource,
    payloadValidation: { token: text },
    save: ({ restPreventSockets }, { payload }) =>
      restPreventSockets('PUT users/me/twofactor/setup', { body: payload }),
    getErrorMessage: () => failure('2FA.ERROR_INVALID_TOKEN'),
  }),

  ...actionHandler('DISABLE_2FA', {
    resource,
    payloadValidation: { token: text },
    save: ({ restPreventSockets }, { payload }) =>
      restPreventSockets('DELETE users/me/twofactor/setup', { body: payload }),
    getErrorMessage: () => failure('2FA.ERROR_DISABLE'),
  }),
};
