import { t } from '@/localization/t';
import type { List, Template, Workspace } from '@/shared/records/list';
import type { TextKey } from '@/shared/texts/TextKey';
import { newUuid } from '@/shared/uuid';
import { RouterService, ToastService, VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { DialogClosed } from '@/ui/dialogs/DialogClosed';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { CloneListDialog } from '../create/CloneListDialog';
import { copyTemplate } from '../create/copyTemplate';
import { createWorkspace } from '../create/CreateWorkspaceDialog';
import { openNewList } from '../create/openNewList';

export interface TemplateUse {
  template: Template;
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
  async useTemplate({ template, currentWorkspace, userJustLoggedInOrRegistered }: TemplateUse) {
    let failure: TextKey = 'TEMPLATES.ERRORS.TEMPLATE_CREATION_FAILED';
    try {
      requireConnection();
      const place = currentWorkspace ?? (await obviousPlaceFor(template));
      if (!place) {
        const dialog = CloneListDialog({ template, displayTemplateTitle: userJustLoggedInOrRegistered });
        const { workspaceId, list } = await dialog.open();
        await showCopy(workspaceId, list);
        return 'copied';
      }
      if (template.listToClone) failure = 'TEMPLATES.ERRORS.LIST_CLONING_FAILED';
      await showCopy(place.id, await copyTemplate(template, place.id, newUuid()));
      return 'copied';
    } catch (error) {
      if (error instanceof DialogClosed) return 'cancelled';
      console.warn(error);
      const message = t(VoxnikStore().isOnline() ? failure : 'TEMPLATES.ERRORS.NOT_SUPPORTED_OFFLINE');
      ToastService().create({ type: 'error', message, showOkayButton: true });
      return 'failed';
    }
  },
};
