import { SubscriptionBadge } from '@/activity/subscriptions/SubscriptionBadge';
import { ListFilterButton } from '@/collection/filter/ListFilterButton';
import type { ListHeaderProps } from '@/collection/page/ListPage';
import { SwitchViewButton } from '@/collection/viewSettings/viewButtons';
import { VoxnikListOfflineBadge } from '@/lists/offline/VoxnikListOfflineBadge';
import { t } from '@/localization/t';
import { listAddons } from '@/shared/constants/addons';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import { appConfig } from '@/shell/appConfig';
import { Portal } from '@/shell/components/Portal';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { AuthenticationService, UiVisibilityService, WorkspacesAndListsLiveCache } from '@/shell/services';
import { MenuButton } from '@/ui/menus/MenuButton';
import { ListNotificationsButton } from './ListNotificationsButton';

function CalendarSyncMark({ list }: { list: List }) {
  const connection = list.settings[listAddons.CALENDAR_SYNC.key] as { isInterrupted?: boolean } | null | undefined;
  if (!connection) return null;
  const warning = { icon: 'vx vx-warning', label: t('LIST_ADD_ONS.CALENDAR_SYNC.INTERRUPTED') };
  return <MenuButton name="listCalendarSync" context={{ list }} {...(connection.isInterrupted && warning)} />;
}

/** Beside the list's name, for somebody who is signed in. A phone has the badges in its footer. */
export function ListMarks({ list }: { list: List }) {
  if (AuthenticationService().isGuest()) return null;
  return (
    <>
      {list.isPublic && (
        <MenuButton name="publishList" context={{ list }} title={t('PUBLISHED')}>
          <span class="voxnik-button__label">{t('PUBLISHED')}</span>
        </MenuButton>
      )}
      {!voxnikIsOnMobilePhone && (
        <>
          <CalendarSyncMark list={list} />
          {appConfig.get('supportsListSubscriptions') && <SubscriptionBadge listId={list.id} />}
          {appConfig.get('supportsListNotificationsDialog') && <ListNotificationsButton list={list} />}
          <VoxnikListOfflineBadge listId={list.id} />
        </>
      )}
    </>
  );
}

function FolderButton({ list, workspace }: { list: List; workspace: WorkspaceWithLists }) {
  const title = WorkspacesAndListsLiveCache().titleOf(workspace);
  return (
    <MenuButton
      name="workspaceLists"
      context={{ list, workspace }}
      class="voxnik-navigation-bar__folder"
      title={title}
      toggle={{
        mode: 'dropdown',
        dockableAs: 'workspaceLists',
        preferredDockMode: 'innerLeft',
        preferredDropdownPositionX: 'right',
      }}
    >
      <span class="voxnik-button__label voxnik-one-line-ellipsis">{title}</span>
    </MenuButton>
  );
}

/** What an open list puts into the slots that only this app's bar has. */
export function GeneralListHeader({ list, workspace, view }: ListHeaderProps) {
  const visible = UiVisibilityService().getUiVisibilityMap();
  return (
    <>
      <Portal name="voxnik-navigation-bar:workspace-lists">
        {visible.workspaceLists && workspace && <FolderButton key={workspace.id} list={list} workspace={workspace} />}
      </Portal>
      <Portal name="voxnik-navigation-bar:list-views">
        {visible.views && view && <SwitchViewButton view={view} />}
      </Portal>
      <Portal name="voxnik-navigation-bar:list-filters">
        {visible.filters && appConfig.get('supportsListFilters') && <ListFilterButton list={list} />}
      </Portal>
      <Portal name="voxnik-navigation-bar:list-activities">
        {!voxnikIsOnMobilePhone && (
          <MenuButton
            name="listActivities"
            context={{ list }}
            toggle={{
              mode: 'dropdown',
              dockableAs: 'listActivities',
              preferredDockMode: 'innerRight',
              preferredDropdownPositionX: 'left',
            }}
          />
        )}
      </Portal>
    </>
  );
}
