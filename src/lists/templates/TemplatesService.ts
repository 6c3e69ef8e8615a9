import { t } from '@/localization/t';
import type { List, Template, Workspace } from '@/shared/records/list';
import { newUuid } from '@/shared/uuid';
import { RouterService, ToastService, VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { DialogClosed } from '@/ui/dialogs/DialogClosed';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { CloneListDialog } from '../create/CloneListDialog';
import { copyTemplate } from '../create/copyTemplate';
import { createWorkspace } from '../create/CreateWorkspaceDialog';
import { openNewList } from '../create/openNewList';
import { tellOfFailedCopy } from '../create/tellOfFailedCopy';

export interface TemplateUse {
  template: Template;
  /** That of the copy. Another try after a failure is to have the same, so that it makes no second copy. */
  uuid?: string;
  /** The copy goes into this workspace, without asking the person. */
  currentWorkspace?: Pick<Workspace, 'id'> | null;
  userJustLoggedInOrRegistered?: boolean;
}

/** Where a single list goes without asking: somebody with one folder or none has nothing to choose from. */
async function obviousPlaceFor({ listToClone }: Template) {
  if (!listToClone) return undefined;
  const cache = WorkspacesAndListsLiveCache();
  const { length } = await cache.getWorkspacesWithLists();
  if (length === 0) return createWorkspace('My Workspace', newUuid());
  return length === 1 ? cache.getWorkspacesWithPermissions({ permissions: ['createListsInWorkspace'] })[0] : undefined;
}

/** Leads to the folder on the home screen, and from there into a single list. */
async function showCopy(workspaceId: number, list: List | undefined): Promise<void> {
  await RouterService()
    .go('index', { scrollDownToWorkspaceById: workspaceId })
    .catch(() => {});
  openNewList(list).catch(() => {});
}

export const TemplatesService = {
  /** Makes the copy and leads to it. A failure has been shown to the person. */
  async useTemplate({ template, uuid = newUuid(), currentWorkspace, userJustLoggedInOrRegistered }: TemplateUse) {
    try {
      requireConnection();
      const place = currentWorkspace ?? (await obviousPlaceFor(template));
      if (!place) {
        const dialog = CloneListDialog({ template, displayTemplateTitle: userJustLoggedInOrRegistered });
        const { workspaceId, list } = await dialog.open();
        await showCopy(workspaceId, list);
        return 'copied';
      }
      try {
        await showCopy(place.id, await copyTemplate(template, place.id, uuid));
        return 'copied';
      } catch (error) {
        const reason = template.listToClone ? 'LIST_CLONING_FAILED' : 'TEMPLATE_CREATION_FAILED';
        tellOfFailedCopy(error, `TEMPLATES.ERRORS.${reason}`);
        return 'failed';
      }
    } catch (error) {
      if (error instanceof DialogClosed) return 'cancelled';
      console.warn(error);
      const reason = VoxnikStore().isOnline() ? 'TEMPLATE_CREATION_FAILED' : 'NOT_SUPPORTED_OFFLINE';
      const message = t(`TEMPLATES.ERRORS.${reason}`);
      ToastService().create({ type: 'error', message, showOkayButton: true });
      return 'failed';
    }
  },
};
