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
import { useFocusHandOver } from '@/ui/lists/useFocusHandOver';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import { AddMemberDialog } from './AddMemberDialog';
import { type Holder, isGroup, nameOf } from './Holder';
import { InviteMemberDialog } from './InviteMemberDialog';
import {
  canBeRemoved,
  inviteAgain,
  inviteMember,
  inviteOrReplaceMember,
  isOwnerOf,
  removeMember,
} from './memberChanges';
import { RoleAccessDialog } from './RoleAccessDialog';
import { isGivenIn, mayIn, textsOf, type Shareable } from './Shareable';

interface Props {
  shared: Shareable;
  member: Holder;
  /** What the row opens becomes the next page there. */
  containerKey: string | undefined;
  /** For a member without an account. It needs a wide row. */
  offersInvitation?: boolean;
}

/**
 * Sends an invitation once more to somebody who has one. A member without an address can be invited or, in a list, be
 * replaced by a person who has an account.
 */
function InviteButton({ shared, member, containerKey }: Props & { member: Member }) {
  if (isInvited(member))
    return (
      <Button size="small" onClick={() => inviteAgain(shared, member).catch(reportDialogFailure)}>
        {t('SHARE_DIALOG.ACTIONS.INVITE_AGAIN')}
      </Button>
    );
  const open = () =>
    shared.kind === 'list'
      ? AddMemberDialog({
          kind: 'list',
          initialSearch: member.fullname,
          disabledUsers: [member],
          includeCurrentUserInSearch: true,
          letIn: choice => inviteOrReplaceMember(shared.record.id, member, choice),
        })
      : InviteMemberDialog({
          user: { name: member.fullname.trim() },
          send: invite => inviteMember(member, invite),
        });
  return (
    <DialogToggle<unknown> containerKey={containerKey} open={open}>
      {toggle => (
        <Button {...toggle} kind="primary" size="small">
          {t(textsOf[shared.kind].invite)}
        </Button>
      )}
    </DialogToggle>
  );
}

const isInvited = (member: Holder) => !isGroup(member) && !member.registered_at && member.emailCount > 0;

function standingOf(member: Holder): string {
  const role = roleById(member.access.roleId);
  return [role && t(role.translateId), isInvited(member) && t('SHARE_DIALOG.INVITATION_PENDING')]
    .filter(Boolean)
    .join(' · ');
}

/** A person or a group with their role, and what the user may do about them. */
export function MemberRow(props: Props) {
  const { shared, member, containerKey, offersInvitation } = props;
  const row = useFocusHandOver();
  const roles = useDialogToggle({ containerKey, open: () => RoleAccessDialog({ shared, member }) });
  const opensRoles = mayIn(shared, 'assignRoles');
  useEffect(() => void (opensRoles || roles.cancel()), [opensRoles]);
  const name = nameOf(member);
  const person = isGroup(member) ? null : member;
  const isRemovable = canBeRemoved(shared, member);
  const hasRemoveIcon = isRemovable && !voxnikIsOnMobile;
  const canBeInvited =
    offersInvitation &&
    person &&
    (person.emailCount === 0 || (isInvited(person) && isGivenIn(shared, person))) &&
    !isOwnerOf(shared, person) &&
    mayIn(shared, 'add');
  const removal = {
    label: t('BUTTONS.REMOVE'),
    'aria-label': t('CONTROLS.PERSONS.REMOVE_PERSON', { name }),
    onClick: () => removeMember(shared, member).catch(reportDialogFailure),
  };

  return (
    <VoxnikUiListRow
      {...(opensRoles && { ...roles.props, disclosure: true })}
      {...(person
        ? { left: <VoxnikUserProfile user={person} imageWidth={28} hideTitle />, class: 'voxnik-user-dnd-source' }
        : { icon: 'vx vx-3members' })}
      ref={(element: HTMLElement | null) => {
        row.current = element;
        roles.props.ref(element);
      }}
      title={name}
      subTitle={
        <>
          {standingOf(member)}
          {person?.access.groupId && (
            <>
              {' '}
              <Icon name="vx vx-3members" label={t('GROUPS')} />
            </>
          )}
        </>
      }
      rightOnHover={!canBeInvited}
      right={
        (canBeInvited || hasRemoveIcon) && (
          <>
            {canBeInvited && <InviteButton {...props} member={person} />}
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
