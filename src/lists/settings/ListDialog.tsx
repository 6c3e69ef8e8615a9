import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { isInbox } from '@/shared/todoTags';
import { appConfig } from '@/shell/appConfig';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { ToastService, VoxnikAddonService, VoxnikStore } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import { useLiveList } from '../data/useLiveRecord';
import { VoxnikListIcon } from '@/ui/icons/VoxnikListIcon';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { MenuRow } from '@/ui/menus/MenuRow';
import type { MenuContext } from '@/ui/menus/menuRows';
import { mayInList } from '@/ui/permissions/mayInList';
import { ListAccessCount } from '../AccessCount';
import { ListAppsDialog } from '../connections/ListAppsDialog';
import { ListWebhooksDialog } from '../connections/ListWebhooksDialog';
import { DownloadSwitch } from '../offline/DownloadSwitch';
import { SavedInput } from '../SavedInput';
import { SubscribeSwitch } from '../SubscribeSwitch';
import { MAX_LENGTH_MEDIUM } from '../textLimits';
import { DeprecatedListsDialog } from '../workspaces/DeprecatedListsDialog';
import { ListSettingsDialog } from './ListSettingsDialog';
import '../masterPage.css';

function rename(list: List, name: string) {
  if (name.trim()) return dispatchAndExplain(VoxnikStore().list(list).update({ name }));
  ToastService().create({ type: 'warning', message: t('LISTS.ERRORS.NAME_IS_REQUIRED'), showOkayButton: true });
  return false;
}

function ListMenu({ dialog, list: initial, initialTab }: MenuContext<'listSettings'> & { dialog: DialogHandle }) {
  const list = useLiveList(dialog, initial);
  const beside = { containerKey: dialog.containerKey };
  const settings = useDialogToggle({
    ...beside,
    initialDetailsDialog: !initialTab,
    open: () => ListSettingsDialog({ list }),
  });
  const page = { context: { list }, toggle: beside, disclosure: true };
  const service = VoxnikAddonService();
  const addons = service.getListAddons(list);
  const canSubscribe = appConfig.get('supportsListSubscriptions') && mayInList(list, 'getList');
  const nameLabel = t('LIST_SETTINGS_DIALOG.SECTIONS.COLLECTION_NAME');

  return (
    <DialogContent>
      <DialogHeader cancelButton={null} title={<h2 class="voxnik-one-line-ellipsis">{list.name}</h2>} />
      <div class="voxnik-master-page-icon" onClick={() => settings.open()}>
        <VoxnikListIcon list={list} bigIcon />
      </div>
      <VoxnikUiList>
        {mayInList(list, 'updateList') && (
          <VoxnikUiListSection header={nameLabel}>
            <SavedInput
              icon="vx vx-edit"
              label={nameLabel}
              value={list.name}
              maxLength={MAX_LENGTH_MEDIUM}
              disabled={!appConfig.get('canListBeRenamed')({ list })}
              onSave={name => rename(list, name)}
            />
          </VoxnikUiListSection>
        )}
        <VoxnikUiListSection header={t('LIST_SETTINGS_DIALOG.SECTIONS.GENERAL')}>
          <VoxnikUiListRow {...settings.props} icon="vx vx-settings" title={t('BUTTONS.SETTINGS')} disclosure />
          <MenuRow
            name="listAccess"
            {...page}
            toggle={{ ...beside, isOpen: initialTab === 'accesses' }}
            subTitle={<ListAccessCount list={list} />}
          />
          {appConfig.get('supportsWebhooks') && mayInList(list, 'getWebhooksForList') && (
            <DialogToggle {...beside} open={() => ListWebhooksDialog({ list })}>
              {toggle => (
                <VoxnikUiListRow
                  {...toggle}
                  icon="vx vx-link"
                  title={t('LIST_SETTINGS_DIALOG.WEBHOOKS.TITLE')}
                  disclosure
                />
              )}
            </DialogToggle>
          )}
          <MenuRow name="listArchive" {...page} />
          {/* The navigation has no heading for the Inbox's folder, and so no other way to what was archived in it. */}
          {isInbox(list) && (
            <DialogToggle {...beside} open={() => DeprecatedListsDialog({ workspaceId: list.workspaceId })}>
              {toggle => (
                <VoxnikUiListRow
                  {...toggle}
                  icon="vx vx-folder-closed"
                  title={t('WORKSPACE_SETTINGS_DIALOG.TABS.DEPRECATED_LISTS')}
                  disclosure
                />
              )}
            </DialogToggle>
          )}
          {voxnikIsOnMobilePhone && <MenuRow name="listActivities" {...page} />}
          <MenuRow name="listElements" {...page} toggle={{ ...beside, isOpen: initialTab === 'listElements' }} />
          <DialogToggle {...beside} isOpen={initialTab === 'apps'} open={() => ListAppsDialog({ list })}>
            {toggle => <VoxnikUiListRow {...toggle} icon="vx vx-icon" title={t('UNIVERSE.TITLE')} disclosure />}
          </DialogToggle>
        </VoxnikUiListSection>
        {(canSubscribe || !appConfig.get('offlineFirst')) && (
          <VoxnikUiListSection>
            {canSubscribe && <SubscribeSwitch followed={{ listId: list.id }} />}
            {!appConfig.get('offlineFirst') && <DownloadSwitch listId={list.id} />}
          </VoxnikUiListSection>
        )}
        {addons.length > 0 && (
          <VoxnikUiListSection header={t('LIST_SETTINGS_DIALOG.TABS.ADDONS')}>
            <MenuRow name="listAddons" {...page} />
            {addons.map(addon => (
              <DialogToggle key={addon.id} {...beside} open={() => service.getSettingsDialogForListAddon(list, addon)}>
                {/* An add-on that is switched off on its own page keeps its row until that page is closed. */}
                {(toggle, { isOpen }) =>
                  (addon.enabled || isOpen) && (
                    <VoxnikUiListRow {...toggle} icon={addon.iconClassNames} title={t(addon.name)} disclosure />
                  )
                }
              </DialogToggle>
            ))}
          </VoxnikUiListSection>
        )}
      </VoxnikUiList>
    </DialogContent>
  );
}

/** The menu of all that can be set for one list. Its pages open beside it, where there is room. */
export const ListDialog = (params: MenuContext<'listSettings'>) =>
  createDialog({
    title: params.list.name,
    useAsMaster: true,
    body: ({ dialog }) => <ListMenu dialog={dialog} {...params} />,
  });
