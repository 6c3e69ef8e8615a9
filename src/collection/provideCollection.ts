import { loader } from '@/shell/loader';
import type { Scope } from '@/shell/Scope';
import {
  BulkOperationService,
  CollectionDialogs,
  CollectionService,
  CollectionServiceSelectedEntries,
} from '@/shell/services';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { registerMenuRow } from '@/ui/menus/menuRows';
import { createBulkOperations } from './bulk/createBulkOperations';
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

export function provideCollection(scope: Scope): void {
  CollectionService.provide(() => new OpenList());
  CollectionServiceSelectedEntries.provide(() => createSelections(scope, CollectionService()));
  BulkOperationService.provide(createBulkOperations);
  CollectionDialogs.provide(() => dialogs);
  registerMenuRow('listArchive', ListArchiveDialog);
}
