import { loader } from '@/shell/loader';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';

export const RichTextEditorDialog = lazyDialog(
  loader(() => import('./RichTextEditorDialog')),
  module => module.RichTextEditorDialog,
);
