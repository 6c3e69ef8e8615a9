import { loader } from '@/shell/loader';
import type { Scope } from '@/shell/Scope';
import {
  BulkOperationService,
  CollectionDialogs,
  CollectionService,
  CollectionServiceSelectedEntries,
  FilterDialogService,
} from '@/shell/services';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { createBulkOperations } from './bulk/createBulkOperations';
import { createFilterDialogService } from './filter/createFilterDialogService';
import { createSelections } from './state/createSelections';
import { OpenList } from './state/OpenList';

const dialogs = {
  MoveEntriesDialog: lazyDialog(
    loader(() => import('./bulk/MoveEntriesDialog')),
    module => module.MoveEntriesDialog,
  ),
};

export function provideCollection(scope: Scope): void {
  CollectionService.provide(() => new OpenList());
  CollectionServiceSelectedEntries.provide(() => createSelections(scope, CollectionService()));
  FilterDialogService.provide(createFilterDialogService);
  BulkOperationService.provide(createBulkOperations);
  CollectionDialogs.provide(() => dialogs);
}
