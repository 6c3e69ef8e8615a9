import { t } from '@/localization/t';
import type { WorkspaceWithLists } from '@/shared/records/list';
import { newUuid } from '@/shared/uuid';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { WorkspaceModelService } from '../data/WorkspaceModelService';
import { MAX_LENGTH_MEDIUM } from '../textLimits';

/** Has the server copy the workspace with all its lists. A failure is shown. No screen offers this. */
export const cloneWorkspace = ({ id, name, lists }: WorkspaceWithLists) =>
  WorkspaceModelService.cloneWorkspace(id, {
    name: t('WORKSPACES.WORKSPACE_CLONE_NAME', { workspace: name }).slice(0, MAX_LENGTH_MEDIUM),
    uuid: newUuid(),
    lists: lists.map(list => ({ name: list.name, uuid: newUuid(), isBuilding: true, oldListId: list.id })),
  }).catch(reportDialogFailure);
