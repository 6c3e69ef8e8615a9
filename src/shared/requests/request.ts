import type { PermissionName } from '../constants/roles';

/**
 * Who may call. A named permission is needed on the object that the path names: its list, else its workspace, else
 * its organization. With `signedIn` the route itself keeps callers to what is theirs. `staff` implies `ownSession`.
 */
export type RequiredRight = 'anyone' | 'signedIn' | 'staff' | PermissionName;

export interface RequestTraits {
  /** What stands before the path; "/api/v1" unless it is named. */
  base?: '/api/internal' | '/api/scim/v2' | '';
  /** Anybody may call it for a published list, or for a workspace that holds one. */
  orPublished?: boolean;
  /** Closed to API keys and outside apps, which could take the account over with it. */
  ownSession?: boolean;
  /** The body may also be a web form, which any site can make a browser send. */
  takesForm?: boolean;
  /** A browser opens it as an address, and is shown a refusal in words. */
  opens?: 'redirect' | 'page';
}

export interface RequestRule<Answer = unknown, Body = unknown, Query = unknown> extends RequestTraits {
  permission: RequiredRight;
  /** Never set: only carries the types. */
  shape?: { answer: Answer; body: Body; query: Query };
}

export const request = <Answer, Body = undefined, Query = undefined>(
  permission: RequiredRight,
  traits?: RequestTraits,
): RequestRule<Answer, Body, Query> => ({ permission, ...traits });

/** Its answer is the address to which the browser is sent on. */
export const redirect = <Query = undefined, Body = undefined>(permission: RequiredRight, traits?: RequestTraits) =>
  request<string, Body, Query>(permission, { ...traits, opens: 'redirect' });

/** A small page that the server draws itself, such as the last one of a popup. */
export interface ServerPage {
  text: string;
  /** The page is left out, and the browser sent on. */
  redirectTo?: string;
  /** Posted to the window that opened this one, if it shows a page of the server's own. */
  messageToOpener?: string;
}

export const page = <Query = undefined>(permission: RequiredRight, traits?: RequestTraits) =>
  request<ServerPage, undefined, Query>(permission, { ...traits, opens: 'page' });

export const orPublished = { orPublished: true };
export const ownSession = { ownSession: true };

/** Status 204, read as null. */
export type NoAnswer = null;

/** A file instead of JSON. */
export type Bytes = Blob;

export type EmptyBody = Record<string, never> | undefined;

export interface Paging {
  skip?: number;
  limit?: number;
}
