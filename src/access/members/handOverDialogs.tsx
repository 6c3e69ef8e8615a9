import { currentApp, nameOfApp } from '@/lists/actions/currentApp';
import { t } from '@/localization/t';
import type { Organization } from '@/shared/records/access';
import type { List } from '@/shared/records/list';
import { findInbox } from '@/shared/todoTags';
import { AuthenticationService, WorkspacesAndListsLiveCache } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle, DialogProps } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { VoxnikListIcon } from '@/ui/icons/VoxnikListIcon';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { findKeeperOfLists } from './findKeeperOfLists';
import { followListUsers } from './followListUsers';
import { LeavingExplanation, type LeavingText } from './LeavingExplanation';
import { listsToHandOver, type Leaving } from './listsToHandOver';
import { TransferOwnershipDialog } from './TransferOwnershipDialog';

interface Params {
  leaving: Leaving;
  explanation: LeavingText;
  /** On the main button: where it leads. */
  next: string;
}

/** The general app can share an Inbox, or the folder around it. */
function SharedInboxWarning({ inbox }: { inbox: List }) {
  const users = useController(followListUsers, inbox).users$.getValue() ?? [];
  if (users.length < 2) return null;
  return (
    <VoxnikUiListRow
      kind="warning"
      icon="vx vx-warning"
      multiline
      title={t('TRANSFER_OWNERSHIP_DIALOG.SHARED_INBOX')}
    />
  );
}

interface Props extends Params {
  dialog: DialogHandle;
  keeper: Organization | null;
}

function OwnLists({ dialog, leaving, explanation, next, keeper }: Props) {
  const { allWorkspaces$, workspaces$, titleOf } = WorkspacesAndListsLiveCache();
  const workspaces = (leaving === 'account' ? allWorkspaces$ : workspaces$).getValue();
  const userId = AuthenticationService().requireUser().id;
  const own = listsToHandOver(workspaces, userId, leaving);
  const inbox = findInbox(workspaces, userId);
  return (
    <DialogContent>
      <DialogHeader
        submitButton={
          <Button kind="primary" onClick={() => void dialog.submit('submitButtonClicked')}>
            {next}
          </Button>
        }
      />
      <VoxnikUiList>
        <OfflineNotice />
        <VoxnikUiListSection>
          <LeavingExplanation id={explanation} keeper={keeper} />
          {inbox && !keeper && <SharedInboxWarning inbox={inbox} />}
        </VoxnikUiListSection>
        {own.length > 0 && (
          <VoxnikUiListSection header={t('QUOTAS.LISTS')}>
            {own.map(({ list, workspace }) => (
              <DialogToggle
                key={list.id}
                containerKey={dialog.containerKey}
                open={() => TransferOwnershipDialog({ shared: { kind: 'list', record: list } })}
              >
                {toggle => (
                  <VoxnikUiListRow
                    {...toggle}
                    left={<VoxnikListIcon list={list} />}
                    title={list.name}
                    subTitle={titleOf(workspace)}
                    disclosure
                  />
                )}
              </DialogToggle>
            ))}
          </VoxnikUiListSection>
        )}
      </VoxnikUiList>
    </DialogContent>
  );
}

/** Offers to hand over the lists that would otherwise be lost. The main button goes on, Cancel ends the leaving. */
const HandOverDialog = (title: string, params: Params) =>
  createDialog({
    title,
    // Loaded first, so that an empty section really means that there is nothing to lose.
    async load() {
      const keeper = params.leaving === 'account' ? await findKeeperOfLists() : null;
      await WorkspacesAndListsLiveCache().getWorkspacesWithLists();
      return keeper;
    },
    body: ({ dialog, data: keeper }: DialogProps<void, Organization | null>) => (
      <OwnLists dialog={dialog} keeper={keeper} {...params} />
    ),
  });

export const OwnershipTransferBeforeAccountDeletionDialog = () =>
  HandOverDialog(t('DELETE_ACCOUNT_CONFIRMATION.BEFORE_YOU_LEAVE'), {
    leaving: 'account',
    explanation: 'DELETE_ACCOUNT_CONFIRMATION.EXPLANATION',
    next: t('DELETE_ACCOUNT_CONFIRMATION.GO_ON'),
  });

export const OwnershipTransferBeforeUninstallingAppDialog = () =>
  HandOverDialog(t('UNINSTALL_APP_CONFIRMATION.HEADING', { appName: `Voxnik ${nameOfApp(currentApp())}` }), {
    leaving: 'app',
    explanation: 'UNINSTALL_APP_CONFIRMATION.EXPLANATION',
    next: t('BUTTONS.CONTINUE'),
  });
