import { groupBy } from 'es-toolkit';
import { type BoardToChoose, TrelloService } from '@/accounts/connections/TrelloService';
import { ListModelService } from '@/lists/data/ListModelService';
import { t } from '@/localization/t';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import { newUuid } from '@/shared/uuid';
import { track } from '@/shell/track';
import { createDialog, type DialogOpener } from '@/ui/dialogs/createDialog';
import { VoxnikListImporters } from '../listImporters';
import { OneListImport, type OutsideGroup } from '../OneListImport';
import { withPlaceholders } from '../withPlaceholders';

type TrelloItem = BoardToChoose & { token: string };

/** By organization. Boards without one, or whose organization does not answer, are the person's own. */
async function loadBoards(): Promise<OutsideGroup<TrelloItem>[]> {
  const { token, boards } = await TrelloService.getTrelloBoards();
  const groups = groupBy(boards, ({ organization }) => organization?.id ?? 'default');
  return Object.entries(groups)
    .map(([id, [first, ...others]]) => {
      const { organization } = first!;
      return {
        id,
        name: organization ? organization.displayName || organization.name : t('TRELLO_IMPORT.DEFAULT_ORGANIZATION'),
        items: [first!, ...others].map(board => ({ ...board, token })),
      };
    })
    .toSorted((a, b) => (a.id < b.id ? 1 : -1));
}

function importBoard(workspace: WorkspaceWithLists, { id, name, idOrganization, token }: TrelloItem): Promise<List[]> {
  track('importTrello');
  const uuid = newUuid();
  return withPlaceholders(workspace, [{ name, uuid }], () =>
    ListModelService.importTrello(workspace.shortId || 'default', {
      trelloBoards: [{ id, name, idOrganization, selected: false, uuid }],
      trelloToken: token,
    }),
  );
}

export const CreateListFromTrelloDialog = ({ workspace }: { workspace: WorkspaceWithLists }): DialogOpener<List[]> =>
  createDialog<List[]>({
    title: VoxnikListImporters.TRELLO.name,
    isWizard: true,
    body: ({ dialog }) => (
      <OneListImport
        dialog={dialog}
        load={loadBoards}
        failureText="TRELLO_IMPORT.CONNECTING_FAILED"
        emptyText="TRELLO_IMPORT.NO_BOARDS"
        importList={board => importBoard(workspace, board)}
      />
    ),
  });
