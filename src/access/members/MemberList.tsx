import type { ComponentChildren } from 'preact';
import type { Member } from '@/sdk/core/objects/resolveUsersForAccesses';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { Spinner } from '@/ui/icons/Spinner';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import type { Members } from './followMembers';

/** The content of a page about members: its sections, once it is known who they are. */
export function MemberList({ members, children }: { members: Members; children(users: Member[]): ComponentChildren }) {
  const users = members.users$.getValue();
  const error = members.error$.getValue();
  return (
    <DialogContent>
      {users ? (
        <VoxnikUiList>
          <OfflineNotice text="SHARE_DIALOG.CHANGES_NEED_CONNECTION" />
          {children(users)}
        </VoxnikUiList>
      ) : error ? (
        <LoadFailure error={error} onRetry={members.load} />
      ) : (
        <Spinner block />
      )}
    </DialogContent>
  );
}
