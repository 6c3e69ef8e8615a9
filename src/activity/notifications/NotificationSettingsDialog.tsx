import { pick } from 'es-toolkit';
import { useState } from 'preact/hooks';
import { joinWords } from '@/localization/joinWords';
import { t } from '@/localization/t';
import { notificationTriggers, notificationUiTypes } from '@/shared/constants/notifications';
import type { NotificationUiTypeId } from '@/shared/constants/notifications';
import type { UserSettings } from '@/shared/records/user';
import { getAppSettingsWithDefaults } from '@/shared/settings/settingsWithDefaults';
import { appConfig } from '@/shell/appConfig';
import { globals } from '@/shell/globals';
import { ObservableValue } from '@/shell/ObservableValue';
import { AuthenticationService, VoxnikMobilePushNotificationService } from '@/shell/services';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { ManageSubscriptionsDialog } from '../subscriptions/ManageSubscriptionsDialog';
import { mayShowDesktopNotifications } from './showDesktopNotification';

type Trigger = (typeof notificationTriggers)[keyof typeof notificationTriggers];

const { GENERAL, REMINDERS, MENTIONS, ACTIVITIES, COMMENTS } = notificationTriggers;
const deliveryTypes = Object.values(notificationUiTypes);

const look = { isForm: false, dialogClassNames: ['voxnik-notifications-dialog'] };

const settings = () => AuthenticationService().getUserSettings();
const isOn = (trigger: Trigger, type: NotificationUiTypeId) =>
  settings().notificationSettings?.[trigger.id]?.[type] === true;
const save = (changes: Partial<UserSettings>) =>
  void AuthenticationService().updateUserSettings(changes).catch(reportDialogFailure);

function restoreDefaults() {
  const defaults = getAppSettingsWithDefaults({ appType: globals.appType });
  save(pick(defaults, ['notificationSettings', 'createEntrySubscriptionWhenAssigned']));
}

function switchDelivery({ id }: Trigger, type: NotificationUiTypeId, value: boolean) {
  const all = settings().notificationSettings ?? {};
  save({ notificationSettings: { ...all, [id]: { ...all[id], [type]: value } } });
  if (value && type === 'desktopNotification') mayShowDesktopNotifications().catch(console.warn);
}

const NotificationTriggerDetailsDialog = ({ trigger }: { trigger: Trigger }) =>
  createDialog({
    title: t(trigger.translateID),
    ...look,
    body: () => (
      <DialogContent>
        <VoxnikUiList>
          <VoxnikUiListSection>
            {deliveryTypes.map(({ id, translateID }) => (
              <VoxnikUiListRow
                key={id}
                tag="label"
                kind="selectable"
                title={t(translateID)}
                right={<VoxnikUiSwitch value={isOn(trigger, id)} onChange={on => switchDelivery(trigger, id, on)} />}
              />
            ))}
          </VoxnikUiListSection>
        </VoxnikUiList>
      </DialogContent>
    ),
  });

function TriggerRow({ trigger, containerKey }: { trigger: Trigger; containerKey: string }) {
  const chosen = deliveryTypes.filter(({ id }) => isOn(trigger, id)).map(({ translateID }) => t(translateID));
  return (
    <DialogToggle containerKey={containerKey} open={() => NotificationTriggerDetailsDialog({ trigger })}>
      {toggle => <VoxnikUiListRow title={t(trigger.translateID)} subTitle={joinWords(chosen)} disclosure {...toggle} />}
    </DialogToggle>
  );
}

/** Why the phone app will stay silent, if it will. */
function PushNotice() {
  const push = VoxnikMobilePushNotificationService.isProvided() ? VoxnikMobilePushNotificationService() : undefined;
  const isSupported = !!push?.isSupported();
  const [isEnabled$] = useState(() =>
    isSupported
      ? ObservableValue.fromPromise(
          push!.isEnabled().catch(() => false),
          true,
        )
      : undefined,
  );
  if (isEnabled$?.getValue()) return null;
  return (
    <VoxnikUiListSection role="status">
      <VoxnikUiListRow
        kind="warning"
        title={t(`NOTIFICATIONS.SETTINGS.PUSH_NOTIFICATION_${isSupported ? 'DISABLED' : 'NOT_SUPPORTED'}`)}
        subTitle={isSupported && t('NOTIFICATIONS.SETTINGS.PUSH_NOTIFICATION_DISABLED_HELP')}
      />
    </VoxnikUiListSection>
  );
}

function SubscriptionSection({ containerKey }: { containerKey: string }) {
  const hasEntrySubscriptions = appConfig.get('supportsListEntrySubscriptions');
  if (!hasEntrySubscriptions && !appConfig.get('supportsListSubscriptions')) return null;
  return (
    <VoxnikUiListSection footer={hasEntrySubscriptions && t('LIST_SUBSCRIPTION_EXPLANATION')}>
      <DialogToggle containerKey={containerKey} open={ManageSubscriptionsDialog}>
        {toggle => <VoxnikUiListRow icon="vx vx-subscribe" title={t('MANAGE_SUBSCRIPTIONS')} disclosure {...toggle} />}
      </DialogToggle>
      {hasEntrySubscriptions && (
        <VoxnikUiListRow
          tag="label"
          kind="selectable"
          multiline
          icon="vx vx-members"
          title={t('AUTOMATICALLY_ASSIGN_ME_TO_ITEMS_WHEN_ASSIGNED')}
          right={
            <VoxnikUiSwitch
              value={!!settings().createEntrySubscriptionWhenAssigned}
              onChange={on => save({ createEntrySubscriptionWhenAssigned: on })}
            />
          }
        />
      )}
    </VoxnikUiListSection>
  );
}

function Settings({ dialog: { containerKey } }: { dialog: DialogHandle }) {
  const row = (trigger: Trigger) => <TriggerRow key={trigger.id} {...{ trigger, containerKey }} />;
  return (
    <DialogContent>
      <VoxnikUiList>
        {globals.isMobileApp && <PushNotice />}
        <VoxnikUiListSection>{[GENERAL, REMINDERS, MENTIONS].map(row)}</VoxnikUiListSection>
        <VoxnikUiListSection header={t('SUBSCRIPTIONS')}>
          {appConfig.get('supportsListActivities') && row(ACTIVITIES)}
          {row(COMMENTS)}
        </VoxnikUiListSection>
        <SubscriptionSection containerKey={containerKey} />
        <VoxnikUiListSection>
          <VoxnikUiListRow
            kind="destructive-action"
            title={t('NOTIFICATIONS.SETTINGS.RESTORE_DEFAULTS')}
            onClick={restoreDefaults}
          />
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/** How each kind of notification reaches the user. A choice is saved at once, through the queue. */
export const NotificationSettingsDialog = () =>
  createDialog({ title: t('PROFILE.TABS.NOTIFICATIONS'), ...look, body: Settings });
