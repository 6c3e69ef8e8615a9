import type { List } from '@/shared/records/list';
import { heldAddress } from '../accounts/addresses';
import { authorizeAddress, type OAuthClient, redeemCode, secretOfHandle, tokenHandle } from '../connections/oauthPopup';
import { Refusal } from '../core/Refusal';
import { filledText, flag, optional, text, uuid } from '../core/shapes';
import { checked } from '../http/readInput';
import { openRoute, slowRoute, type SlowCall } from '../http/route';
import { listAsSeenBy } from '../lists/listAsSeenBy';
import { isPhoneApp } from '../outsideSignIn/returnAddress';
import { buildImportedFolders } from './buildImportedFolders';
import { buildImportedLists, type ImportedList, type Importer } from './buildImportedList';
import { importedTaskFields, importMapping, tagsIn } from './importedTaskFields';
import { requireAsana, requireMicrosoft, requireTrello } from './outsideServices';
import { openAsana } from './readAsana';
import { openMicrosoftToDo } from './readMicrosoftToDo';
import { readTrello } from './readTrello';
import { trelloFields } from './trelloFields';

const token = filledText(20_000);
const outsideId = filledText(1000);
const someItems = {
  type: 'array',
  customCheck: (items: unknown[]) => items.length > 0 && items.length <= 1000,
} as const;

type OwnImport = Omit<ImportedList, 'workspaceId'>;

async function importInto(c: Importer & { workspace: { id: number } }, orders: readonly OwnImport[]): Promise<List[]> {
  const workspaceId = c.workspace.id;
  const made = await buildImportedLists(
    c,
    orders.map(order => ({ ...order, workspaceId })),
  );
  return made.map(list => listAsSeenBy(c, c.user.id, list));
}

/** The first visit leads on to the service, which sends the popup back with its answer. */
async function signInThere(
  c: SlowCall<'GET users/me/oauth/asana' | 'GET users/me/oauth/mstodo'>,
  client: OAuthClient,
  scope: string,
  messageOf: (accessToken: string) => string,
) {
  const answer = c.query({ state: optional(text(4000)), code: optional(text(4000)) });
  if (!answer.state) return { text: '', redirectTo: authorizeAddress(c, client, { scope }) };
  const { access_token } = await redeemCode(c, client, answer);
  return { text: 'Connected. You can close this window.', messageToOpener: messageOf(access_token) };
}

const microsoftScope = 'https://graph.microsoft.com/Tasks.Read';
const microsoftShape = { token, includeCompletedTasks: flag } as const;

function microsoftOrders(
  c: Importer,
  { token: handle, includeCompletedTasks }: { token: string; includeCompletedTasks: boolean },
  folders: readonly object[],
): OwnImport[] {
  const service = openMicrosoftToDo(c, secretOfHandle(c, handle));
  const mapping = importMapping(c.appType, 'mstodo');
  const shape = { id: outsideId, name: filledText(), uuid: optional(uuid) } as const;
  return folders.map(folder => {
    const { id, ...named } = checked<typeof shape, object>(folder, shape);
    const entries = service.entriesOf(id, { includeCompletedTasks, timezone: c.user.timezone });
    return { ...named, tags: tagsIn(mapping.folder), fields: importedTaskFields(mapping), entries };
  });
}

export const serviceRoutes = [
  openRoute('GET trello', () => ({ text: 'You can close this window.' })),

  slowRoute('POST workspaces/:workspaceAllId/lists/import/trello', async c => {
    const { trelloBoards, trelloToken } = c.body({ trelloBoards: someItems, trelloToken: token });
    requireTrello(c);
    const orders: OwnImport[] = [];
    for (const board of trelloBoards) {
      const { id, name, uuid: listUuid } = checked(board, { id: outsideId, name: filledText(), uuid });
      const { entries, ...labels } = await readTrello(c, { token: trelloToken, boardId: id });
      orders.push({ name, uuid: listUuid, entries, ...trelloFields(c.appType, labels) });
    }
    return importInto(c, orders);
  }),

  slowRoute(
    'GET users/me/oauth/asana',
    c =>
      signInThere(
        c,
        requireAsana(c).client,
        'users:read workspaces:read projects:read tasks:read attachments:read',
        accessToken => accessToken,
      ),
    { acceptsCookie: true },
  ),

  slowRoute('POST workspaces/:workspaceAllId/lists/import/asana', async c => {
    const { asanaProjects, asanaToken } = c.body({ asanaProjects: someItems, asanaToken: token });
    const personAt = (address: string) => heldAddress(c, address)?.userId;
    const service = openAsana(c, { token: asanaToken, timezone: c.user.timezone, personAt });
    const mapping = importMapping(c.appType, 'asana');
    const orders: OwnImport[] = [];
    for (const project of asanaProjects) {
      const { gid, uuid: listUuid } = checked(project, { gid: outsideId, uuid });
      const name = await service.nameOf(gid);
      const entries = service.entriesOf(gid);
      orders.push({
        name,
        uuid: listUuid,
        tags: tagsIn(mapping.project),
        fields: importedTaskFields(mapping),
        entries,
      });
    }
    return importInto(c, orders);
  }),

  slowRoute(
    'GET users/me/oauth/mstodo',
    c => signInThere(c, requireMicrosoft(c).client, microsoftScope, accessToken => tokenHandle(c, accessToken)),
    { acceptsCookie: true },
  ),

  slowRoute('POST imports/mstodo/sign-ins', async c => {
    const { returnUrl } = c.body({ returnUrl: filledText() });
    const { protocol, pathname } = URL.canParse(returnUrl) ? new URL(returnUrl) : { protocol: ':', pathname: '' };
    if (pathname !== '/integrations/mstodo' || !isPhoneApp(protocol, new URL(c.settings.publicUrl)))
      throw new Refusal('BAD_REQUEST', 'REFUSALS.SIGN_IN_ELSEWHERE', { address: c.settings.publicUrl });
    const returnTo = `${protocol}//${pathname}`;
    return { url: authorizeAddress(c, requireMicrosoft(c).client, { scope: microsoftScope, returnTo }) };
  }),

  slowRoute('POST imports/mstodo/tokens', async c => {
    const { access_token } = await redeemCode(
      c,
      requireMicrosoft(c).client,
      c.body({ state: text(4000), code: text(4000) }),
    );
    return { token: tokenHandle(c, access_token) };
  }),

  slowRoute('GET imports/mstodo/data', async c => {
    const { token: handle } = c.query({ token });
    const folders = await openMicrosoftToDo(c, secretOfHandle(c, handle)).lists();
    // The service tells nobody which lists its app shows in groups.
    return folders.length ? [{ id: 'all', name: 'Microsoft To Do', folders }] : [];
  }),

  slowRoute('POST workspaces/:workspaceAllId/lists/import/mstodo', async c => {
    const { folders, ...options } = c.body({ ...microsoftShape, folders: someItems });
    return importInto(c, microsoftOrders(c, options, folders));
  }),

  slowRoute('POST workspaces/import/mstodo', async c => {
    const { groups, ...options } = c.body({ ...microsoftShape, groups: someItems });
    const tags = tagsIn(importMapping(c.appType, 'mstodo').group);
    return buildImportedFolders(
      c,
      groups.map(group => {
        const { folders, ...named } = checked(group, { name: filledText(), uuid, folders: someItems });
        return { ...named, tags, lists: microsoftOrders(c, options, folders) };
      }),
    );
  }),
];
