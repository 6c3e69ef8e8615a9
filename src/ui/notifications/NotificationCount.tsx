import { t } from '@/localization/t';
import { countNewNotifications, type CountedNotifications } from './countNewNotifications';
import './NotificationCount.css';

/** The number of new notifications as a pill, for rows and tiles. Nothing while there are none. */
export function NotificationCount(where: CountedNotifications) {
  const count = countNewNotifications(where);
  if (count === 0) return null;
  const label = t('ENTRY_BADGE.NOTIFICATION_INFO');
  return (
    <span class="voxnik-notification-count" role="img" aria-label={`${label}: ${count}`} title={label}>
      {count > 99 ? '99+' : count}
    </span>
  );
}
