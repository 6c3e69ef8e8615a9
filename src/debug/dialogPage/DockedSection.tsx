import { DockedEntriesService } from '@/entries/docked/DockedEntriesService';
import { VoxnikDockedEntries } from '@/entries/docked/VoxnikDockedEntries';
import { GlobalSearchDialog } from '@/entries/search/searchDialog';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow as Row } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection as Section } from '@/ui/lists/VoxnikUiListSection';

export const DockedSection = () => (
  <Section header="Docked entries">
    <DialogToggle
      mode="modal"
      open={() => GlobalSearchDialog({ resolveWithEntry: true })}
      onResult={entry => entry && DockedEntriesService().add(entry)}
    >
      {toggle => <Row {...toggle} title="Find an entry and dock it" disclosure />}
    </DialogToggle>
    <VoxnikDockedEntries />
  </Section>
);
