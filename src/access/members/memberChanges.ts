import { ListModelService } from '@/lists/data/ListModelService';
import { WorkspaceModelService } from '@/lists/data/WorkspaceModelService';
import { describeError } from '@/localization/describeError';
import { t } from '@/localization/t';
import type { Member } from '@/sdk/core/objects/resolveUsersForAccesses';
import type { RoleId } from '@/shared/constants/roles';
import type { OrganizationGroup } from '@/shared/records/access';
import type { PublicUser } from '@/shared/records/user';
import { isDefaultFolder } from '@/shared/todoTags';
import { newUuid } from '@/shared/uuid';
import { AuthenticationService, ToastService, VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { track } from '@/shell/track';
import { DialogClosed } from '@/ui/dialogs/DialogClosed';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { type Holder, isGroup, nameOf } from './Holder';
import type { MemberChoice, MemberInvite } from './MemberChoice';
import { accessesOf, isGivenIn, mayIn, textsOf, type Shareable } from './Shareable';

// These changes need a connection. Queued offline, somebody would look removed but could still read everything.

const ownId = () => AuthenticationService().requireUser().id;

export const isOwnerOf = ({ record }: Shareable, user: { id: number }): boolean => record.created_by === user.id;

/** Everybody but the owner may leave. */
export const canBeRemoved = (shared: Shareable, holder: Holder): boolean =>
  isGroup(holder)
    ? mayIn(shared, 'remove')
    : !isOwnerOf(shared, holder) && isGivenIn(shared, holder) && (holder.id === ownId() || mayIn(shared, 'remove'));

/** The default folder holds the user's Inbox, so it cannot be handed over. */
export const canBeHandedOver = (shared: Shareable): boolean =>
  mayIn(shared, 'transfer') && !(shared.kind === 'workspace' && isDefaultFolder(shared.record, ownId()));

async function sendInvitation({ kind, record: { id } }: Shareable, invite: MemberInvite) {
  try {
    if (kind === 'list') return await ListModelService.createInviteForList(id, invite);
    return await WorkspaceModelService.createInviteForWorkspace(id, invite);
  } catch (error) {
    const title = t('SHARE_DIALOG.ERROR_MESSAGES.ADD_MEMBER_FAILED');
    ToastService().create({ type: 'error', title, message: describeError(error), showOkayButton: true });
    throw new DialogClosed('invitationFailed');
  }
}

/** Gives the person who was let in or invited. */
export async function addMember(shared: Shareable, choice: MemberChoice): Promise<PublicUser> {
  requireConnection();
  if ('invite' in choice) return sendInvitation(shared, choice.invite);
  const { user } = choice;
  await dispatchAndExplain(accessesOf(shared).create({ uuid: newUuid(), userId: user.id, userUuid: user.uuid }));
  return user;
}

export async function addGroup(shared: Shareable, { id: groupId }: OrganizationGroup): Promise<void> {
  requireConnection();
  await dispatchAndExplain(accessesOf(shared).create({ uuid: newUuid(), groupId }));
}

/** Sends the invitation once more, since the first mail may have been lost. */
export async function inviteAgain({ kind, record: { id } }: Shareable, { id: userId }: Member): Promise<void> {
  requireConnection();
  if (kind === 'list') await ListModelService.createInviteForList(id, { userId });
  else await WorkspaceModelService.createInviteForWorkspace(id, { userId });
  ToastService().create({ type: 'success', message: t('SHARE_DIALOG.INVITATION_SENT'), showOkayButton: true });
}

/** For a member without an address. */
export async function inviteMember({ id }: Member, invite: MemberInvite): Promise<void> {
  requireConnection();
  await dispatchAndExplain(VoxnikStore().user({ id }).invite(invite));
}

/** A member without an address gets one, or gives their place in the list to somebody with an account. */
export async function inviteOrReplaceMember(listId: number, member: Member, choice: MemberChoice): Promise<void> {
  if ('invite' in choice) return inviteMember(member, choice.invite);
  requireConnection();
  const replacement = { replacementUserId: choice.user.id, replacementUserUuid: choice.user.uuid };
  await dispatchAndExplain(
    VoxnikStore()
      .listUsers({ listId })
      .replace({ userId: member.id, ...replacement }),
  );
}

/**
 * Somebody who reaches a list through its workspace or a group gets an additional role in this list; the other access
 * stays as it is.
 */
export async function assignRole(shared: Shareable, holder: Holder, roleId: RoleId): Promise<void> {
  requireConnection();
  const accesses = accessesOf(shared);
  if (isGivenIn(shared, holder)) await dispatchAndExplain(accesses.update({ uuid: holder.access.uuid, roleId }));
  else await dispatchAndExplain(accesses.create({ uuid: newUuid(), userId: holder.id, roleId }));
}

export async function removeMember(shared: Shareable, holder: Holder): Promise<void> {
  const texts = textsOf[shared.kind];
  requireConnection();
  await VoxnikConfirmService().confirmDelete({
    title: t(texts.remove),
    text: t(texts.confirmRemoval, { user: nameOf(holder) }),
    okButtonText: t('BUTTONS.REMOVE'),
  });
  requireConnection();
  await dispatchAndExplain(accessesOf(shared).delete({ uuid: holder.access.uuid }));
  if (!isGroup(holder)) track(shared.kind === 'list' ? 'removeUserFromList' : 'removeUserFromWorkspace');
}

export async function transferOwnership(shared: Shareable, heir: Member): Promise<void> {
  const { kind, record } = shared;
  if (!isOwnerOf(shared, { id: ownId() })) {
    const message = t('TRANSFER_OWNERSHIP_DIALOG.ERROR_MESSAGES.NOT_OWNER');
    ToastService().create({ type: 'error', message, showOkayButton: true });
    throw new DialogClosed('notOwner');
  }
  if (isOwnerOf(shared, heir)) {
    ToastService().create({ message: t('TRANSFER_OWNERSHIP_DIALOG.ERROR_MESSAGES.SAME_USER'), showOkayButton: true });
    throw new DialogClosed('sameOwner');
  }
  requireConnection();
  await VoxnikConfirmService().confirm({
    title: t('TRANSFER_OWNERSHIP_DIALOG.HEADING'),
    text: t(textsOf[kind].confirmTransfer, { name: record.name, user: heir.displayname }),
  });
  await dispatchAndExplain(VoxnikStore()[kind](record).transferOwnership({ userId: heir.id }));
  ToastService().create({ type: 'success', message: t('TRANSFER_OWNERSHIP_DIALOG.SUCCESS'), showOkayButton: true });
}
