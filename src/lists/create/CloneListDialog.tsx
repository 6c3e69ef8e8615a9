import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { List, Template } from '@/shared/records/list';
import type { TextKey } from '@/shared/texts/TextKey';
import { newUuid } from '@/shared/uuid';
import { useIsOnline } from '@/shell/device/useIsOnline';
import { Button } from '@/ui/buttons/Button';
import { createDialog, type DialogOpener } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { stayOpen, type DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { ListModelService } from '../data/ListModelService';
import { MAX_LENGTH_MEDIUM } from '../textLimits';
import { copyTemplate } from './copyTemplate';
import { createWorkspace } from './CreateWorkspaceDialog';
import { NameForm } from './NameForm';
import { tellOfFailedCopy } from './tellOfFailedCopy';
import { useWorkspaceChoice, WorkspaceChoice } from './WorkspaceChoice';

type OfList = { list: List };
type OfTemplate = { template: Template; displayTemplateTitle?: boolean };
/** Where a template's copy lies, and the list if it is a single one. */
type TemplateCopied = { workspaceId: number; list?: List };

/**
 * When no folder is chosen, a new one is made first. It then counts as the chosen one, so that another try after a
 * failure does not make a second folder. The copy too has the same uuid in all tries.
 */
function useCopying(place: ReturnType<typeof useWorkspaceChoice>, failure: TextKey) {
  const [uuids] = useState(() => ({ folder: newUuid(), list: newUuid() }));
  return async <Result,>(copy: (workspaceId: number, uuid: string) => Promise<Result>) => {
    const workspace =
      place.workspace ?? (await createWorkspace(t('CLONE_LIST_DIALOG.NEW_WORKSPACE_DEFAULT_NAME'), uuids.folder));
    place.choose(workspace);
    try {
      return await copy(workspace.id, uuids.list);
    } catch (error) {
      tellOfFailedCopy(error, failure);
      return stayOpen;
    }
  };
}

function ListCopy({ dialog, list }: OfList & { dialog: DialogHandle<List> }) {
  const place = useWorkspaceChoice(list.workspaceId);
  const copy = useCopying(place, 'CLONE_LIST_DIALOG.ERROR_MESSAGES.CLONE_LIST_FAILED');
  return (
    <NameForm
      dialog={dialog}
      label={t('CLONE_LIST_DIALOG.INPUT_LABEL')}
      placeholder={t('CLONE_LIST_DIALOG.INPUT_PLACEHOLDER')}
      submitText="BUTTONS.CLONE"
      initialName={`${list.name} (${t('FILTERS.FILTERS_POPUP.DUPLICATED_FILTER_NAME_EXTENSION')})`.slice(
        0,
        MAX_LENGTH_MEDIUM,
      )}
      create={name => copy((workspaceId, uuid) => ListModelService.cloneList(list.id, workspaceId, { name, uuid }))}
    >
      <WorkspaceChoice {...place} header={t('CLONE_LIST_DIALOG.TARGET_WORKSPACE_CLONE')} makesFolder />
    </NameForm>
  );
}

function TemplateCopy({
  dialog,
  template,
  displayTemplateTitle,
}: OfTemplate & { dialog: DialogHandle<TemplateCopied> }) {
  const place = useWorkspaceChoice(null);
  const copy = useCopying(place, 'CLONE_LIST_DIALOG.ERROR_MESSAGES.CLONE_TEMPLATE_FAILED');
  const isOnline = useIsOnline();
  dialog.onSubmit(() =>
    isOnline
      ? copy((workspaceId, uuid) => copyTemplate(template, workspaceId, uuid).then(list => ({ workspaceId, list })))
      : stayOpen,
  );
  const header = displayTemplateTitle
    ? t('CLONE_LIST_DIALOG.TARGET_WORKSPACE_TEMPLATE_NAME', { name: template.name })
    : t('CLONE_LIST_DIALOG.TARGET_WORKSPACE_TEMPLATE');
  return (
    <DialogContent>
      <DialogHeader
        submitButton={
          <Button kind="primary" disabled={!isOnline} onClick={() => void dialog.submit()}>
            {t('CLONE_LIST_DIALOG.USE_TEMPLATE')}
          </Button>
        }
      />
      <VoxnikUiList>
        <OfflineNotice text="TEMPLATES.ERRORS.NOT_SUPPORTED_OFFLINE" />
        <WorkspaceChoice {...place} header={header} makesFolder />
      </VoxnikUiList>
    </DialogContent>
  );
}

/** Stays open until the server has made the copy. */
export function CloneListDialog(source: OfList): DialogOpener<List>;
export function CloneListDialog(source: OfTemplate): DialogOpener<TemplateCopied>;
export function CloneListDialog(source: OfList | OfTemplate): DialogOpener<List> | DialogOpener<TemplateCopied> {
  if ('list' in source)
    return createDialog<List>({
      title: t('CLONE_LIST_DIALOG.HEADING_CLONE'),
      body: ({ dialog }) => <ListCopy dialog={dialog} {...source} />,
    });
  return createDialog<TemplateCopied>({
    title: t('CLONE_LIST_DIALOG.HEADING_TEMPLATE'),
    body: ({ dialog }) => <TemplateCopy dialog={dialog} {...source} />,
  });
}
