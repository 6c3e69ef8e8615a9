import { describeDuration } from '@/localization/durationWords';
import { formatSettings } from '@/localization/formatSettings';
import { t } from '@/localization/t';
import { getTranslationParamsForNotification } from '@/shared/activities/getTranslationParamsForNotification';
import type { Notification } from '@/shared/records/activity';
import { appConfig } from '@/shell/appConfig';

/** The text's key and its values in the user's formats, for a screen that shows elements in place of the values. */
export const notificationWords = (notification: Notification) =>
  getTranslationParamsForNotification({
    notification: {
      ...notification,
      elementName: appConfig.getInContext('fieldName', { name: notification.elementName ?? '' }),
    },
    userSettings: formatSettings(),
    describeDuration,
    defaultValues: { entry: t('LIST_ENTRIES.UNTITLED_ENTRY') },
  });

/** For toasts and desktop notifications. */
export function asText(notification: Notification): string {
  const { translateId, translateValues } = notificationWords(notification);
  return t(translateId, translateValues);
}
