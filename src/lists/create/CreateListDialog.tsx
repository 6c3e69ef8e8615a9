import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { List, Workspace } from '@/shared/records/list';
import { appConfig } from '@/shell/appConfig';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { createDialog } from '@/ui/dialogs/createDialog';
import { stayOpen, type DialogHandle } from '@/ui/dialogs/DialogHandle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { createListDraft } from './createListDraft';
import { MemberDrafts } from './MemberDrafts';
import { NameForm } from './NameForm';
import { useWorkspaceChoice, WorkspaceChoice } from './WorkspaceChoice';

export interface CreateListParams {
  /** Without it, or where the user may not make lists in it, the first workspace in which they may. */
  workspace?: Pick<Workspace, 'id'> | null;
  initialListName?: string;
  showWorkspaces?: boolean;
}

function NewList({ dialog, ...params }: CreateListParams & { dialog: DialogHandle<List> }) {
  const [draft] = useState(createListDraft);
  const place = useWorkspaceChoice(params.workspace?.id);
  const { workspace } = place;
  const isCreated = !!draft.created$.getValue();

  return (
    <NameForm
      dialog={dialog}
      label={t('NAME')}
      placeholder={t('CREATE_LIST_DIALOG.LIST_NAME_EXPLANATION')}
      offlineText="LISTS.ERRORS.CREATION_FAILED_OFFLINE"
      initialName={params.initialListName}
      isNameFixed={isCreated}
      create={workspace && (async name => (await draft.create(workspace, name)) ?? stayOpen)}
    >
      {(params.showWorkspaces || place.offered.length === 0) && (
        <WorkspaceChoice {...place} header={t('WORKSPACE')} disabled={isCreated} />
      )}
      <MemberDrafts draft={draft} containerKey={dialog.containerKey} />
      {appConfig.get('supportsListSubscriptions') && (
        <VoxnikUiListSection>
          <VoxnikUiListRow
            tag="label"
            multiline
            title={t('BUTTONS.SUBSCRIBE')}
            subTitle={t('CREATE_LIST_DIALOG.SUBSCRIBE_EXPLANATION')}
            disabled={isCreated}
            right={<VoxnikUiSwitch model={draft.subscribes$} disabled={isCreated} />}
          />
        </VoxnikUiListSection>
      )}
    </NameForm>
  );
}

export const CreateListDialog = (params: CreateListParams = {}) =>
  createDialog<List>({
    title: t('CREATE_LIST_DIALOG.HEADING'),
    body: ({ dialog }) => <NewList dialog={dialog} {...params} />,
  });
