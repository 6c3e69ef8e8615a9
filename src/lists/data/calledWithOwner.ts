import { countBy } from 'es-toolkit';

interface Folder {
  id: number;
  name: string;
  created_by: number;
}

/**
 * Everybody has a folder "My Lists". So wherever several folders are listed, somebody else's is called with its owner,
 * unless the person has a role in it and no other folder has the same name.
 */
export function calledWithOwner<Some extends Folder>(
  folders: readonly Some[],
  personId: number | undefined,
  hasRole: (id: number) => boolean,
): Some[] {
  const sharers = countBy(folders, ({ name }) => name);
  return folders.filter(({ id, name, created_by }) => created_by !== personId && (!hasRole(id) || sharers[name]! > 1));
}

export const nameWithOwner = (name: string, owner: string | undefined): string => (owner ? `${name} - ${owner}` : name);
