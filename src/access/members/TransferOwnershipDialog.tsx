import { t } from '@/localization/t';
import type { Member } from '@/sdk/core/objects/resolveUsersForAccesses';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import { AddMemberRow } from './AddMemberRow';
import { followMembers } from './followMembers';
import { isOwnerOf, transferOwnership } from './memberChanges';
import { MemberList } from './MemberList';
import { accessesOf, type Shareable } from './Shareable';

interface Params {
  shared: Shareable;
}

function Heirs({ dialog, shared }: Params & { dialog: DialogHandle }) {
  const members = useController(followMembers, accessesOf(shared));
  const choose = (heir: Member) => transferOwnership(shared, heir).then(() => dialog.submit(), reportDialogFailure);
  return (
    <MemberList members={members}>
      {users => (
        <VoxnikUiListSection header={t('TRANSFER_OWNERSHIP_DIALOG.SELECT_NEW_OWNER', { name: shared.record.name })}>
          {users
            .filter(user => user.registered_at)
            .map(user => (
              <VoxnikUiListRow
                key={user.id}
                left={<VoxnikUserProfile user={user} imageWidth={28} hideTitle />}
                title={user.fullname}
                checked={isOwnerOf(shared, user)}
                onClick={() => choose(user)}
              />
            ))}
          <AddMemberRow shared={shared} users={users} containerKey={dialog.containerKey} />
        </VoxnikUiListSection>
      )}
    </MemberList>
  );
}

/** The owner chooses who follows them, among the members who have an account. */
export const TransferOwnershipDialog = (params: Params) =>
  createDialog({
    title: t('TRANSFER_OWNERSHIP_DIALOG.HEADING'),
    body: ({ dialog }) => <Heirs dialog={dialog} {...params} />,
  });
