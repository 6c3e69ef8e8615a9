import { useEffect } from 'preact/hooks';
import { t } from '@/localization/t';
import type { Member } from '@/sdk/core/objects/resolveUsersForAccesses';
import { roleById } from '@/shared/constants/roles';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { Button } from '@/ui/buttons/Button';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import { SwipeButton, VoxnikUiSwipeMenu } from '@/ui/drag/VoxnikUiSwipeMenu';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import { AddMemberDialog } from './AddMemberDialog';
import { canBeRemoved, inviteOrReplaceMember, isOwnerOf, removeMember } from './memberChanges';
import { RoleAccessDialog } from './RoleAccessDialog';
import { mayIn, type Shareable } from './Shareable';

interface Props {
  shared: Shareable;
  member: Member;
  /** What the row opens becomes the next page there. */
  containerKey: string | undefined;
  /** For a member of a list who has no address. It needs a wide row. */
  offersMatch?: boolean;
}

function MatchButton({ shared, member, containerKey }: Props) {
  const open = () =>
    AddMemberDialog({
      kind: shared.kind,
      initialSearch: member.fullname,
      disabledUsers: [member],
      includeCurrentUserInSearch: true,
      letIn: choice => inviteOrReplaceMember(shared.record.id, member, choice),
    });
  return (
    <DialogToggle containerKey={containerKey} open={open}>
      {toggle => (
        <Button {...toggle} kind="primary" size="small">
          {t('SHARE_DIALOG.ACTIONS.INVITE_OR_REPLACE')}
        </Button>
      )}
    </DialogToggle>
  );
}

function standingOf({ access, registered_at, emailCount }: Member): string {
  const role = roleById(access.roleId);
  const isInvited = !registered_at && emailCount > 0;
  return [role && t(role.translateId), isInvited && t('SHARE_DIALOG.INVITATION_PENDING')].filter(Boolean).join(' · ');
}

/** A member with their role, and what the user may do about them. */
export function MemberRow(props: Props) {
  const { shared, member, containerKey, offersMatch } = props;
  const roles = useDialogToggle({ containerKey, open: () => RoleAccessDialog({ shared, member }) });
  const opensRoles = mayIn(shared, 'assignRoles');
  useEffect(() => void (opensRoles || roles.cancel()), [opensRoles]);
  const isRemovable = canBeRemoved(shared, member);
  const hasRemoveIcon = isRemovable && !voxnikIsOnMobile;
  const canBeMatched = offersMatch && member.emailCount === 0 && !isOwnerOf(shared, member) && mayIn(shared, 'add');
  const removal = {
    label: t('BUTTONS.REMOVE'),
    'aria-label': `${t('BUTTONS.REMOVE')} ${member.fullname}`,
    onClick: () => removeMember(shared, member).catch(reportDialogFailure),
  };

  return (
    <VoxnikUiListRow
      {...(opensRoles && { ...roles.props, disclosure: true })}
      left={<VoxnikUserProfile user={member} imageWidth={28} hideTitle />}
      title={member.fullname}
      subTitle={
        <>
          {standingOf(member)}
          {member.access.groupId && (
            <>
              {' '}
              <Icon name="vx vx-3members" />
            </>
          )}
        </>
      }
      class="voxnik-user-dnd-source"
      rightOnHover={!canBeMatched}
      right={
        (canBeMatched || hasRemoveIcon) && (
          <>
            {canBeMatched && <MatchButton {...props} />}
            {hasRemoveIcon && <Button icon="vx vx-close" {...removal} />}
          </>
        )
      }
      swipe={
        isRemovable && (
          <VoxnikUiSwipeMenu right={<SwipeButton kind="destructive-action" icon="vx vx-delete" {...removal} />} />
        )
      }
    />
  );
}
