import { serverSetup$ } from '@/platform/serverSetup';
import { getAbsolutePath } from '@/platform/url/serverUrls';
import { AuthenticationService } from '@/shell/services';
import { openPostMessagePopup } from '@/ui/popups/openPostMessagePopup';
import { popupSize, readJson, storedToken } from './outsideAccess';

interface Organization {
  id: string;
  name: string;
  displayName?: string;
}

interface OpenBoard {
  id: string;
  name: string;
  idOrganization?: string | null;
  closed: boolean;
}

export type BoardToChoose = Omit<OpenBoard, 'closed'> & { organization: Organization | null };

function ask<Answer>(path: string, token: string): Promise<Answer> {
  const { trelloApiUrl, trelloKey = '' } = serverSetup$.getValue();
  return readJson(`${trelloApiUrl}/1/${path}?${new URLSearchParams({ key: trelloKey, token })}`);
}

const boardsOf = (token: string) => ask<OpenBoard[]>('members/me/boards', token);

/** The boards to which the stored token still opens the way. */
async function findBoards() {
  const token = await storedToken('trello_token');
  const boards = token && (await boardsOf(token).catch(console.warn));
  return boards ? { token, boards } : null;
}

async function openTrelloPopup(): Promise<string> {
  const { trelloUrl = '', trelloKey = '' } = serverSetup$.getValue();
  const query = new URLSearchParams({
    callback_method: 'postMessage',
    return_url: getAbsolutePath('/trello'),
    scope: 'read',
    expiration: '30days',
    name: 'Voxnik',
    key: trelloKey,
    response_type: 'token',
  });
  const token = await openPostMessagePopup({
    ...popupSize,
    url: `${trelloUrl}/1/authorize?${query}`,
    popupName: 'Trello',
    origin: new URL(trelloUrl).origin,
  });
  if (typeof token !== 'string' || !token) throw new Error('No token sent from Trello!');
  await AuthenticationService().changeConnectors({ trello_token: token });
  return token;
}

/** The person's account at Trello, which this page reads by itself. */
export const TrelloService = {
  checkTrelloToken: async (): Promise<boolean> => !!(await findBoards()),
  openTrelloPopup,

  /** Those that are not closed. Asks the person to sign in there first if need be, so call it during a click. */
  async getTrelloBoards(): Promise<{ token: string; boards: BoardToChoose[] }> {
    let found = await findBoards();
    if (!found) {
      const token = await openTrelloPopup();
      found = { token, boards: await boardsOf(token) };
    }
    const { token, boards } = found;
    const open = boards.filter(({ closed }) => !closed);
    const ids = new Set(open.flatMap(({ idOrganization }) => idOrganization ?? []));
    const organizations = await Promise.all(
      [...ids].map(id => ask<Organization>(`organizations/${encodeURIComponent(id)}`, token).catch(() => null)),
    );
    return {
      token,
      boards: open.map(({ closed: _, ...board }) => ({
        ...board,
        organization: organizations.find(each => each?.id === board.idOrganization) ?? null,
      })),
    };
  },
};
