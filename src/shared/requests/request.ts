import type { PermissionName } from '../constants/roles';

/**
 * Who may call. A named permission is needed on the object that the path names: its list, else its workspace, else
 * its organization. With `signedIn` the route itself keeps callers to what is theirs.
 */
export type RequiredRight = 'anyone' | 'signedIn' | PermissionName;

export interface RequestRule<Answer = unknown, Body = unknown, Query = unknown> {
  permission: RequiredRight;
  /** Anybody may call it for a published list, or for a workspace that holds one. */
  orPublished: boolean;
  /** Never set: only carries the types. */
  shape?: { answer: Answer; body: Body; query: Query };
}

export const request = <Answer, Body = undefined, Query = undefined>(
  permission: RequiredRight,
  { orPublished = false } = {},
): RequestRule<Answer, Body, Query> => ({ permission, orPublished });

export const orPublished = { orPublished: true };

/** Status 204, read as null. */
export type NoAnswer = null;

/** A file instead of JSON. */
export type Bytes = Blob;

export type EmptyBody = Record<string, never> | undefined;

export interface Paging {
  skip?: number;
  limit?: number;
}
