import { expect, onTestFinished, test, vi } from 'vitest';
import type { Notification } from '../records/activity';
import { getUserSettingsWithDefaults } from '../settings/settingsWithDefaults';
import { englishText } from '../texts/englishText';
import { getTranslationParamsForNotification } from './getTranslationParamsForNotification';

const long = 'm'.repeat(60);
const reminder = (time: string, reminderChecked_at: string | null = null) =>
  ({ notificationType: 'reminder', reminderDate: `2040-01-01T${time}Z`, reminderChecked_at }) as const;

test.each<[Partial<Notification>, string]>([
  [reminder('13:00'), 'Untitled is due in an hour.'],
  [reminder('12:00'), 'Untitled is due in a few seconds.'],
  [{ ...reminder('10:00', 'then'), reminderTitle: long }, `${long} was due 2 hours ago (already marked as done).`],
  [{ notificationType: 'mention', activityMessage: long }, `Ann mentioned you in a comment: ${'m'.repeat(47)}...`],
  [
    { notificationType: 'subscription', status: '0', activityMessage: long },
    `Ann commented on Untitled in collection Home: ${long}`,
  ],
  [
    { notificationType: 'subscription', status: '7', activityBulk_rowcount: 30 },
    'Ann changed 30 items in collection Home.',
  ],
  [
    { notificationType: 'subscription', status: '7', activityBulk_rowcount: 1 },
    'Ann changed 1 item in collection Home.',
  ],
  [{ notificationType: 'subscription', status: null }, 'Failed to retrieve data for this notification.'],
  [{ notificationType: 'newer' as never }, 'Failed to retrieve data for this notification.'],
])('sentence %#', (notification, expected) => {
  vi.useFakeTimers({ now: new Date('2040-01-01T12:00Z') });
  onTestFinished(() => void vi.useRealTimers());
  const { translateId, translateValues } = getTranslationParamsForNotification({
    notification: { senderDisplayname: 'Ann', listName: 'Home', ...notification },
    userSettings: getUserSettingsWithDefaults(),
    defaultValues: { entry: 'Untitled' },
  });
  expect(englishText(translateId, translateValues)).toBe(expected);
});
