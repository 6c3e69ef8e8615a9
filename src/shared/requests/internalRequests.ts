/*
 * Types the back office's requests in two tables, divided by the base of their addresses. Each
 * request in both demands the "staff" right: the first table passes it to `request` itself, while
 * the second goes through `forStaff`, which sets the right and the base together. The small
 * generic types at the top build the figures that the statistics answer with.
 */
import type { OAuthClient, Organization, OrganizationUser } from '../records/access';
import type { Background, Workspace } from '../records/list';
import type { AccountRecord } from '../records/user';
import type { OAuthClientDetails, OAuthCredentials } from './oAuthRequests';
import { type Bytes, type NoAnswer, request } from './request';

/**
 * Turns a union of names into required numbers: `Counts<'listCount' | 'accessCount'>` is `{
 * listCount: number; accessCount: number }`.
 */
type Counts<Key extends string> = Record<Key, number>;
/**
 * Already an array, so it is used without `[]`, unlike `Counts`: `OfList<'entryCount'>` is a row
 * of id, name and `entryCount` for each list.
 */
type OfList<Key extends string> = ({ listId: number; listName: string } & Counts<Key>)[];
/**
 * Shared by the count and its CSV download, so both are asked with the same conditions.
 */
type LostUsers = { date: string; minActivities: number };

/** What staff need to know of a folder to hand it to an organization. */
export type TransferableWorkspace = Pick<Workspace, 'id' | 'name' | 'created_by' | 'organizationId'>;

/** All but its id, which the server gives. */
export type EditedBackground = Pick<
  Background,
  'type' | 'theme' | 'colorHex' | 'fileId' | 'previewFileShortId' | 'resourceTags'
> & { style?: number };

/**
 * No argument carries the types, so nothing can be inferred from a call: leave out `Answer` and it
 * becomes `unknown`. A request with a query but no body has to write `undefined` in the second
 * place.
 */
const forStaff = <Answer, Body = undefined, Query = undefined>() =>
  request<Answer, Body, Query>('staff', { base: '/api/internal' });

/** The back office's requests below "/api/v1", among everybody's. */
export const staffRequests = {
  'GET users/find-user-by-email': request<AccountRecord | null, undefined, { email: string }>('staff'),
  'DELETE users/:userId': request<NoAnswer>('staff'),
  'GET users/:userId/workspaces': request<TransferableWorkspace[]>('staff'),
  'PUT workspaces/:workspaceId/organizations/:organizationId': request<Workspace>('staff'),
};

/** The back office's requests below "/api/internal". */
export const internalRequests = {
  'GET admin/summary': forStaff<Counts<'users'>>(),
  'DELETE users/:userId/twofactor/setup': forStaff<AccountRecord>(),

  'GET admin/user-activity-info-from-date': forStaff<
    Counts<'active' | 'inactive' | 'deprecated'>,
    undefined,
    { date: string }
  >(),
  'GET admin/lost-users': forStaff<Counts<'lostUsers'>, undefined, LostUsers>(),
  'GET admin/lost-users/csv': forStaff<Bytes, undefined, LostUsers>(),
  'GET admin/general-count-data': forStaff<Counts<'workspaces' | 'emptyWorkspaces' | 'lists' | 'entries'>>(),
  'GET admin/emails-grouped-by-domain': forStaff<{ domainName: string; domainCount: number }[]>(),
  'GET admin/lists-grouped-by-member-count': forStaff<Counts<'listCount' | 'accessCount'>[]>(),
  'GET admin/lists-sorted-by-file-data': forStaff<OfList<'fileCount' | 'aggregatedSize'>>(),
  'GET admin/lists-sorted-by-entry-count': forStaff<OfList<'entryCount'>>(),
  'GET admin/workspaces-grouped-by-member-count': forStaff<Counts<'workspaceCount' | 'accessCount'>[]>(),
  'GET admin/count-workspaces-grouped-by-list-count': forStaff<Counts<'workspaceCount' | 'listCount'>[]>(),
  'GET admin/count-workspace-accesses-grouped-by-owner':
    forStaff<{ userId: number; userFullname: string; workspaceCount: number }[]>(),
  'GET admin/workspaces-sorted-by-entry-count':
    forStaff<{ workspaceId: number; workspaceName: string; entryCount: number }[]>(),
  'POST admin/retention': forStaff<
    { dateInInternalFormat: string; days: Counts<'count'>[] }[],
    { language?: string; abTestFilter?: { testKey: string; groupKey: string | null } }
  >(),

  'GET admin/backgrounds': forStaff<Background[]>(),
  'POST admin/backgrounds': forStaff<Background, EditedBackground>(),
  'PUT admin/backgrounds/:backgroundId': forStaff<Background, EditedBackground>(),
  'DELETE admin/backgrounds/:backgroundId': forStaff<NoAnswer>(),

  'GET admin/oauth/first-party-clients': forStaff<OAuthClient[]>(),
  'POST admin/oauth/first-party-clients': forStaff<OAuthCredentials, OAuthClientDetails>(),

  'GET admin/organizations': forStaff<
    {
      /**
       * The query has `skip` but no limit, so the caller doesn't choose the length of a page and
       * needs this figure to know when it has reached the end.
       */
      total: number;
      /**
       * The overview carries just the owner's emails; the request for a single organization
       * answers with its `users`.
       */
      organizations: (Pick<Organization, 'id' | 'name'> & { owner: Pick<OrganizationUser, 'emails'> })[];
    },
    undefined,
    { skip?: number; email?: string }
  >(),
  'GET admin/organizations/:organizationId': forStaff<
    Pick<Organization, 'id' | 'name'> & { users: OrganizationUser[] }
  >(),
};

/**
 * Derived from the table, so it follows every change there. The requests in `staffRequests` are
 * not part of it.
 */
export type InternalRequests = typeof internalRequests;
