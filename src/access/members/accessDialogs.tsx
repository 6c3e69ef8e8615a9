import { t } from '@/localization/t';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogFooter } from '@/ui/dialogs/DialogFooter';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { useLiveList, useLiveWorkspace } from '@/lists/data/useLiveRecord';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { followOrganizationFound } from '@/ui/permissions/followOrganizationFound';
import { AddGroupRow } from './AddGroupRow';
import { AddMemberRow } from './AddMemberRow';
import { followMembers } from './followMembers';
import { canBeHandedOver } from './memberChanges';
import { MemberList } from './MemberList';
import { MemberRow } from './MemberRow';
import { accessesOf, isGivenIn, mayIn, organizationOf, textsOf, type Shareable } from './Shareable';
import { TransferOwnershipDialog } from './TransferOwnershipDialog';
import { WorkspaceVisibility } from './WorkspaceVisibility';

/** Only the people and groups whose role was given in this very list or workspace. */
function OwnMembers({ dialog: { containerKey }, shared }: { dialog: DialogHandle; shared: Shareable }) {
  const members = useController(followMembers, accessesOf(shared));
  const organization = useController(scope => followOrganizationFound(scope, () => organizationOf(shared))).getValue();
  const users = members.users$.getValue();
  const groups = organization ? members.groups$.getValue() : [];
  const texts = textsOf[shared.kind];
  const here = { shared, containerKey };

  return (
    <>
      <DialogHeader cancelButton={null} />
      <MemberList members={members}>
        {all => (
          <>
            {shared.kind === 'list' && <WorkspaceVisibility list={shared.record} />}
            <VoxnikUiListSection header={t(texts.heading)}>
              {all
                .filter(member => isGivenIn(shared, member))
                .map(member => (
                  <MemberRow key={member.id} member={member} offersInvitation {...here} />
                ))}
            </VoxnikUiListSection>
            {groups.length > 0 && (
              <VoxnikUiListSection header={t(texts.groups)}>
                {groups.map(group => (
                  <MemberRow key={group.id} member={group} {...here} />
                ))}
              </VoxnikUiListSection>
            )}
          </>
        )}
      </MemberList>
      {users && mayIn(shared, 'add') && (
        <DialogFooter>
          <VoxnikUiList>
            <VoxnikUiListSection>
              <AddMemberRow users={users} {...here} />
              {organization && <AddGroupRow organization={organization} groups={groups} {...here} />}
              {shared.kind === 'workspace' && canBeHandedOver(shared) && (
                <DialogToggle containerKey={containerKey} open={() => TransferOwnershipDialog({ shared })}>
                  {toggle => (
                    <VoxnikUiListRow
                      {...toggle}
                      kind="action"
                      icon="vx vx-assigned"
                      title={t('TRANSFER_OWNERSHIP_DIALOG.HEADING')}
                      tooltip={t(texts.transferTitle)}
                      disclosure
                    />
                  )}
                </DialogToggle>
              )}
            </VoxnikUiListSection>
          </VoxnikUiList>
        </DialogFooter>
      )}
    </>
  );
}

export const ListAccessDialog = ({ list }: { list: List }) =>
  createDialog({
    title: t(textsOf.list.title),
    body: ({ dialog }) => <OwnMembers dialog={dialog} shared={{ kind: 'list', record: useLiveList(dialog, list) }} />,
  });

export const WorkspaceAccessDialog = ({ workspace }: { workspace: WorkspaceWithLists }) =>
  createDialog({
    title: t(textsOf.workspace.title),
    body: ({ dialog }) => (
      <OwnMembers dialog={dialog} shared={{ kind: 'workspace', record: useLiveWorkspace(dialog, workspace) }} />
    ),
  });
