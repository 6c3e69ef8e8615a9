import { t } from '@/localization/t';
import type { Member } from '@/sdk/core/objects/resolveUsersForAccesses';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { AddMemberDialog } from './AddMemberDialog';
import { addMember } from './memberChanges';
import { isGivenIn, mayIn, textsOf, type Shareable } from './Shareable';

interface Props {
  shared: Shareable;
  users: readonly Member[];
  containerKey: string | undefined;
}

export function AddMemberRow({ shared, users, containerKey }: Props) {
  if (!mayIn(shared, 'add')) return null;
  const { add, addTitle } = textsOf[shared.kind];
  const open = () =>
    AddMemberDialog({
      kind: shared.kind,
      disabledUsers: users.filter(user => isGivenIn(shared, user)),
      letIn: choice => addMember(shared, choice),
    });
  return (
    <DialogToggle containerKey={containerKey} open={open}>
      {toggle => (
        <VoxnikUiListRow {...toggle} kind="action" icon="vx vx-add" title={t(add)} tooltip={t(addTitle)} disclosure />
      )}
    </DialogToggle>
  );
}
