import { t } from '@/localization/t';
import type { User } from '@/shared/records/user';

const loggedOut = (text: string) => ({
  title: t('AUTHENTICATION_DIALOGS.LOGGED_OUT'),
  text,
  okButtonText: t('AUTHENTICATION_DIALOGS.LOGIN_AGAIN'),
});

export type SessionAlert = ReturnType<typeof loggedOut>;

/** What the person is told when the session changes under this page. */
export const sessionAlerts = {
  refused: () => loggedOut(t('AUTHENTICATION_DIALOGS.SESSION_ENDED_MESSAGE')),

  changed(previous: User | null, next: User | null): SessionAlert {
    if (!next) return loggedOut(t('AUTHENTICATION_DIALOGS.LOGGED_OUT_MESSAGE'));
    return {
      title: t(previous ? 'AUTHENTICATION_DIALOGS.USER_CHANGED' : 'AUTHENTICATION_DIALOGS.LOGGED_IN'),
      text: previous
        ? t('AUTHENTICATION_DIALOGS.USER_CHANGED_MESSAGE', { previousUser: previous.fullname })
        : t('AUTHENTICATION_DIALOGS.LOGGED_IN_MESSAGE'),
      okButtonText: t('AUTHENTICATION_DIALOGS.CONTINUE_AS_USER', { user: next.fullname }),
    };
  },
};
