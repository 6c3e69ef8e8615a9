/*
 * Places the given rows in a single list section inside a dialog's footer, so that the footers of
 * these dialogs share one layout.
 */
import type { ComponentChildren } from 'preact';
import { DialogFooter } from '@/ui/dialogs/DialogFooter';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';

export const FooterRows = ({ children }: { children: ComponentChildren }) => (
  <DialogFooter>
    <VoxnikUiList>
      <VoxnikUiListSection>{children}</VoxnikUiListSection>
    </VoxnikUiList>
  </DialogFooter>
);
