import { useState } from 'preact/hooks';
import { VoxnikSelectListDialog } from '@/lists/listDialogs';
import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { belongsToTodos } from '@/shared/todoTags';
import { WorkspacesAndListsLiveCache } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { stayOpen, type DialogProps } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikListIcon } from '@/ui/icons/VoxnikListIcon';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { TodosMatchListDialog } from './TodosMatchListDialog';

const listsOfOtherApps = () =>
  WorkspacesAndListsLiveCache()
    .allWorkspaces$.getValue()
    .map(workspace => ({ ...workspace, lists: workspace.lists.filter(list => !belongsToTodos(list)) }))
    .filter(({ lists }) => lists.length > 0);

function ChooseList({ dialog }: DialogProps) {
  const [list, setList] = useState<List | null>(null);
  const chooser = useDialogToggle({
    open: () => VoxnikSelectListDialog({ selectedList: list, getWorkspacesWithLists: listsOfOtherApps }),
    onResult: setList,
  });
  const nextPage = useDialogToggle({
    containerKey: dialog.containerKey,
    open: () => list && TodosMatchListDialog({ list }),
  });
  dialog.onSubmit(() => {
    nextPage.open();
    return stayOpen;
  });

  return (
    <DialogContent>
      <DialogHeader
        submitButton={
          <Button kind="primary" disabled={!list} onClick={() => nextPage.open()}>
            {t('BUTTONS.CONTINUE')}
          </Button>
        }
      />
      <VoxnikUiList>
        <VoxnikUiListSection>
          <VoxnikUiListRow kind="information" multiline title={t('MATCH_RESOURCES.EXPLANATION')} />
        </VoxnikUiListSection>
        <VoxnikUiListSection header={t('MATCH_RESOURCES.SELECT_LIST')}>
          <VoxnikUiListRow
            {...chooser.props}
            left={list ? <VoxnikListIcon list={list} /> : <Icon name="vx vx-collection" />}
            title={list?.name ?? t('MATCH_RESOURCES.NO_SELECTION')}
            disclosure
          />
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/** Picks a list of another app and goes on to its matching. Only the gallery opens it. */
export const TodosMatchResourcesDialog = () =>
  createDialog({ title: t('MATCH_RESOURCES.TITLE'), isWizard: true, body: ChooseList });
