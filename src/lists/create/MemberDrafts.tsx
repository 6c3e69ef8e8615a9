import { t } from '@/localization/t';
import { AuthenticationService, MemberDialogs } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { useFocusHandOver } from '@/ui/lists/useFocusHandOver';
import { VoxnikUiListRow, type VoxnikUiListRowProps } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUserProfile, type ShownUser } from '@/ui/people/VoxnikUserProfile';
import type { ListDraft } from './createListDraft';

function PersonRow({ user, ...row }: { user: ShownUser } & VoxnikUiListRowProps) {
  const picture = <VoxnikUserProfile user={user} imageWidth={28} hideTitle />;
  const look = { left: picture, title: user.fullname };
  return <VoxnikUiListRow ref={useFocusHandOver()} role="group" aria-label={user.fullname} {...look} {...row} />;
}

/** Who will be in a new list. The search for people opens as the next page of the container. */
export function MemberDrafts({ draft, containerKey }: { draft: ListDraft; containerKey: string }) {
  const members = draft.members$.getValue();
  return (
    <VoxnikUiListSection header={t('SHARE_DIALOG.LIST_MEMBERS.HEADING')}>
      <PersonRow user={AuthenticationService().requireUser()} subTitle={t('ROLES.LIST_OWNER')} />
      {members.map(({ user, invite, isAdded }) => (
        <PersonRow
          key={user.id}
          user={user}
          subTitle={invite?.email ?? t('ROLES.LIST_ADMIN')}
          rightOnHover
          right={
            !isAdded && (
              <Button icon="vx vx-close" label={t('BUTTONS.REMOVE')} onClick={() => draft.removeMember(user.id)} />
            )
          }
        />
      ))}
      <DialogToggle
        containerKey={containerKey}
        open={() => MemberDialogs().AddMemberDialog({ kind: 'list', disabledUsers: members.map(({ user }) => user) })}
        onResult={draft.addMember}
      >
        {toggle => (
          <VoxnikUiListRow
            {...toggle}
            kind="action"
            icon="vx vx-add"
            title={t('SHARE_DIALOG.ACTIONS.ADD_MEMBER_TO_LIST')}
          />
        )}
      </DialogToggle>
    </VoxnikUiListSection>
  );
}
