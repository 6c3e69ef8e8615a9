import { t } from '@/localization/t';
import type { Workspace } from '@/shared/records/list';
import { track } from '@/shell/track';
import { createDialog } from '@/ui/dialogs/createDialog';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { NameForm } from './NameForm';

function createWorkspace(name: string) {
  track('createTeam');
  return dispatchAndExplain({ action: 'CREATE_WORKSPACE', identifiers: {}, payload: { name } });
}

export const CreateWorkspaceDialog = () =>
  createDialog<Workspace>({
    title: t('CREATE_WORKSPACE_DIALOG.HEADING'),
    body: ({ dialog }) => (
      <NameForm
        dialog={dialog}
        label={t('CREATE_WORKSPACE_DIALOG.INPUT_LABEL')}
        placeholder={t('CREATE_WORKSPACE_DIALOG.INPUT_PLACEHOLDER')}
        explanation={`${t('WORKSPACE_EXPLANATION')} ${t('WORKSPACE_ACCESS_EXPLANATION')}`}
        create={createWorkspace}
      />
    ),
  });
