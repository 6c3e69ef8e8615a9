import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { Workspace } from '@/shared/records/list';
import { newUuid } from '@/shared/uuid';
import { track } from '@/shell/track';
import { createDialog } from '@/ui/dialogs/createDialog';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { NameForm } from './NameForm';

export function createWorkspace(name: string, uuid: string): Promise<Workspace> {
  track('createTeam');
  return dispatchAndExplain({ action: 'CREATE_WORKSPACE', identifiers: {}, payload: { name, uuid } });
}

export const CreateWorkspaceDialog = () =>
  createDialog<Workspace>({
    title: t('CREATE_WORKSPACE_DIALOG.HEADING'),
    body: function NewWorkspace({ dialog }) {
      const [uuid] = useState(newUuid);
      return (
        <NameForm
          dialog={dialog}
          label={t('CREATE_WORKSPACE_DIALOG.INPUT_LABEL')}
          placeholder={t('CREATE_WORKSPACE_DIALOG.INPUT_PLACEHOLDER')}
          explanation={`${t('WORKSPACE_EXPLANATION')} ${t('WORKSPACE_ACCESS_EXPLANATION')}`}
          create={name => createWorkspace(name, uuid)}
        />
      );
    },
  });
