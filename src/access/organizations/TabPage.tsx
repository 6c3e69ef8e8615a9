import type { ComponentChildren } from 'preact';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';

/** Sections of settings below a sentence about them. */
export const TabPage = ({ lead, children }: { lead?: string; children: ComponentChildren }) => (
  <DialogContent>
    <VoxnikUiList>
      <OfflineNotice />
      {lead && (
        <VoxnikUiListSection>
          <VoxnikUiListRow kind="information" multiline title={lead} />
        </VoxnikUiListSection>
      )}
      {children}
    </VoxnikUiList>
  </DialogContent>
);
