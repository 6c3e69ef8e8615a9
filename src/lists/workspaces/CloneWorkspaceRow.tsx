import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { WorkspaceWithLists } from '@/shared/records/list';
import { newUuid } from '@/shared/uuid';
import { RouterService } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { WorkspaceModelService } from '../data/WorkspaceModelService';
import { MAX_LENGTH_MEDIUM } from '../textLimits';

async function cloneWorkspace({ id, name, lists }: WorkspaceWithLists) {
  requireConnection();
  const copy = await WorkspaceModelService.cloneWorkspace(id, {
    name: t('WORKSPACES.WORKSPACE_CLONE_NAME', { workspace: name }).slice(0, MAX_LENGTH_MEDIUM),
    uuid: newUuid(),
    lists: lists.map(list => ({ name: list.name, uuid: newUuid(), isBuilding: true, oldListId: list.id })),
  });
  void RouterService().go('index', { scrollDownToWorkspaceById: copy.id });
}

/** Copies the workspace with all its lists, and shows the copy on the home screen. */
export function CloneWorkspaceRow({ workspace }: { workspace: WorkspaceWithLists }) {
  const [isCopying, setIsCopying] = useState(false);
  async function clone() {
    setIsCopying(true);
    await cloneWorkspace(workspace).catch(reportDialogFailure);
    setIsCopying(false);
  }
  return (
    <VoxnikUiListSection>
      <VoxnikUiListRow
        icon={isCopying ? 'vx vx-spinner fa-spin' : 'vx vx-copy'}
        title={t('BUTTONS.CLONE')}
        disabled={isCopying}
        onClick={() => void (isCopying || clone())}
      />
    </VoxnikUiListSection>
  );
}
