import { useRef } from 'preact/hooks';
import { t } from '@/localization/t';
import { activityTypes } from '@/shared/constants/activityTypes';
import { classNames } from '../classNames';
import { Icon } from '../icons/Icon';
import { countNewNotifications, type CountedNotifications } from './countNewNotifications';
import './VoxnikUiNotificationBadge.css';

const block = 'voxnik-ui-notification-badge';

/** A bell with the number of new notifications. The count that it appears with is not animated. */
export function VoxnikUiNotificationBadge(where: CountedNotifications) {
  const count = countNewNotifications(where);
  const firstCount = useRef<number | null>(count);
  if (count !== firstCount.current) firstCount.current = null;
  const isForComments = where.activityType === activityTypes.TYPE.COMMENT;

  return (
    <span
      class={classNames(
        block,
        `${block}--${count > 0 ? 'has' : 'no'}-notifications`,
        firstCount.current === null && `${block}--with-animations`,
      )}
      title={isForComments ? undefined : t('ENTRY_BADGE.NOTIFICATION_INFO')}
    >
      <Icon name={isForComments ? 'vx vx-comments' : 'vx vx-notifications-o'} class={`${block}-icon`} />
      <span class={`${block}-text`} aria-hidden={count === 0}>
        {count > 99 ? '99+' : count}
      </span>
    </span>
  );
}
