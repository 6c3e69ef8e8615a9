/*
 * Draws a link button with the number of selected entries that opens the sheet of actions for
 * them, reading the count from the shared logic at each drawing.
 */
import { t } from '@/localization/t';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { Button } from '@/ui/buttons/Button';
import type { SelectedEntries } from './SelectedEntriesLogic';
import { VoxnikSelectedEntriesActionSheet } from './VoxnikSelectedEntriesActionSheet';

/** Shown only for two or more selected entries, since opening an entry's details selects it. */
export function SelectionButton({ logic }: { logic: SelectedEntries }) {
  const count = logic.count$.getValue();
  if (count < 2) return null;
  // Used as the label in either case, since on mobile the button itself shows just the bare
  // number, such as 3.
  const words = t('LIST_ENTRIES.NUMBER_OF_ENTRIES_SELECTED', { count });
  return (
    <VoxnikSelectedEntriesActionSheet logic={logic} preferredDropdownPositionX="right">
      {toggle => (
        <Button
          {...toggle}
          kind="link"
          class="voxnik-selection-button"
          icon="vx vx-box-main-checked"
          aria-label={words}
          keep-entry-details-open-on-click
        >
          {voxnikIsOnMobile ? count : words}
        </Button>
      )}
    </VoxnikSelectedEntriesActionSheet>
  );
}
