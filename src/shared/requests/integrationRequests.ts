import type { IsoTime } from '../records/base';
import type { ElementData } from '../records/element';
import type { List, Workspace } from '../records/list';
import { ownSession, page, redirect, request, type NoAnswer } from './request';

export interface CsvOptions {
  importMethod: 'csv';
  csvString: string;
  /** "automatic", or the character that separates columns. */
  delimiter: string;
  shouldUseFirstRowAsHeader: boolean;
}

export interface CsvPreview {
  name: string;
  /** The one that was used. */
  delimiter: string;
  header: {
    name: string;
    isPrimary: boolean;
    elementcategory: number;
    elementcategoryName: string;
    elementData: ElementData;
  }[];
  /** By the names of the columns. */
  exampleData: Record<string, unknown>[];
}

/** The placeholder that the page already shows for a list carries this uuid. */
interface Awaited {
  uuid: string;
}

export interface TrelloBoard {
  id: string;
  name: string;
  idOrganization?: string | null;
  selected: boolean;
}

export interface MsTodoFolder {
  id: string;
  name: string;
}

export interface MsTodoGroup {
  id: string;
  name: string;
  folders: MsTodoFolder[];
}

interface MsTodoOptions {
  token: string;
  includeCompletedTasks: boolean;
}

export interface OutsideCalendars {
  provider: string;
  refreshToken: string;
  profile: { id: string; name: string };
  /** A calendar that a list is connected to already carries that list's uuid. */
  calendars: { id: string; name: string; connectedListUUID?: string | null }[];
}

/** The calendar is named by its id, or by its name to have it made. */
interface CalendarChoice {
  provider: string;
  calendarId?: string;
  calendarName?: string;
  refreshToken: string;
  /** Null for all events, past ones too. */
  fromDate: IsoTime | null;
}

/** Imports from other services, and connections to outside calendars. */
export const integrationRequests = {
  'GET connections/callback': redirect<{ state?: string; code?: string }>('anyone'),

  'POST workspaces/:workspaceAllId/lists/import/csv/preview': request<CsvPreview, CsvOptions & { name?: string }>(
    'createListsInWorkspace',
  ),
  'POST workspaces/:workspaceAllId/lists/import/csv': request<List, CsvOptions & { list: Awaited & { name: string } }>(
    'createListsInWorkspace',
  ),
  'POST workspaces/:workspaceAllId/lists/import/wunderlist': request<List[], { wunderlistData: unknown[] }>(
    'createListsInWorkspace',
  ),
  'POST workspaces/import/wunderlist': request<Workspace[], { wunderlistData: unknown[] }>('signedIn'),

  'GET users/me/oauth/calendars/:provider': redirect<{ scope?: string }>('signedIn', ownSession),
  'GET users/me/oauth/calendars/:provider/callback': page<{ scope?: string; state?: string; code?: string }>(
    'signedIn',
    ownSession,
  ),
  'GET connections/:provider/calendars': request<OutsideCalendars, undefined, { refreshToken: string }>(
    'signedIn',
    ownSession,
  ),
  'POST workspaces/:workspaceAllId/connections/calendar': request<
    List,
    CalendarChoice & { listPrototype: Partial<List> & { name: string } }
  >('createListsInWorkspace', ownSession),
  'POST lists/:listAllId/connections/calendar': request<
    NoAnswer,
    CalendarChoice & { titleElementId: number; dateElementId: number; descriptionElementId: number | null }
  >('updateList', ownSession),
  'DELETE lists/:listAllId/connections/calendar': request<NoAnswer>('updateList'),

  /** Trello's own sign-in page may come back here. */
  'GET trello': page('anyone', { base: '' }),
  'POST workspaces/:workspaceAllId/lists/import/trello': request<
    List[],
    { trelloBoards: (TrelloBoard & Awaited)[]; trelloToken: string }
  >('createListsInWorkspace', ownSession),
  'GET users/me/oauth/asana': page<{ state?: string; code?: string }>('signedIn', ownSession),
  'POST workspaces/:workspaceAllId/lists/import/asana': request<
    List[],
    { asanaProjects: ({ gid: string } & Awaited)[]; asanaToken: string }
  >('createListsInWorkspace', ownSession),
  'GET users/me/oauth/mstodo': page<{ state?: string; code?: string }>('signedIn', ownSession),
  /** The page that the phone app shows for this has no session, so it leads back into the app with its answer. */
  'POST imports/mstodo/sign-ins': request<{ url: string }, { returnUrl: string }>('signedIn', ownSession),
  'POST imports/mstodo/tokens': request<{ token: string }, { state: string; code: string }>('signedIn', ownSession),
  'GET imports/mstodo/data': request<MsTodoGroup[], undefined, { token: string }>('signedIn', ownSession),
  'POST workspaces/:workspaceAllId/lists/import/mstodo': request<
    List[],
    MsTodoOptions & { folders: (MsTodoFolder & Awaited)[] }
  >('createListsInWorkspace', ownSession),
  'POST workspaces/import/mstodo': request<Workspace[], MsTodoOptions & { groups: (MsTodoGroup & Awaited)[] }>(
    'signedIn',
    ownSession,
  ),
};
