import type { OAuthClient, Organization, OrganizationUser } from '../records/access';
import type { Background } from '../records/list';
import type { User } from '../records/user';
import type { OAuthClientDetails, OAuthCredentials } from './hostedOnlyRequests';
import type { Bytes } from './request';

type Shape<Answer, Body = undefined, Query = undefined> = { answer: Answer; body: Body; query: Query };
type Counts<Key extends string> = Record<Key, number>;
type OfList<Key extends string> = Shape<({ listId: number; listName: string } & Counts<Key>)[]>;
type LostUsers = { date: string; minActivities: number };

/** The back office's requests, by method and path below "/api/internal/". Only the hosted service answers them. */
export interface InternalRequests {
  'GET admin/summary': Shape<Counts<'users'>>;
  'DELETE users/:userId/twofactor/setup': Shape<User>;

  'GET admin/user-activity-info-from-date': Shape<
    Counts<'active' | 'inactive' | 'deprecated'>,
    undefined,
    { date: string }
  >;
  'GET admin/lost-users': Shape<Counts<'lostUsers'>, undefined, LostUsers>;
  'GET admin/lost-users/csv': Shape<Bytes, undefined, LostUsers>;
  'GET admin/general-count-data': Shape<Counts<'workspaces' | 'emptyWorkspaces' | 'lists' | 'entries'>>;
  'GET admin/emails-grouped-by-domain': Shape<{ domainName: string; domainCount: number }[]>;
  'GET admin/lists-grouped-by-member-count': Shape<Counts<'listCount' | 'accessCount'>[]>;
  'GET admin/lists-sorted-by-file-data': OfList<'fileCount' | 'aggregatedSize'>;
  'GET admin/lists-sorted-by-entry-count': OfList<'entryCount'>;
  'GET admin/workspaces-grouped-by-member-count': Shape<Counts<'workspaceCount' | 'accessCount'>[]>;
  'GET admin/count-workspaces-grouped-by-list-count': Shape<Counts<'workspaceCount' | 'listCount'>[]>;
  'GET admin/count-workspace-accesses-grouped-by-owner': Shape<
    { userId: number; userFullname: string; workspaceCount: number }[]
  >;
  'GET admin/workspaces-sorted-by-entry-count': Shape<
    { workspaceId: number; workspaceName: string; entryCount: number }[]
  >;
  'POST admin/retention': Shape<
    { dateInInternalFormat: string; days: Counts<'count'>[] }[],
    { language?: string; abTestFilter?: { testKey: string; groupKey: string | null } }
  >;

  'GET admin/backgrounds': Shape<Background[]>;
  'POST admin/backgrounds': Shape<Background, Partial<Background>>;
  'PUT admin/backgrounds/:backgroundId': Shape<Background, Partial<Background>>;
  'DELETE admin/backgrounds/:backgroundId': Shape<unknown>;

  'GET admin/oauth/first-party-clients': Shape<OAuthClient[]>;
  'POST admin/oauth/first-party-clients': Shape<OAuthCredentials, OAuthClientDetails>;

  'GET admin/organizations': Shape<
    { total: number; organizations: (Pick<Organization, 'id' | 'name'> & { owner: Pick<User, 'emails'> })[] },
    undefined,
    { skip?: number; email?: string }
  >;
  'GET admin/organizations/:organizationId': Shape<Pick<Organization, 'id' | 'name'> & { users: OrganizationUser[] }>;
}
