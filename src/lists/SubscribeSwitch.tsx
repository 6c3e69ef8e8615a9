import type { Followed } from '@/activity/subscriptions/Followed';
import { t } from '@/localization/t';
import { useIsOnline } from '@/shell/device/useIsOnline';
import { SubscriptionService } from '@/shell/services';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';

/** The row that follows a list or a saved filter. Its switch moves when the server has agreed. */
export function SubscribeSwitch({ followed, disabled }: { followed: Followed; disabled?: boolean }) {
  const { isUserSubscribedTo, subscribeMeTo, unsubscribeMeFrom } = SubscriptionService();
  const isOnline = useIsOnline();
  const isDisabled = disabled || !isOnline;
  return (
    <VoxnikUiListRow
      tag="label"
      icon="vx vx-subscribe"
      title={t('BUTTONS.SUBSCRIBE')}
      subTitle={!isOnline && t('ACTION_FAILED_DIALOG.FEATURE_NOT_AVAILABLE_OFFLINE')}
      disabled={isDisabled}
      right={
        <VoxnikUiSwitch
          value={isUserSubscribedTo(followed)}
          disabled={isDisabled}
          onChange={isOn => void (isOn ? subscribeMeTo : unsubscribeMeFrom)(followed)}
        />
      }
    />
  );
}
