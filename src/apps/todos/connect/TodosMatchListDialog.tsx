import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { hasPermissions } from '@/ui/permissions/hasPermissions';
import { mayInList } from '@/ui/permissions/mayInList';
import { createListMatching } from './createListMatching';
import { MatchingSections } from './MatchingSections';

const appName = () => `Voxnik ${t('APPS.TODOS.NAME')}`;

/** Folder, list and fields all get tags. */
const mayConnect = (list: List) =>
  hasPermissions({ workspaceId: list.workspaceId, permissions: ['updateWorkspace'] }) &&
  mayInList(list, 'updateList', 'updateListElements');

function MatchList({ dialog, list }: { dialog: DialogHandle; list: List }) {
  const matching = useController(createListMatching, { list });
  const [showMatching, setShowMatching] = useState(false);
  const [wasRefused, setWasRefused] = useState(false);
  const [isConnecting, setIsConnecting] = useState(false);
  const isAllowed = mayConnect(list);
  const isReady = isAllowed && !!matching.listElements$.getValue();
  const loadError = matching.loadError$.getValue();
  const problem = matching.getProblem();
  const names = { list: list.name, app: appName() };

  dialog.setCloseHandler(async ({ isCancel, reasonToClose, resolve, reject }) => {
    if (reasonToClose === 'clickOutside') return;
    if (isCancel) return reject();
    if (reasonToClose !== 'submitButtonClicked' || !isReady) return;
    if (problem) {
      setWasRefused(true);
      return setShowMatching(true);
    }
    setIsConnecting(true);
    await matching.connect().finally(() => setIsConnecting(false));
    resolve();
  });

  return (
    <DialogContent>
      <DialogHeader
        submitButton={
          <Button
            kind="primary"
            busy={isConnecting}
            disabled={!isReady}
            onClick={() => void dialog.submit('submitButtonClicked')}
          >
            {t('BUTTONS.CONNECT')}
          </Button>
        }
      />
      <VoxnikUiList>
        <OfflineNotice />
        <VoxnikUiListSection>
          {isAllowed ? (
            <VoxnikUiListRow kind="information" multiline title={t('UNIVERSE.CONNECT_LIST_CONFIRMATION', names)} />
          ) : (
            <VoxnikUiListRow kind="warning" multiline title={t('UNIVERSE.CONNECT_LIST_FORBIDDEN', names)} />
          )}
          {wasRefused && problem && <VoxnikUiListRow role="alert" kind="error" multiline title={t(problem)} />}
          {isReady && !showMatching && (
            <VoxnikUiListRow
              kind="action"
              title={t('UNIVERSE.SHOW_ELEMENT_MATCHING')}
              onClick={() => setShowMatching(true)}
            />
          )}
        </VoxnikUiListSection>
        {isReady && showMatching && <MatchingSections matching={matching} />}
      </VoxnikUiList>
      {isAllowed && !!loadError && <LoadFailure error={loadError} onRetry={matching.load} />}
    </DialogContent>
  );
}

/** Takes another app's list into this one. It resolves exactly when the tags are written. */
export const TodosMatchListDialog = ({ list }: { list: List }) =>
  createDialog({
    title: t('UNIVERSE.CONNECT_RESOURCE', { app: appName() }),
    isWizard: true,
    body: ({ dialog }) => <MatchList dialog={dialog} list={list} />,
  });
