import { serverSetup$ } from '@/platform/serverSetup';
import { getAbsolutePath } from '@/platform/url/serverUrls';
import { globals } from '@/shell/globals';
import { AuthenticationService } from '@/shell/services';
import { openPostMessagePopup } from '@/ui/popups/openPostMessagePopup';
import { popupSize, readJson, storedToken } from './outsideAccess';

interface Named {
  gid: string;
  name: string;
}

export type AsanaWorkspace = Named & { projects: Named[] };

interface Answer<Data> {
  data: Data;
  next_page?: { offset?: string } | null;
}

const ask = <Data>(path: string, token: string, query: Record<string, string> = {}): Promise<Answer<Data>> =>
  readJson(`${serverSetup$.getValue().asanaUrl}/api/1.0/${path}?${new URLSearchParams(query)}`, {
    authorization: `Bearer ${token}`,
  });

const workspacesOf = async (token: string) => (await ask<{ workspaces: Named[] }>('users/me', token)).data.workspaces;

/** Ends the loading in case the service never reports a last page. */
const MOST_PAGES = 50;

async function projectsIn(workspace: Named, token: string): Promise<Named[]> {
  const projects: Named[] = [];
  const query = { workspace: workspace.gid, archived: 'false', limit: '100' };
  let offset: string | undefined;
  for (let page = 0; page < MOST_PAGES; page++) {
    const answer = await ask<Named[]>('projects', token, { ...query, ...(offset && { offset }) });
    projects.push(...answer.data);
    offset = answer.next_page?.offset;
    if (!offset) break;
  }
  return projects;
}

async function findWorkspaces() {
  const token = await storedToken('asana_token');
  const workspaces = token && (await workspacesOf(token).catch(console.warn));
  return workspaces ? { token, workspaces } : null;
}

/** The server signs the person in there. It knows the popup by its cookie alone, so only this page stores the token. */
async function openAsanaPopup(): Promise<string> {
  const token = await openPostMessagePopup({
    ...popupSize,
    url: getAbsolutePath('/api/v1/users/me/oauth/asana'),
    popupName: 'Asana',
    origin: new URL(globals.serverUrl).origin,
  });
  if (typeof token !== 'string' || !token) throw new Error('Token was empty');
  await AuthenticationService().changeConnectors({ asana_token: token });
  return token;
}

/** The person's account at Asana, which this page reads by itself. */
export const AsanaService = {
  checkAsanaToken: async (): Promise<boolean> => !!(await findWorkspaces()),
  openAsanaPopup,

  /** Those with open projects. Asks the person to sign in there first if need be, so call it during a click. */
  async getAsanaWorkspaces(): Promise<{ token: string; workspaces: AsanaWorkspace[] }> {
    let found = await findWorkspaces();
    if (!found) {
      const token = await openAsanaPopup();
      found = { token, workspaces: await workspacesOf(token) };
    }
    const { token } = found;
    const workspaces = await Promise.all(
      found.workspaces.map(async each => ({ ...each, projects: await projectsIn(each, token) })),
    );
    return { token, workspaces: workspaces.filter(({ projects }) => projects.length > 0) };
  },
};
