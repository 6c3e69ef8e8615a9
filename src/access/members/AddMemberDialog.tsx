import { useRef } from 'preact/hooks';
import { t } from '@/localization/t';
import type { PublicUser } from '@/shared/records/user';
import { isOneAddress } from '@/shared/text/isOneAddress';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogFooter } from '@/ui/dialogs/DialogFooter';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { VoxnikUiSearch } from '@/ui/fields/VoxnikUiSearch';
import { Spinner } from '@/ui/icons/Spinner';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import { createUserSearch, type SearchOptions, type UserSearch } from './createUserSearch';
import { InviteMemberDialog } from './InviteMemberDialog';
import type { MemberChoice } from './MemberChoice';
import { PagedRows } from './PagedRows';
import { textsOf, type Shareable } from './Shareable';

const PICK = 'submit-select-member';

export interface AddMemberParams extends SearchOptions {
  kind: Shareable['kind'];
  /** They are shown, but cannot be picked. */
  disabledUsers: readonly { id: number }[];
  /** False where only somebody who has an account will do. */
  showInviteMember?: boolean;
  /**
   * Gives the chosen person access before the dialog closes, so that a failure leaves what was typed. If it gives a
   * person, they become the dialog's result. Without this function, the dialog only resolves with the choice.
   */
  letIn?(choice: MemberChoice): Promise<PublicUser | void>;
}

interface Props extends AddMemberParams {
  dialog: DialogHandle<MemberChoice>;
  c: UserSearch;
}

async function answerTo(choice: MemberChoice, letIn: AddMemberParams['letIn']): Promise<MemberChoice> {
  const user = await letIn?.(choice);
  return user ? { user } : choice;
}

function FoundUsers({ dialog, c, disabledUsers, letIn }: Props) {
  const picked = useRef<PublicUser>(null);
  dialog.setCloseHandler(async ({ reasonToClose, resolve, reject }) => {
    if (reasonToClose !== PICK) return reject();
    resolve(await answerTo({ user: picked.current! }, letIn));
  });
  function pick(user: PublicUser) {
    picked.current = user;
    void dialog.submit(PICK);
  }

  const found = c.found$.getValue();
  if (!found) return <Spinner block />;
  if (found.error) return <LoadFailure error={found.error} onRetry={c.search} />;
  if (found.users.length === 0) {
    const text = found.query.trim() ? 'NO_MEMBERS_FOUND' : 'SEARCH_CONTENT_PLACEHOLDER';
    return <ContentPlaceholder icon="vx vx-members" title={t(`ADD_MEMBER_DIALOG.${text}`)} />;
  }

  return (
    <VoxnikUiList arrowNavigation foundFor={found.query}>
      <VoxnikUiListSection>
        <PagedRows items={found.users}>
          {user => {
            const disabled = disabledUsers.some(({ id }) => id === user.id);
            return (
              <VoxnikUiListRow
                key={user.id}
                aria-label={user.fullname}
                left={<VoxnikUserProfile user={user} imageWidth={28} />}
                title={user.fullname}
                disabled={disabled}
                onClick={() => void (disabled || pick(user))}
              />
            );
          }}
        </PagedRows>
      </VoxnikUiListSection>
    </VoxnikUiList>
  );
}

function InviteRow({ dialog, c, letIn }: Props) {
  const text = c.searchQuery$.getValue().trim();
  const found = c.found$.getValue();
  // Somebody whom the search finds by their address has an account, so they are picked from the list and not invited.
  const disabled = isOneAddress(text) && found?.query.trim() === text && found.users.length > 0;
  const title = text
    ? t('ADD_MEMBER_DIALOG.INVITE_MEMBER_WITH_NAME', { name: text })
    : t('ADD_MEMBER_DIALOG.INVITE_MEMBER');
  return (
    <DialogToggle
      containerKey={dialog.containerKey}
      disabled={disabled}
      open={() =>
        InviteMemberDialog({
          user: isOneAddress(text) ? { email: text } : { name: text },
          send: invite => answerTo({ invite }, letIn),
        })
      }
      onResult={choice => dialog.submitWith(choice)}
    >
      {toggle => <VoxnikUiListRow {...toggle} kind="action" icon="vx vx-add" title={title} disabled={disabled} />}
    </DialogToggle>
  );
}

function MemberSearch(props: Omit<Props, 'c'>) {
  const { showInviteMember = true } = props;
  const c = useController(createUserSearch, props);
  return (
    <>
      <DialogHeader submitButton={null} />
      <VoxnikUiSearch model={c.searchQuery$} placeholder={t('ADD_MEMBER_DIALOG.NAME_OR_EMAIL')} />
      <DialogContent>
        <FoundUsers {...props} c={c} />
      </DialogContent>
      {showInviteMember && (
        <DialogFooter>
          <VoxnikUiList>
            <OfflineNotice />
            <VoxnikUiListSection>
              <InviteRow {...props} c={c} />
            </VoxnikUiListSection>
          </VoxnikUiList>
        </DialogFooter>
      )}
    </>
  );
}

/** Asks who is to join a list or a workspace. */
export const AddMemberDialog = (params: AddMemberParams) =>
  createDialog<MemberChoice>({
    title: t(textsOf[params.kind].addTitle),
    onlyAcceptSubmitMultilineShortcut: true,
    body: ({ dialog }) => <MemberSearch dialog={dialog} {...params} />,
  });
