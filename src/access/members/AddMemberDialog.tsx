import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { isOneAddress } from '@/shared/text/isOneAddress';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogFooter } from '@/ui/dialogs/DialogFooter';
import { stayOpen, type DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiSearch } from '@/ui/fields/VoxnikUiSearch';
import { Spinner } from '@/ui/icons/Spinner';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import { createUserSearch, type UserSearch } from './createUserSearch';
import { InviteMemberDialog } from './InviteMemberDialog';
import type { MemberChoice } from './MemberChoice';

const PAGE_SIZE = 25;

export interface AddMemberParams {
  /** They are shown, but cannot be picked. */
  disabledUsers: readonly { id: number }[];
}

interface Props {
  dialog: DialogHandle<MemberChoice>;
  c: UserSearch;
}

function FoundUsers({ dialog, c, disabledUsers }: Props & AddMemberParams) {
  const [limit, setLimit] = useState(PAGE_SIZE);
  const found = c.found$.getValue();
  if (!found) return <Spinner block />;
  if (found.error) return <LoadFailure error={found.error} onRetry={c.search} />;
  if (found.users.length === 0) {
    const text = found.query.trim() ? 'NO_MEMBERS_FOUND' : 'SEARCH_CONTENT_PLACEHOLDER';
    return <ContentPlaceholder icon="vx vx-members" title={t(`ADD_MEMBER_DIALOG.${text}`)} />;
  }

  return (
    <VoxnikUiList arrowNavigation>
      <VoxnikUiListSection>
        {found.users.slice(0, limit).map(user => {
          const disabled = disabledUsers.some(({ id }) => id === user.id);
          return (
            <VoxnikUiListRow
              key={user.id}
              aria-label={user.fullname}
              left={<VoxnikUserProfile user={user} imageWidth={28} />}
              title={user.fullname}
              disabled={disabled}
              onClick={() => void (disabled || dialog.submitWith({ user }))}
            />
          );
        })}
        {found.users.length > limit && (
          <VoxnikUiListRow kind="action" title={t('MORE')} onClick={() => setLimit(limit + PAGE_SIZE)} />
        )}
      </VoxnikUiListSection>
    </VoxnikUiList>
  );
}

function InviteRow({ dialog, c }: Props) {
  const text = c.searchQuery$.getValue().trim();
  const found = c.found$.getValue();
  // Whoever is found by their address is picked, not invited.
  const disabled = isOneAddress(text) && found?.query.trim() === text && found.users.length > 0;
  const title = text
    ? t('ADD_MEMBER_DIALOG.INVITE_MEMBER_WITH_NAME', { name: text })
    : t('ADD_MEMBER_DIALOG.INVITE_MEMBER');
  return (
    <DialogToggle
      containerKey={dialog.containerKey}
      disabled={disabled}
      open={() => InviteMemberDialog({ user: isOneAddress(text) ? { email: text } : { name: text } })}
      onResult={invite => dialog.submitWith({ invite })}
    >
      {toggle => <VoxnikUiListRow {...toggle} kind="action" icon="vx vx-add" title={title} disabled={disabled} />}
    </DialogToggle>
  );
}

function MemberSearch({ dialog, disabledUsers }: Pick<Props, 'dialog'> & AddMemberParams) {
  const c = useController(createUserSearch);
  dialog.onSubmit(() => stayOpen);
  return (
    <>
      <VoxnikUiSearch model={c.searchQuery$} placeholder={t('ADD_MEMBER_DIALOG.NAME_OR_EMAIL')} />
      <DialogContent>
        <FoundUsers {...{ dialog, c, disabledUsers }} />
      </DialogContent>
      <DialogFooter>
        <VoxnikUiList>
          <InviteRow dialog={dialog} c={c} />
        </VoxnikUiList>
      </DialogFooter>
    </>
  );
}

/** Asks who is to join a list. Letting them in is the caller's work. */
export const AddMemberDialog = (params: AddMemberParams) =>
  createDialog<MemberChoice>({
    title: t('SHARE_DIALOG.ACTIONS.ADD_MEMBER_TO_LIST_TITLE'),
    onlyAcceptSubmitMultilineShortcut: true,
    body: ({ dialog }) => <MemberSearch dialog={dialog} {...params} />,
  });
