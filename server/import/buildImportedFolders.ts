import type { Workspace } from '@/shared/records/list';
import { stamp } from '../core/stamp';
import { ownTag } from '../lists/resourceTags';
import { workspaces } from '../lists/tables';
import { createWorkspace, updateWorkspace, whoKnowsWorkspace } from '../lists/workspaceChanges';
import { requireRightToMakeFolders } from '../organizations/belongings';
import { changingReach } from '../sharing/reach';
import { asImporter, buildImportedLists, type ImportedList, type Importer } from './buildImportedList';

export interface ImportedFolder {
  name: string;
  uuid?: string;
  /** In the caller's app; by default those of any new folder. */
  tags?: readonly string[];
  lists: readonly Omit<ImportedList, 'workspaceId'>[];
}

/** New folders with their lists, and `others` in folders that exist. After a failure, nothing of them is left. */
export async function buildImportedFolders(
  server: Importer,
  folders: readonly ImportedFolder[],
  others: readonly ImportedList[] = [],
): Promise<Workspace[]> {
  const made = asImporter(server, c => {
    if (folders.length) requireRightToMakeFolders(c);
    return folders.map(({ name, uuid, tags }) => {
      const resourceTags = tags?.map(tag => ownTag(c, tag));
      return createWorkspace(c, { name: name.slice(0, 255), uuid, ...(resourceTags && { resourceTags }) });
    });
  });
  try {
    const inFolders = folders.flatMap((folder, index) =>
      folder.lists.map(list => ({ ...list, workspaceId: made[index]!.id })),
    );
    await buildImportedLists(server, [...others, ...inFolders]);
    return made;
  } catch (error) {
    asImporter(server, c => {
      for (const { id } of made)
        changingReach(c, whoKnowsWorkspace(c, id), () =>
          updateWorkspace(c, workspaces(c).get(id), { deprecated_at: stamp(c) }),
        );
    });
    throw error;
  }
}
