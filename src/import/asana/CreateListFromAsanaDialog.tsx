import { AsanaService } from '@/accounts/connections/AsanaService';
import { ListModelService } from '@/lists/data/ListModelService';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import { newUuid } from '@/shared/uuid';
import { createDialog, type DialogOpener } from '@/ui/dialogs/createDialog';
import { VoxnikListImporters } from '../listImporters';
import { OneListImport, type OutsideList } from '../OneListImport';
import { withPlaceholders } from '../withPlaceholders';

type AsanaItem = OutsideList & { token: string };

async function loadProjects() {
  const { token, workspaces } = await AsanaService.getAsanaWorkspaces();
  return workspaces.map(({ gid, name, projects }) => ({
    id: gid,
    name,
    items: projects.map((project): AsanaItem => ({ id: project.gid, name: project.name, token })),
  }));
}

function importProject(workspace: WorkspaceWithLists, { id, name, token }: AsanaItem): Promise<List[]> {
  const uuid = newUuid();
  return withPlaceholders(workspace, [{ name, uuid }], () =>
    ListModelService.importAsana(workspace.shortId || 'default', {
      asanaProjects: [{ gid: id, uuid }],
      asanaToken: token,
    }),
  );
}

export const CreateListFromAsanaDialog = ({ workspace }: { workspace: WorkspaceWithLists }): DialogOpener<List[]> =>
  createDialog<List[]>({
    title: VoxnikListImporters.ASANA.name,
    isWizard: true,
    body: ({ dialog }) => (
      <OneListImport
        dialog={dialog}
        load={loadProjects}
        failureText="ASANA_IMPORT.CONNECTING_FAILED"
        emptyText="ASANA_IMPORT.NO_PROJECTS"
        importList={project => importProject(workspace, project)}
      />
    ),
  });
