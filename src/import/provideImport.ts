import { loader } from '@/shell/loader';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { registerMenuRow } from '@/ui/menus/menuRows';
import { VoxnikListImporters } from './listImporters';

const ListImportDialog = lazyDialog(
  loader(() => import('./ListImportDialog')),
  module => module.ListImportDialog,
);

export function provideImport(): void {
  registerMenuRow('listImport', ListImportDialog);
  // Without a workspace, the import makes folders for the lists.
  registerMenuRow('wunderlistImport', () => VoxnikListImporters.WUNDERLIST.dialog({}));
  registerMenuRow('msTodoImport', () => VoxnikListImporters.MS_TODO.dialog({}));
  registerMenuRow('asanaImport', VoxnikListImporters.ASANA.dialog);
}
