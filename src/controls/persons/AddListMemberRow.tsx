import { AddMemberDialog } from '@/access/memberDialogs';
import { followMembers } from '@/access/members/followMembers';
import { addMember } from '@/access/members/memberChanges';
import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import type { PublicUser } from '@/shared/records/user';
import { VoxnikStore } from '@/shell/services';
import { useController } from '@/shell/useController';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';

interface Props {
  list: List;
  searchText: string;
  /** The picker, whose answer is the person who was let in or invited. */
  dialog: DialogHandle<PublicUser>;
}

export function AddListMemberRow({ list, searchText: name, dialog }: Props) {
  const members = useController(followMembers, VoxnikStore().listAccesses({ listId: list.id }));
  const toggle = useDialogToggle({
    containerKey: dialog.containerKey,
    open: () =>
      AddMemberDialog({
        kind: 'list',
        initialSearch: name,
        // Who is in through a group can be given a role of their own.
        disabledUsers: (members.users$.getValue() ?? []).filter(({ access }) => access.userId),
        letIn: choice => addMember({ kind: 'list', record: list }, choice),
      }),
    onResult: choice => 'user' in choice && dialog.submitWith(choice.user),
  });
  const title = name ? t('ADD_MEMBER_DIALOG.ADD_MEMBER_WITH_NAME', { name }) : t('ADD_MEMBER_DIALOG.ADD_MEMBER');
  return <VoxnikUiListRow {...toggle.props} kind="action" icon="vx vx-add" title={title} />;
}
