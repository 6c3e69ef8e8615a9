import { getTranslationParamsForNotification } from '@/shared/activities/getTranslationParamsForNotification';
import { triggerOf } from '@/shared/activities/triggerOf';
import type { Notification } from '@/shared/records/activity';
import { getUserSettingsWithDefaults } from '@/shared/settings/settingsWithDefaults';
import { shorten } from '@/shared/text/shorten';
import { settingsOf } from '../accounts/ownUser';
import { primaryEmailOf, type UserRow } from '../accounts/users';
import type { Change } from '../core/change';
import { inLanguage, t } from '../core/speech';
import { countMail } from '../mail/hourlyMails';
import { sendMail } from '../mail/sendMail';
import { describeDuration } from './describeDuration';
import { longestText } from './notifications';

/** From one person to another. Reminders have no sender. */
const mostPerHour = 20;

function pathOf({ listShortId, listEntryShortId }: Notification): string {
  if (!listShortId) return '/';
  return listEntryShortId ? `/i/${listShortId}/${listEntryShortId}` : `/c/${listShortId}`;
}

/**
 * If the receiver's settings ask for mails of this kind, and the sender has not sent too many. A mail host gets none for an
 * address that is not confirmed.
 */
export function mailNotification(c: Change, receiver: UserRow, notification: Notification): void {
  // Where a list shows in both apps, the one that the receiver has installed decides, and the link leads to it.
  const { appTypes } = notification;
  const appType = appTypes.find(type => receiver.appTypes.includes(type)) ?? appTypes[0];
  const settings = settingsOf(receiver, appType);
  if (settings.notificationSettings?.[triggerOf(notification)]?.email !== true) return;
  const email = primaryEmailOf(c, receiver.id);
  if (!email || (c.settings.smtpUrl && !email.isVerified)) return;
  const { senderId } = notification;
  if (senderId && !countMail(c, `from person ${senderId} to person ${receiver.id}`, mostPerHour)) return;

  const sentence = (shortenStrings: boolean) => {
    const { translateId, translateValues } = getTranslationParamsForNotification({
      notification,
      userSettings: getUserSettingsWithDefaults({ userSettings: settings }),
      timezone: receiver.timezone,
      describeDuration,
      defaultValues: { entry: t('LIST_ENTRIES.UNTITLED_ENTRY') },
      useRelativeDates: false,
      shortenStrings,
    });
    return t(translateId, translateValues, value => shorten(value, longestText));
  };
  inLanguage(receiver.locale, () =>
    sendMail(c, {
      to: { name: receiver.fullname, address: email.email },
      subject: shorten(sentence(true), 120),
      paragraphs: [sentence(false)],
      button: {
        label: t('EMAILS.NOTIFICATION.TAKE_ME_THERE'),
        path: pathOf(notification),
        appType,
      },
      footnote: t('EMAILS.FOOTER.DO_NOT_REPLY'),
    }),
  );
}
