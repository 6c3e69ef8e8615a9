import { NotificationSettingsDialog } from '@/activity/notifications/notificationDialogs';
import { t } from '@/localization/t';
import { getSupportUrl } from '@/platform/url/getSupportUrl';
import { getStaticPath } from '@/shell/dom/getStaticPath';
import { VoxnikMobileRatingService } from '@/shell/services';
import type { AppSettings } from '@/start/createAppSettingsDialogs';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { MenuRow } from '@/ui/menus/MenuRow';
import { TodosGeneralAppSettingsDialog } from './TodosGeneralAppSettingsDialog';
import '@/lists/masterPage.css';

function FeedbackSection() {
  if (!VoxnikMobileRatingService.isProvided() || !VoxnikMobileRatingService().isSupported()) return null;
  const supportUrl = getSupportUrl();
  return (
    <VoxnikUiListSection>
      <VoxnikUiListRow
        kind="action"
        icon="vx vx-favorites-o"
        title={t('USER_FEEDBACK.ENJOYING_OUR_APP')}
        subTitle={t('USER_FEEDBACK.SHARE_RATING')}
        onClick={() => VoxnikMobileRatingService().openRatings()}
      />
      {supportUrl && (
        <VoxnikUiListRow
          kind="action"
          icon="vx vx-comments"
          title={t('USER_FEEDBACK.GOT_FEEDBACK')}
          subTitle={t('USER_FEEDBACK.CONTACT_SUPPORT')}
          href={supportUrl}
          target="_blank"
        />
      )}
    </VoxnikUiListSection>
  );
}

function SettingsMenu({ dialog, initialTab }: AppSettings & { dialog: DialogHandle }) {
  const beside = { containerKey: dialog.containerKey };
  const general = useDialogToggle({
    ...beside,
    isOpen: initialTab === 'general',
    initialDetailsDialog: true,
    open: TodosGeneralAppSettingsDialog,
  });
  const notifications = useDialogToggle({ ...beside, open: () => NotificationSettingsDialog() });

  return (
    <DialogContent>
      <DialogHeader cancelButton={null} />
      <div class="voxnik-master-page-icon">
        <img src={getStaticPath('icon.svg')} alt="" width={100} height={100} />
      </div>
      <VoxnikUiList>
        <VoxnikUiListSection>
          <VoxnikUiListRow
            {...general.props}
            icon="vx vx-settings"
            title={t('WORKSPACE_SETTINGS_DIALOG.SECTIONS.GENERAL')}
            disclosure
          />
          <MenuRow name="theme" context={{}} toggle={beside} disclosure />
          <VoxnikUiListRow
            {...notifications.props}
            icon="vx vx-notifications-o"
            title={t('PROFILE.TABS.NOTIFICATIONS')}
            disclosure
          />
          <MenuRow name="smartListSettings" context={{}} toggle={beside} disclosure />
        </VoxnikUiListSection>
        <FeedbackSection />
      </VoxnikUiList>
    </DialogContent>
  );
}

/** A menu whose pages open beside it, where there is room. Every page saves at once. */
export const TodosAppSettingsDialog = (settings: AppSettings) =>
  createDialog({
    title: t('APPS.TODOS.NAME'),
    useAsMaster: true,
    body: ({ dialog }) => <SettingsMenu dialog={dialog} {...settings} />,
  });
