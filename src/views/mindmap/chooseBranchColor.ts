/*
 * Starts the dropdown with the branch's present colour and applies the chosen one to the whole
 * branch; when the dialog gives back no colour, nothing changes.
 */
import type { Entry } from '@/shared/records/entry';
import { VoxnikUiColorSelectDialog } from '@/ui/colors/VoxnikUiColorSelectDialog';
import type { Mindmap } from './createMindmap';

/** Opens the choice of colours beside the given element. */
export async function chooseBranchColor(mindmap: Mindmap, entry: Entry, toggleElement: Element): Promise<void> {
  const dialog = VoxnikUiColorSelectDialog({ initialColor: mindmap.colorOf(entry) });
  const color = await dialog.open({ mode: 'dropdown', toggleElement });
  if (color) mindmap.setColor(entry, color.colorHex);
}
