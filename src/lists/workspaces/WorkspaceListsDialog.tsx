import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { getListHref } from '@/platform/url/routeTargets';
import { defaultListIconClassNames } from '@/shared/constants/resources';
import type { WorkspaceWithLists } from '@/shared/records/list';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { NavigationBarParameterService, WorkspacesAndListsLiveCache } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogFooter } from '@/ui/dialogs/DialogFooter';
import type { DialogProps } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { VoxnikUiSearch } from '@/ui/fields/VoxnikUiSearch';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikListIcon } from '@/ui/icons/VoxnikListIcon';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { MenuRow } from '@/ui/menus/MenuRow';
import { ChooseListToggle } from '../create/ChooseListToggle';
import { mayInWorkspace } from './mayInWorkspace';

const MOST_WITHOUT_SEARCH = 7;

interface Params {
  workspaceId: number;
}

interface Loaded {
  workspace: WorkspaceWithLists | undefined;
  /**
   * The folder belongs to somebody else's published list. It is never in the cache, so its absence does not mean that
   * it was deleted.
   */
  isForeign: boolean;
}

const ownFolder = (id: number) =>
  WorkspacesAndListsLiveCache()
    .workspaces$.getValue()
    .find(workspace => workspace.id === id);

function FolderActions({ workspace }: { workspace: WorkspaceWithLists }) {
  if (!mayInWorkspace(workspace, 'getWorkspace')) return null;
  return (
    <DialogFooter>
      <VoxnikUiList>
        <VoxnikUiListSection>
          {mayInWorkspace(workspace, 'createListsInWorkspace') && (
            <ChooseListToggle workspace={workspace}>
              {toggle => (
                <VoxnikUiListRow kind="action" icon="vx vx-add" title={t('WORKSPACES.NEW_LIST')} {...toggle} />
              )}
            </ChooseListToggle>
          )}
          <MenuRow
            name="workspaceSettings"
            context={{ workspace }}
            toggle={{ useAsMaster: true }}
            kind="action"
            icon="vx vx-settings"
            title={t('WORKSPACE_SETTINGS')}
          />
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogFooter>
  );
}

function Lists({ dialog, data, workspaceId }: DialogProps<void, Loaded> & Params) {
  const [typed, setTyped] = useState('');
  const workspace = data.isForeign ? data.workspace : ownFolder(workspaceId);
  const all = workspace?.lists ?? [];
  const hasSearch = all.length > MOST_WITHOUT_SEARCH;
  const lists = hasSearch ? all.filter(({ name }) => name.toLowerCase().includes(typed.toLowerCase())) : all;
  // Read as it is now: a docked dialog may outlast the list that opened it.
  const selectedListId = NavigationBarParameterService().getParams().selectedList?.id;
  const isDocked = dialog.docked$.getValue();

  return (
    <>
      <DialogHeader
        title={
          <h2 class="voxnik-one-line-ellipsis">{workspace && WorkspacesAndListsLiveCache().titleOf(workspace)}</h2>
        }
      />
      {hasSearch && (
        <VoxnikUiSearch
          placeholder={t('SEARCH_LISTS')}
          value={typed}
          onChange={setTyped}
          autofocus={!isDocked && !voxnikIsOnMobile}
        />
      )}
      <DialogContent>
        {lists.length === 0 && <ContentPlaceholder icon={defaultListIconClassNames} title={t('NO_LISTS_FOUND')} />}
        {/* Docked, it must leave the arrow keys to the list beside it. */}
        <VoxnikUiList look="plain" arrowNavigation={!isDocked}>
          <VoxnikUiListSection>
            {lists.map(list => (
              <VoxnikUiListRow
                key={list.uuid}
                left={list.isBuilding ? <Spinner /> : <VoxnikListIcon list={list} />}
                title={list.name}
                current={list.id === selectedListId}
                href={list.shortId ? getListHref({ listShortId: list.shortId, listName: list.name }) : undefined}
              />
            ))}
          </VoxnikUiListSection>
        </VoxnikUiList>
      </DialogContent>
      {workspace && <FolderActions workspace={workspace} />}
    </>
  );
}

/** The lists of one folder, to switch between them. */
export const WorkspaceListsDialog = (params: Params) =>
  createDialog<void, Loaded>({
    title: ownFolder(params.workspaceId)?.name ?? t('WORKSPACE'),
    async load() {
      const workspace = await WorkspacesAndListsLiveCache().getWorkspace({ id: params.workspaceId });
      return { workspace, isForeign: !ownFolder(params.workspaceId) };
    },
    body: props => <Lists {...params} {...props} />,
  });
