import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { Member } from '@/sdk/core/objects/resolveUsersForAccesses';
import type { List } from '@/shared/records/list';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogFooter } from '@/ui/dialogs/DialogFooter';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { useLiveList } from '@/lists/data/useLiveRecord';
import { VoxnikUiSearch } from '@/ui/fields/VoxnikUiSearch';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { chooseMenuRow } from '@/ui/menus/menuRows';
import { mayInList } from '@/ui/permissions/mayInList';
import { AddMemberRow } from './AddMemberRow';
import type { Members } from './followMembers';
import { MemberList } from './MemberList';
import { MemberRow } from './MemberRow';
import { PagedRows } from './PagedRows';
import { mayIn, type Shareable } from './Shareable';

const MOST_WITHOUT_SEARCH = 5;

interface Params {
  list: List;
  members: Members;
}

function ListUsers({ dialog, members, ...params }: Params & { dialog: DialogHandle }) {
  const list = useLiveList(dialog, params.list);
  const shared: Shareable = { kind: 'list', record: list };
  const isDocked = dialog.docked$.getValue();
  // While the dialog is docked, its rows open separate dialogs. Pages inside it would take the arrow keys from the
  // tasks beside it.
  const here = { shared, containerKey: isDocked ? undefined : dialog.containerKey };
  const users = members.users$.getValue();
  const mayManage =
    mayInList(list, 'updateListVisibility') ||
    (['add', 'remove', 'transfer'] as const).some(right => mayIn(shared, right));
  const [query, setQuery] = useState('');
  const wanted = query.trim().toLowerCase();
  const matches = ({ fullname, username }: Member) => `${fullname}\n${username ?? ''}`.toLowerCase().includes(wanted);

  async function openListAccessesDialog() {
    const settings = await chooseMenuRow('listSettings', { list, initialTab: 'accesses' });
    if (!isDocked) await dialog.cancel();
    await settings?.open();
  }

  return (
    <>
      {(query || (users && users.length > MOST_WITHOUT_SEARCH)) && (
        <VoxnikUiSearch value={query} onChange={setQuery} autofocus={!isDocked} />
      )}
      <MemberList members={members}>
        {all =>
          all.some(matches) ? (
            <VoxnikUiListSection>
              <PagedRows items={all.filter(matches)}>
                {member => <MemberRow key={member.id} member={member} {...here} />}
              </PagedRows>
            </VoxnikUiListSection>
          ) : (
            <ContentPlaceholder icon="vx vx-members" title={t('GLOBAL_SEARCH.NO_RESULTS')} />
          )
        }
      </MemberList>
      {users && mayManage && (
        <DialogFooter>
          <VoxnikUiList>
            <VoxnikUiListSection>
              {mayIn(shared, 'add') && <AddMemberRow users={users} {...here} />}
              <VoxnikUiListRow
                kind="action"
                icon="vx vx-3members"
                title={t('MANAGE_ACCESS')}
                aria-haspopup="dialog"
                onClick={() => openListAccessesDialog().catch(reportDialogFailure)}
              />
            </VoxnikUiListSection>
          </VoxnikUiList>
        </DialogFooter>
      )}
    </>
  );
}

/** Everybody who reaches a list, the members of its workspace included. */
export const ListUsersDialog = (params: Params) =>
  createDialog({
    title: t('USER_DROPDOWN.TITLE'),
    maxHeightInDropdownMode: 620,
    onlyAcceptSubmitMultilineShortcut: true,
    body: ({ dialog }) => <ListUsers dialog={dialog} {...params} />,
  });
