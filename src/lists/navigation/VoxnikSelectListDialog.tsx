import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import { voxnikIsOnMobile, voxnikIsOnMobilePhone } from '@/shell/device/device';
import { WorkspacesAndListsLiveCache } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogProps } from '@/ui/dialogs/DialogHandle';
import { VoxnikUiSearch } from '@/ui/fields/VoxnikUiSearch';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikListIcon } from '@/ui/icons/VoxnikListIcon';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { mayInList } from '@/ui/permissions/mayInList';
import '@/ui/menus/VoxnikUiSelectDialog.css';
import './VoxnikSelectListDialog.css';

export interface SelectListParams {
  selectedList?: List | null;
  recentLists?: readonly List[];
  /** In place of all the user's workspaces. */
  getWorkspacesWithLists?(): WorkspaceWithLists[] | Promise<WorkspaceWithLists[]>;
}

type Props = DialogProps<List | null, WorkspaceWithLists[]> & SelectListParams;

function Choices({ dialog, data: workspaces, selectedList = null, recentLists = [] }: Props) {
  const [query, setQuery] = useState('');
  const { titleOf } = WorkspacesAndListsLiveCache();
  dialog.onSubmit(() => selectedList);

  const isOffered = (list: List) =>
    list.name.toLowerCase().includes(query.toLowerCase()) && mayInList(list, 'createListEntries');
  const containers = [
    { id: 'recent-lists', icon: 'vx vx-time', name: t('ADD_ENTRY_CONTROL.RECENTLY_SELECTED'), lists: recentLists },
    ...workspaces.map(workspace => ({ ...workspace, icon: 'vx vx-folder-open', name: titleOf(workspace) })),
  ]
    .map(container => ({ ...container, lists: container.lists.filter(isOffered) }))
    .filter(({ lists }) => lists.length > 0);

  return (
    <div class="voxnik-ui-select-dialog voxnik-select-list-dialog">
      <VoxnikUiSearch value={query} onChange={setQuery} autofocus={!voxnikIsOnMobile} />
      <DialogContent>
        {containers.length === 0 && (
          <ContentPlaceholder icon="vx vx-collection" title={t('GLOBAL_SEARCH.NO_RESULTS')} />
        )}
        <VoxnikUiList role="listbox" aria-label={t('ADD_ENTRY_CONTROL.CHOOSE_LIST')} arrowNavigation>
          {containers.map(({ id, icon, name, lists }) => (
            <VoxnikUiListSection
              key={id}
              role="group"
              aria-label={name}
              sticky
              header={
                <span class="voxnik-select-list-dialog__heading">
                  <Icon name={icon} />
                  <span class="voxnik-one-line-ellipsis">{name}</span>
                </span>
              }
            >
              {lists.map(list => (
                <VoxnikUiListRow
                  key={list.uuid}
                  role="option"
                  left={<VoxnikListIcon list={list} />}
                  title={list.name}
                  checked={list.uuid === selectedList?.uuid}
                  aria-selected={list.uuid === selectedList?.uuid}
                  onClick={() => void dialog.submitWith(list)}
                />
              ))}
            </VoxnikUiListSection>
          ))}
        </VoxnikUiList>
      </DialogContent>
    </div>
  );
}

/** Picks one of the lists to which the user may add entries. A submit without a choice gives `selectedList`. */
export function VoxnikSelectListDialog(params: SelectListParams = {}) {
  const { getWorkspacesWithLists = WorkspacesAndListsLiveCache().getWorkspacesWithLists } = params;
  return createDialog<List | null, WorkspaceWithLists[]>({
    title: t('ADD_ENTRY_CONTROL.CHOOSE_LIST'),
    mode: voxnikIsOnMobilePhone ? 'modal' : 'dropdown',
    onlyAcceptSubmitMultilineShortcut: true,
    async load() {
      try {
        return await getWorkspacesWithLists();
      } catch (error) {
        console.warn(error);
        return [];
      }
    },
    body: props => <Choices {...params} {...props} />,
  });
}
