import { currentApp } from '@/lists/actions/currentApp';
import { ListModelService } from '@/lists/data/ListModelService';
import { t } from '@/localization/t';
import { apps } from '@/shared/constants/apps';
import { describedError } from '@/shared/constants/errorCodes';
import type { List, Workspace } from '@/shared/records/list';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import type { FolderOfLists } from '../ListChoice';

/** As far as the page reads it; the rest travels to the server as it is. */
interface ExportedList {
  id: number | string;
  title: string;
  directoryPath?: string;
  folder?: { directoryPath: string; title: string } | null;
  tasks?: { completed?: boolean }[];
}

const isList = (value: Partial<ExportedList> | null): boolean =>
  typeof value?.title === 'string' && ['number', 'string'].includes(typeof value.id);

const failure = (description: string) => describedError('API_VALIDATION_FAILED', description);

function parseExport(text: string): ExportedList[] {
  let data: unknown;
  try {
    data = JSON.parse(text.replace(/^\uFEFF/, ''));
  } catch {
    throw failure(t('WUNDERLIST_IMPORT.NO_JSON'));
  }
  if (!Array.isArray(data) || !data.every(isList)) throw failure(t('WUNDERLIST_IMPORT.WRONG_DATA'));
  return data;
}

/** Folders and lists in the order of the file. */
function foldersIn(lists: readonly ExportedList[]): FolderOfLists[] {
  const inboxName = currentApp().type === apps.todos.type ? t('INBOX') : 'Inbox';
  const folders = new Map<string, FolderOfLists>();
  for (const { id, title, directoryPath, folder } of lists) {
    const folderId = folder?.directoryPath ?? 'default';
    const found = folders.get(folderId) ?? {
      id: folderId,
      name: folder?.title ?? t('WUNDERLIST_IMPORT.DEFAULT_FOLDER'),
      lists: [],
    };
    folders.set(folderId, found);
    found.lists.push(
      directoryPath === 'inbox'
        ? { id, name: inboxName, iconClassNames: 'vx vx-mail' }
        : { id, name: title, iconClassNames: 'vx vx-enumeration' },
    );
  }
  return [...folders.values()];
}

export function createWunderlistImport(scope: Scope, { workspace }: { workspace?: Pick<Workspace, 'id'> }) {
  const file$ = new ObservableValue<File | null>(null);
  const data$ = new ObservableValue<ExportedList[]>([]);
  const selectedLists$ = new ObservableValue<ReadonlySet<string | number>>(new Set());
  const excludeCompletedTasks$ = new ObservableValue(true);
  const processing$ = new ObservableValue(false);
  const beginReading = scope.newestOnly();

  function chosenLists(): ExportedList[] {
    const chosen = data$.getValue().filter(({ id }) => selectedLists$.getValue().has(id));
    if (!excludeCompletedTasks$.getValue()) return chosen;
    return chosen.map(list => ({ ...list, tasks: list.tasks?.filter(({ completed }) => completed === false) }));
  }

  return {
    file$: file$.readOnly(),
    processing$: processing$.readOnly(),
    selectedLists$,
    excludeCompletedTasks$,
    folders$: scope.ComputedObservableValue([data$], foldersIn),

    async readFile(file: File): Promise<void> {
      const isNewest = beginReading();
      file$.setValue(file);
      processing$.setValue(true);
      try {
        const data = parseExport(await file.text());
        if (!isNewest()) return;
        selectedLists$.setValue(new Set());
        data$.setValue(data);
      } catch (error) {
        if (isNewest()) reportDialogFailure(error);
      }
      if (isNewest()) processing$.setValue(false);
    },

    /** Into the workspace or, without one, into folders like those of the file. */
    async importLists(): Promise<List[] | Workspace[]> {
      requireConnection();
      const body = { wunderlistData: chosenLists() };
      const made = await (workspace
        ? ListModelService.importWunderlistLists(workspace.id, body)
        : ListModelService.importWunderlistFolders(body));
      await VoxnikStore().syncWorkspacesWithLists();
      return made;
    },
  };
}
