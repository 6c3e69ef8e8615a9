import { VoxnikSelectListDialog } from '@/lists/listDialogs';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import { keepCurrentFocus } from '@/shell/input/pointerEvents';
import type { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { useController } from '@/shell/useController';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikListIcon } from '@/ui/icons/VoxnikListIcon';

export interface ListChoiceOptions {
  /** The id of a person. Only lists to which that person has access too are offered. */
  matchAccess?: number;
  isListSelectable?(list: List): boolean;
  getRecentLists?(): List[];
  onListSelected?(list: List): void;
}

interface ListChooserProps extends ListChoiceOptions {
  selectedList$: ObservableValue<List>;
  onClosedWithChoice(): void;
}

async function reachableBy(userId: number | undefined, workspaces: WorkspaceWithLists[]) {
  const currentUser = VoxnikStore().currentUser();
  if (userId === undefined || userId === (await currentUser.load())?.id) return workspaces;
  const { workspaceIds, listIds } = await currentUser.loadMatchingAccesses({ userId });
  return workspaces.map(workspace =>
    workspaceIds.includes(workspace.id)
      ? workspace
      : { ...workspace, lists: workspace.lists.filter(({ id }) => listIds.includes(id)) },
  );
}

/** When the chosen list can no longer be reached, the first reachable one is chosen instead. */
function createListChoice(
  scope: Scope,
  { selectedList$, matchAccess, isListSelectable = () => true, getRecentLists, onListSelected }: ListChooserProps,
) {
  const workspaces$ = scope.AsyncComputedObservableValue(
    [WorkspacesAndListsLiveCache().workspaces$],
    async all =>
      (await reachableBy(matchAccess, all))
        .map(workspace => ({ ...workspace, lists: workspace.lists.filter(list => isListSelectable(list)) }))
        .filter(({ lists }) => lists.length > 0),
    [] as WorkspaceWithLists[],
  );
  const lists = () => workspaces$.getValue().flatMap(workspace => workspace.lists);
  const findReachable = ({ id }: List) => lists().find(list => list.id === id);

  function select(list: List | null | undefined) {
    if (!list) return;
    const isOther = list.id !== selectedList$.getValue().id;
    selectedList$.setValue(list);
    if (isOther) onListSelected?.(list);
  }
  scope.add(workspaces$.onChange(() => select(findReachable(selectedList$.getValue()) ?? lists()[0])));

  return {
    select,
    open: () =>
      VoxnikSelectListDialog({
        selectedList: selectedList$.getValue(),
        recentLists: getRecentLists?.().filter(findReachable),
        getWorkspacesWithLists: () => workspaces$.getValue(),
      }),
  };
}

/** Shows the list to which new entries go, and lets the person choose another. */
export function ListChooser(props: ListChooserProps) {
  const { open, select } = useController(createListChoice, props);
  const list = props.selectedList$.getValue();

  function onResult(chosen: List | null) {
    select(chosen);
    props.onClosedWithChoice();
  }

  return (
    <DialogToggle mode="dropdown" modeOnMobilePhone="modal" open={open} onResult={onResult}>
      {toggle => (
        <button type="button" {...toggle} onMouseDown={keepCurrentFocus} class="voxnik-add-item-control__list">
          <VoxnikListIcon list={list} />
          <span class="voxnik-one-line-ellipsis" voxnik-ui-dialog-toggle-anchor>
            {list.name}
          </span>
        </button>
      )}
    </DialogToggle>
  );
}
