import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { placeList } from '@/lists/actions/placeList';
import { ChooseListToggle } from '@/lists/create/ChooseListToggle';
import { areRecentListsVisibleInNavigationBarListsMenu } from '@/lists/data/recentListsSettings';
import { FolderSections } from '@/lists/navigation/FolderSections';
import { useListDragGroup } from '@/lists/navigation/ListRows';
import { NavigationPanel } from '@/lists/navigation/NavigationPanel';
import { t } from '@/localization/t';
import { filterWorkspacesWithLists } from '@/platform/filterWorkspacesWithLists';
import { goToListState } from '@/platform/url/routeTargets';
import type { List } from '@/shared/records/list';
import { PagePortal } from '@/shell/components/Portal';
import { voxnikIsOnMobile, voxnikIsOnMobilePhone } from '@/shell/device/device';
import { AuthenticationService, VoxnikRecentListsService, WorkspacesAndListsLiveCache } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { useDialog } from '@/ui/dialogs/useDialog';
import type { ToggleProps } from '@/ui/dialogs/useDialogToggle';
import { VoxnikUiSearch } from '@/ui/fields/VoxnikUiSearch';
import { Spinner } from '@/ui/icons/Spinner';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { MenuRow } from '@/ui/menus/MenuRow';
import { VoxnikUiActionSheet } from '@/ui/menus/VoxnikUiActionSheet';
import { GeneralListRow, Query } from './GeneralListRow';
import { PersonalViewRows } from './PersonalViewRows';
import { RecentListsSection } from './RecentListsSection';
import { VoxnikGenericAddActions } from './VoxnikGenericAddActions';
import './VoxnikNavigation.css';

const MOST_WITHOUT_SEARCH = 7;

const listsOf = (folders: readonly { lists: readonly List[] }[]) => folders.flatMap(({ lists }) => lists);

const orderFolders = (folders: readonly { id: number }[]) =>
  AuthenticationService().updateUserSettings({ sortedWorkspaceIds: folders.map(({ id }) => id) });

const AddSheet = ({ children }: { children(toggle: ToggleProps): ComponentChildren }) => (
  <VoxnikUiActionSheet title={t('BUTTONS.ADD')} rows={() => <VoxnikGenericAddActions />}>
    {children}
  </VoxnikUiActionSheet>
);

const FooterAddButton = () => (
  <PagePortal name="voxnik-mobile-footer:right">
    <AddSheet>{toggle => <Button kind="link" icon="vx vx-add" label={t('BUTTONS.ADD')} {...toggle} />}</AddSheet>
  </PagePortal>
);

/** The personal views, the recent lists and all folders, with a search where there are many lists. */
export function VoxnikNavigation({ containerKey }: { containerKey?: string }) {
  const cache = WorkspacesAndListsLiveCache();
  const listGroup = useListDragGroup(placeList);
  const isDocked = useDialog()?.docked$.getValue();
  const [typed, setTyped] = useState('');

  const listCount = listsOf(cache.workspaces$.getValue()).length;
  const hasSearch = !voxnikIsOnMobilePhone && listCount > MOST_WITHOUT_SEARCH;
  const hasRecentLists =
    areRecentListsVisibleInNavigationBarListsMenu() && listCount >= VoxnikRecentListsService().getMinNumberOfLists();
  // A query must not outlive the field that could clear it.
  const query = hasSearch ? typed : '';
  const folders = filterWorkspacesWithLists(cache.workspacesWithSharedLists$.getValue(), query);

  function openFirstListThatMatchesQuery() {
    const list = query && listsOf(folders).find(({ shortId }) => shortId);
    if (list) void goToListState({ listShortId: list.shortId, listName: list.name });
  }

  return (
    <NavigationPanel
      containerKey={containerKey}
      listGroup={listGroup}
      whileLoading={!voxnikIsOnMobile && <Spinner block />}
      floating={voxnikIsOnMobile && <FooterAddButton />}
    >
      {hasSearch && (
        <VoxnikUiSearch
          placeholder={t('SEARCH_LISTS')}
          value={typed}
          onChange={setTyped}
          onEnter={openFirstListThatMatchesQuery}
          // Docked, the panel comes with every start, and would take the keys from the list beside it.
          autofocus={!isDocked && !voxnikIsOnMobile}
        />
      )}
      {!query && <PersonalViewRows />}
      {!query && hasRecentLists && <RecentListsSection />}
      {folders.length === 0 && (
        <ContentPlaceholder icon="vx vx-folder-open" title={t(query ? 'NO_LISTS_FOUND' : 'USER_HAS_NO_WORKSPACES')} />
      )}
      <Query.Provider value={query}>
        <FolderSections
          folders={folders}
          listGroup={listGroup}
          Row={GeneralListRow}
          CreateToggle={ChooseListToggle}
          query={query}
          onOrder={orderFolders}
        />
      </Query.Provider>
      {!query && !voxnikIsOnMobilePhone && (
        <div class="voxnik-navigation__bottom">
          <AddSheet>
            {toggle => (
              <VoxnikUiListRow icon="vx vx-add" iconColor="var(--accent)" title={t('BUTTONS.ADD')} {...toggle} />
            )}
          </AddSheet>
          <MenuRow name="userAddons" context={{}} />
        </div>
      )}
    </NavigationPanel>
  );
}
