import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { List, Workspace } from '@/shared/records/list';
import { newUuid } from '@/shared/uuid';
import { ToastService } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { stayOpen, type DialogHandle } from '@/ui/dialogs/DialogHandle';
import { ListModelService } from '../data/ListModelService';
import { MAX_LENGTH_MEDIUM } from '../textLimits';
import { NameForm } from './NameForm';
import { useWorkspaceChoice, WorkspaceChoice } from './WorkspaceChoice';

async function clone(list: List, workspace: Workspace, name: string, uuid: string) {
  try {
    return await ListModelService.cloneList(list.id, workspace.id, { name, uuid });
  } catch (error) {
    console.warn(error);
    const message = t('CLONE_LIST_DIALOG.ERROR_MESSAGES.CLONE_LIST_FAILED');
    ToastService().create({ type: 'error', message, showOkayButton: true });
    return stayOpen;
  }
}

function ListCopy({ dialog, list }: { dialog: DialogHandle<List>; list: List }) {
  const place = useWorkspaceChoice(list.workspaceId);
  const { workspace } = place;
  const [uuid] = useState(newUuid);
  return (
    <NameForm
      dialog={dialog}
      label={t('CLONE_LIST_DIALOG.INPUT_LABEL')}
      placeholder={t('CLONE_LIST_DIALOG.INPUT_PLACEHOLDER')}
      submitText="BUTTONS.CLONE"
      initialName={`${list.name} (copy)`.slice(0, MAX_LENGTH_MEDIUM)}
      create={workspace && (name => clone(list, workspace, name, uuid))}
    >
      <WorkspaceChoice {...place} header={t('CLONE_LIST_DIALOG.TARGET_WORKSPACE_CLONE')} />
    </NameForm>
  );
}

/** Stays open until the server has made the copy, and resolves with that. */
export const CloneListDialog = ({ list }: { list: List }) =>
  createDialog<List>({
    title: t('CLONE_LIST_DIALOG.HEADING_CLONE'),
    body: ({ dialog }) => <ListCopy dialog={dialog} list={list} />,
  });
