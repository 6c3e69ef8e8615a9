import { loader } from '@/shell/loader';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { registerMenuRow } from '@/ui/menus/menuRows';

const ListImportDialog = lazyDialog(
  loader(() => import('./ListImportDialog')),
  module => module.ListImportDialog,
);

const loadImporters = loader(async () => (await import('./listImporters')).VoxnikListImporters);

export function provideImport(): void {
  registerMenuRow('listImport', ListImportDialog);
  // Without a workspace, the import makes folders for the lists.
  registerMenuRow(
    'wunderlistImport',
    lazyDialog(loadImporters, importers => () => importers.WUNDERLIST.dialog({})),
  );
  registerMenuRow(
    'msTodoImport',
    lazyDialog(loadImporters, importers => () => importers.MS_TODO.dialog({})),
  );
  registerMenuRow(
    'asanaImport',
    lazyDialog(loadImporters, importers => importers.ASANA.dialog),
  );
}
