import { dateLocaleHumanized } from '@/localization/dateLocale';
import { t } from '@/localization/t';
import { Text } from '@/localization/Text';
import type { Notification } from '@/shared/records/activity';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { NotificationService } from '@/shell/services';
import { today$ } from '@/shell/timing/clock';
import { Button } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { SwipeButton, VoxnikUiSwipeMenu } from '@/ui/drag/VoxnikUiSwipeMenu';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import { notificationWords } from './notificationWords';

const bold = ['sender', 'entry', 'element'];
const quoted = ['workspace', 'message', 'title', 'added', 'removed'];

function Sentence({ notification }: { notification: Notification }) {
  const { translateId, translateValues } = notificationWords(notification);
  function show(name: string, value: string | number) {
    if (bold.includes(name)) return <span class="voxnik-bold-text">{value}</span>;
    if (quoted.includes(name)) return `"${value}"`;
    return name === 'list' && notification.listShortId ? (
      <span class="voxnik-ui-notification-list">{value}</span>
    ) : (
      value
    );
  }
  const values = Object.entries(translateValues).map(([name, value]) => [name, show(name, value)]);
  return <Text id={translateId} values={Object.fromEntries(values)} />;
}

/** A reminder comes from nobody. */
function Sender({ notification }: { notification: Notification }) {
  const { senderId, senderDisplayname, senderImageLink, senderInitials, senderUsername } = notification;
  if (senderId === null) return <Icon name="vx vx-notifications-o" />;
  const user = {
    id: senderId,
    displayname: senderDisplayname ?? undefined,
    imageLink: senderImageLink,
    initials: senderInitials ?? undefined,
    username: senderUsername ?? undefined,
    isImagePreferred: notification.senderIsImagePreferred,
  };
  return <VoxnikUserProfile user={user} imageWidth={28} />;
}

export function NotificationRow({ notification, onOpen }: { notification: Notification; onOpen(): void }) {
  const { id: notificationId, isNew, isRead, created_at } = notification;
  const label = t(isRead ? 'NOTIFICATIONS.POPUP.STATE_UNREAD' : 'NOTIFICATIONS.POPUP.STATE_READ');
  const { markAsRead, markAsUnread } = NotificationService();
  const onClick = () => void (isRead ? markAsUnread : markAsRead)({ notificationId }).catch(reportDialogFailure);
  today$.getValue();

  return (
    <VoxnikUiListRow
      class={classNames('voxnik-ui-notification', isNew && 'voxnik-ui-list__row--resource-has-new-notifications')}
      multiline
      left={<Sender notification={notification} />}
      title={<Sentence notification={notification} />}
      subTitle={
        <time class="voxnik-ui-notification-time" dateTime={created_at}>
          {dateLocaleHumanized(created_at)}
        </time>
      }
      aria-description={isRead ? undefined : t('NOTIFICATIONS.POPUP.STATE_UNREAD')}
      right={
        !voxnikIsOnMobile && (
          <Button kind={isRead ? 'plain' : 'link'} size="small" onClick={onClick}>
            {label}
          </Button>
        )
      }
      swipe={
        <VoxnikUiSwipeMenu
          left={
            <SwipeButton
              kind="action"
              icon={isRead ? 'vx vx-notifications-o' : 'vx vx-check-ios'}
              {...{ label, onClick }}
            />
          }
        />
      }
      onClick={onOpen}
    />
  );
}
