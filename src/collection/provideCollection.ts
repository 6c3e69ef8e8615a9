import { RelationParts } from '@/controls/RelationParts';
import { archiveEntry } from '@/entries/archiveEntry';
import { VoxnikBadge } from '@/entries/card/VoxnikBadge';
import { openEntry } from '@/entries/openEntry';
import { GlobalSearchDialog } from '@/entries/search/searchDialog';
import { lazyComponent } from '@/shell/components/lazyComponent';
import { loader } from '@/shell/loader';
import type { Scope } from '@/shell/Scope';
import {
  BulkOperationService,
  CollectionDialogs,
  CollectionService,
  CollectionServiceSelectedEntries,
  GlobalAddEntryService,
} from '@/shell/services';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { registerMenuRow } from '@/ui/menus/menuRows';
import { viewShortcutScopes } from '@/ui/shortcuts/viewShortcutScopes';
import { VoxnikAddItemControl } from './addItem/VoxnikAddItemControl';
import { createBulkOperations } from './bulk/createBulkOperations';
import { createGlobalAddEntry } from './quickAdd/createGlobalAddEntry';
import { GlobalAddEntryDialog } from './quickAdd/quickAddDialog';
import { createSelections } from './state/createSelections';
import { OpenList } from './state/OpenList';

const dialogs = {
  MoveEntriesDialog: lazyDialog(
    loader(() => import('./bulk/MoveEntriesDialog')),
    module => module.MoveEntriesDialog,
  ),
};

const ListArchiveDialog = lazyDialog(
  loader(() => import('./archive/ListArchiveDialog')),
  module => module.ListArchiveDialog,
);

const TaskProgressBar = lazyComponent(
  loader(() => import('@/entries/tasks/VoxnikTaskProgressBar')),
  module => module.VoxnikTaskProgressBar,
);

export function provideCollection(scope: Scope): void {
  CollectionService.provide(() => new OpenList());
  CollectionServiceSelectedEntries.provide(() => createSelections(scope, CollectionService()));
  BulkOperationService.provide(createBulkOperations);
  CollectionDialogs.provide(() => dialogs);
  RelationParts.provide(() => ({
    Badge: VoxnikBadge,
    AddItemControl: VoxnikAddItemControl,
    TaskProgressBar,
    openEntry,
    archiveEntry,
    GlobalSearchDialog,
  }));
  viewShortcutScopes.add('listViewShortcutScope');
  GlobalAddEntryService.provide(createGlobalAddEntry);
  registerMenuRow('addEntry', ({ list }) => GlobalAddEntryDialog({ selectedList: list }));
  registerMenuRow('listArchive', ListArchiveDialog);
}
