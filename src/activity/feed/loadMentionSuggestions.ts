import { uniqBy } from 'es-toolkit';
import type { List } from '@/shared/records/list';
import { VoxnikStore } from '@/shell/services';
import type { Suggestion } from '@/ui/autocomplete/suggestions';
import { hasPermissions } from '@/ui/permissions/hasPermissions';

/** The people of the list, then those of its workspace if the user may know them. */
export async function loadMentionSuggestions({ id: listId, workspaceId }: List): Promise<Suggestion[]> {
  const voxnik = VoxnikStore();
  const knowsWorkspace = hasPermissions({ workspaceId, permissions: ['getWorkspaceAccesses'] });
  const groups = await Promise.all([
    voxnik.listUsers({ listId }).load(),
    knowsWorkspace ? voxnik.workspaceUsers({ workspaceId }).load() : [],
  ]);
  return uniqBy(groups.flat(), user => user.id).flatMap(({ fullname, username }) =>
    username ? { key: `${fullname} (${username})`, value: username } : [],
  );
}
