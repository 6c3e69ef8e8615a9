import { t } from '@/localization/t';
import type { Notification } from '@/shared/records/activity';
import { NotificationService, VoxnikStore } from '@/shell/services';
import { VoxnikUiTabs } from '@/ui/controls/VoxnikUiTabs';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogFooter } from '@/ui/dialogs/DialogFooter';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';
import { NotificationSettingsDialog } from './NotificationSettingsDialog';
import { openNotification } from './openNotification';
import { VoxnikUiNotifications } from './VoxnikUiNotifications';
import './NotificationDialog.css';

const tabTitles = {
  'all-lists': 'NOTIFICATIONS.POPUP.HEADER_ALL_LISTS',
  currentList: 'NOTIFICATIONS.POPUP.HEADER_CURRENT_LIST',
} as const;

const readFilters = [
  { id: 'allNotifications', title: 'CALENDAR_VIEW.ENTRIES_PANEL.MODI.ALL', isRead: undefined },
  { id: 'unreadNotifications', title: 'NOTIFICATIONS.POPUP.STATE_UNREAD', isRead: false },
] as const;

function ListTabs() {
  const { getFilter, getListId, setListFilter } = NotificationService();
  const listId = getListId();
  return (
    <VoxnikUiTabs<keyof typeof tabTitles>
      tabs={['all-lists', 'currentList']}
      label={t('NOTIFICATIONS.POPUP.HEADER')}
      getTitle={tab => t(tabTitles[tab])}
      isDisabled={tab => tab === 'currentList' && !listId}
      value={getFilter().listId ? 'currentList' : 'all-lists'}
      onChange={tab => setListFilter(tab === 'currentList' ? listId : null)}
    />
  );
}

function StatusRow({ containerKey }: { containerKey: string }) {
  const { getFilter, changeReadFilter } = NotificationService();
  const current = readFilters[getFilter().isRead === false ? 1 : 0];
  const SelectStatus = () =>
    VoxnikUiSelectDialog({
      titleTranslateId: 'NOTIFICATIONS.POPUP.HEADER_SELECT_STATUS',
      options: readFilters,
      key: 'id',
      getTitleForOption: ({ title }) => t(title),
      initialOption: current,
    });
  return (
    <DialogToggle
      mode="dropdown"
      containerKey={containerKey}
      open={SelectStatus}
      onResult={chosen => chosen && chosen !== current && changeReadFilter(chosen.isRead)}
    >
      {toggle => (
        <VoxnikUiListRow
          title={t('NOTIFICATIONS.POPUP.HEADER_SELECT_STATUS')}
          right={t(current.title)}
          aria-description={t(current.title)}
          disclosure
          {...toggle}
        />
      )}
    </DialogToggle>
  );
}

function Popup({ dialog }: { dialog: DialogHandle }) {
  const { markAsRead, markAllAsRead } = NotificationService();
  const { containerKey } = dialog;

  function open(notification: Notification) {
    if (!notification.isRead && VoxnikStore().isOnline())
      markAsRead({ notificationId: notification.id }).catch(reportDialogFailure);
    // Unless it is docked, it would cover what is being opened.
    const closed = dialog.docked$.getValue() ? undefined : dialog.submit();
    Promise.resolve(closed)
      .then(() => openNotification(notification))
      .catch(reportDialogFailure);
  }

  return (
    <>
      <ListTabs />
      <DialogContent keep-entry-details-open-on-click="">
        <VoxnikUiNotifications onOpen={open} />
      </DialogContent>
      <DialogFooter>
        <VoxnikUiList look="plain">
          <VoxnikUiListSection>
            <StatusRow containerKey={containerKey} />
            <VoxnikUiListRow
              kind="action"
              title={t('NOTIFICATIONS.POPUP.MARK_ALL_READ')}
              onClick={() => void markAllAsRead().catch(reportDialogFailure)}
            />
            <DialogToggle containerKey={containerKey} open={NotificationSettingsDialog}>
              {toggle => <VoxnikUiListRow kind="action" title={t('NOTIFICATIONS.POPUP.SETTINGS')} {...toggle} />}
            </DialogToggle>
          </VoxnikUiListSection>
        </VoxnikUiList>
      </DialogFooter>
    </>
  );
}

/** The dialog has no state of its own: notifications and filter belong to the service. */
export const NotificationDialog = () =>
  createDialog({
    title: () => t('NOTIFICATIONS.POPUP.HEADER'),
    isForm: false,
    maxHeightInDropdownMode: 640,
    dialogClassNames: ['voxnik-notifications-dialog'],
    body: Popup,
  });
