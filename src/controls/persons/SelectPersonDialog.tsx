import { debounce } from 'es-toolkit';
import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import type { PublicUser } from '@/shared/records/user';
import { appConfig } from '@/shell/appConfig';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogFooter } from '@/ui/dialogs/DialogFooter';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { VoxnikUiSearch } from '@/ui/fields/VoxnikUiSearch';
import { Spinner } from '@/ui/icons/Spinner';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import { mayInList } from '@/ui/permissions/mayInList';
import { AddListMemberRow } from './AddListMemberRow';

const TYPING_PAUSE = 100;
const MOST_MEMBERS = 50;

interface Params {
  listId: number;
  excludedUserIds: readonly number[];
  /**
   * If this is given, people who may share that list can also pick somebody who is not a member yet, and thereby add
   * them to the list.
   */
  addsMembersTo?: List;
}

function createMemberSearch(scope: Scope, { listId, excludedUserIds }: Params) {
  const query$ = new ObservableValue('');
  const found$ = new ObservableValue<{ query: string; users?: PublicUser[]; error?: unknown } | null>(null);
  const begin = scope.newestOnly();

  async function search() {
    const isNewest = begin();
    const query = query$.getValue().trim();
    const found = await VoxnikStore()
      .listUsers({ listId })
      .search({ query, limit: MOST_MEMBERS })
      .then(
        ({ users }) => ({ users: users.filter(({ id }) => !excludedUserIds.includes(id)) }),
        (error: unknown) => ({ error }),
      );
    if (isNewest()) found$.setValue({ query, ...found });
  }

  const searchSoon = debounce(() => void search(), TYPING_PAUSE);
  scope.add(query$.onChange(() => searchSoon()));
  scope.add(searchSoon.cancel);
  void search();
  return { query$, found$, search };
}

function Found({ dialog, c }: { dialog: DialogHandle<PublicUser>; c: ReturnType<typeof createMemberSearch> }) {
  const found = c.found$.getValue();
  if (!found) return <Spinner block />;
  if (!found.users) return <LoadFailure error={found.error} onRetry={c.search} />;
  if (found.users.length === 0)
    return <ContentPlaceholder icon="vx vx-members" title={t('GLOBAL_SEARCH.NO_RESULTS')} />;
  return (
    <VoxnikUiList arrowNavigation foundFor={found.query}>
      <VoxnikUiListSection>
        {found.users.map(user => (
          <VoxnikUiListRow
            key={user.id}
            left={<VoxnikUserProfile user={user} imageWidth={24} hideTitle />}
            title={user.displayname}
            onClick={() => void dialog.submitWith(user)}
          />
        ))}
      </VoxnikUiListSection>
    </VoxnikUiList>
  );
}

function SelectPerson({ dialog, ...params }: Params & { dialog: DialogHandle<PublicUser> }) {
  const c = useController(createMemberSearch, params);
  dialog.setCloseHandler(({ reject }) => reject());
  const list = params.addsMembersTo;
  return (
    <>
      <VoxnikUiSearch model={c.query$} placeholder={t('CONTROLS.REFERENCES.SEARCH')} />
      <DialogContent>
        <Found dialog={dialog} c={c} />
      </DialogContent>
      {list && mayInList(list, 'createListAccesses') && appConfig.get('canListBeShared')({ list }) && (
        <DialogFooter>
          <VoxnikUiList>
            <VoxnikUiListSection>
              <AddListMemberRow list={list} searchText={c.query$.getValue().trim()} dialog={dialog} />
            </VoxnikUiListSection>
          </VoxnikUiList>
        </DialogFooter>
      )}
    </>
  );
}

/** Picks a member of a list or of its folder. Rejects when it is closed without a choice. */
export const SelectPersonDialog = (params: Params) =>
  createDialog<PublicUser>({
    title: t('CONTROLS.PERSONS.ASSIGN_MEMBER'),
    isForm: false,
    onlyAcceptSubmitMultilineShortcut: true,
    body: ({ dialog }) => <SelectPerson dialog={dialog} {...params} />,
  });
