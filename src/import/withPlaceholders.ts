import { currentApp } from '@/lists/actions/currentApp';
import { eventBus } from '@/shared/eventBus';
import type { List, Workspace } from '@/shared/records/list';

/**
 * Shows lists as being built while the server makes them under the same uuids, which replaces them. A failed request takes
 * them away again, and fails.
 */
export async function withPlaceholders<Answer>(
  { id: workspaceId }: Pick<Workspace, 'id'>,
  named: readonly Pick<List, 'name' | 'uuid'>[],
  send: () => Promise<Answer>,
): Promise<Answer> {
  const resourceTags = [{ appType: currentApp().type, tag: 'list', isOwner: true }];
  const placeholders = named.map(
    ({ name, uuid }) => ({ name, uuid, workspaceId, isBuilding: true, resourceTags, settings: {} }) as unknown as List,
  );
  for (const list of placeholders) eventBus.emit('voxnik-list-added', { list });
  try {
    return await send();
  } catch (error) {
    for (const list of placeholders) eventBus.emit('voxnik-list-removed', { list });
    throw error;
  }
}
