import { workspaceVisibility } from '@/lists/navigation/workspaceVisibility';
import type { List } from '@/shared/records/list';
import { nextFrame } from '@/shell/timing/nextFrame';

/** Opens the list's folder, and scrolls its row into view. */
export async function revealList({ uuid, workspaceId }: List): Promise<void> {
  if (!workspaceVisibility.get(workspaceId)) await workspaceVisibility.toggle(workspaceId);
  await new Promise<void>(resolve => nextFrame(resolve));
  document.querySelector(`.voxnik-navigation [list-uuid="${CSS.escape(uuid)}"]`)?.scrollIntoView({ block: 'nearest' });
}
