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
  /** The dialog in which a person is picked. It is closed with the new member. */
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
        // Members through a group are not excluded, since they can be given a role of their own.
        disabledUsers: (members.users$.getValue() ?? []).filter(({ access }) => access.userId),
        letIn: choice => addMember({ kind: 'list', record: list }, choice),
      }),
    onResult: choice => 'user' in choice && dialog.submitWith(choice.user),
  });
  const title = name ? t('ADD_MEMBER_DIALOG.ADD_MEMBER_WITH_NAME', { name }) : t('ADD_MEMBER_DIALOG.ADD_MEMBER');
  return <VoxnikUiListRow {...toggle.props} kind="action" icon="vx vx-add" title={title} />;
}
