import type { OAuthClient, Organizations, OrganizationUser, OwnAccess, Webhook } from '@/shared/records/access';
import type { AllId, IsoTime, WrittenResourceTag } from '@/shared/records/base';
import type { Background, WorkspaceWithLists } from '@/shared/records/list';
import type { User } from '@/shared/records/user';
import type { OAuthCredentials } from '@/shared/requests/oAuthRequests';
import type { AnswerOf, BodyOf, RequestName } from '@/shared/requests/requests';
import type { SyncStatus } from './events';
import type { ListSynchronization } from '../resources/ListSynchronization';
import type { InList } from './resources';

interface Command<Params = void, Answer = void> {
  params: Params;
  answer: Answer;
}

/** Hands its parameters to the server and the server's answer back. */
type Forwarded<Name extends RequestName> = Command<BodyOf<Name>, AnswerOf<Name>>;

/**
 * Without `discardUnsentChanges`, signing out, or in as somebody else, fails with `UNSENT_CHANGES` while changes wait
 * that cannot be saved, or while the page has texts that were begun and not saved.
 */
type Consent = { discardUnsentChanges?: boolean; hasTextDrafts?: boolean };
type InOrganization = { organizationId: number };
type OfClient = { clientId: OAuthClient['id'] };

export interface OAuthClientParams {
  name: string;
  redirectUri: string;
  isPublic: boolean;
  url?: string | null;
  privacyPolicyUrl?: string | null;
  termsOfServiceUrl?: string | null;
}

/** The host's operations that are neither reads of a resource nor queued writes. */
export interface CommandTypes {
  login: Command<BodyOf<'POST auth/login'> & Consent, AnswerOf<'POST auth/login'>>;
  loginViaToken: Command<{ token: string } & Consent, User>;
  register: Forwarded<'POST auth/register'>;
  /** Forgets the user on this device without telling the server. */
  internalLogout: Command<void, null>;
  logout: Command<(NonNullable<BodyOf<'POST auth/logout'>> & Consent) | void, null>;
  clearAccessToken: Command<void, null>;
  changeTimezone: Command<string, User>;
  verifyEmail: Command<
    { emailAllId: AllId; timestamp: string; hash: string },
    AnswerOf<'PUT emails/:emailAllId/verify'>
  >;
  setEmailToPrimary: Command<{ emailId: number }, AnswerOf<'PUT emails/:emailAllId/setToPrimary'>>;
  completePasswordReset: Forwarded<'PUT auth/passwordreset/finish'>;
  registerDevice: Forwarded<'POST users/me/devices'>;
  setLanguage: Command<string, string>;
  addResourceTags: Command<WrittenResourceTag[], null>;
  removeResourceTags: Command<WrittenResourceTag[], null>;

  retryAction: Command;
  dropAction: Command;

  syncAllUserResources: Command<void, null>;
  syncAccesses: Command<void, OwnAccess[]>;
  syncWorkspacesWithLists: Command<void, null>;
  getWorkspacesWithListsForMe: Command<void, WorkspaceWithLists[]>;
  updateRecentlyChangedResourcesOfList: Command<{ listId: number; fromDate: IsoTime }, null>;

  requestSocketRoom: Command<string>;
  releaseSocketRoom: Command<string>;
  isSocketRoomActive: Command<string, boolean>;
  reconnect: Command;
  disconnect: Command;
  checkConnection: Command<void, boolean>;

  createListSynchronization: Command<InList>;
  deleteListSynchronization: Command<InList>;
  getListSynchronization: Command<InList, ListSynchronization | undefined>;
  getAllListSynchronizations: Command<void, Record<number, ListSynchronization>>;
  isListAvailableOffline: Command<InList, boolean>;
  triggerListSynchronization: Command<InList>;
  startBackgroundSynchronization: Command;
  triggerBackgroundSynchronization: Command;
  ensureListSynchronizations: Command<{ listIds: number[] }>;
  getSyncStatus: Command<void, SyncStatus>;

  clearOfflineStorage: Command<{ discardUnsentChanges?: boolean } | void>;
  getSizeOfStorageInBytes: Command<void, number>;
  isIndexedDBSupported: Command<void, boolean>;
  closeIndexedDB: Command;

  getDefaultBackground: Command<{ dark?: boolean } | void, Background | undefined>;
  getBackground: Command<{ backgroundId: number }, Background>;

  getOrganizations: Command<void, Organizations>;
  getOrganizationUsers: Command<InOrganization, OrganizationUser[]>;
  createOrganizationUser: Command<InOrganization & { name: string; email: string }, OrganizationUser>;
  deleteOrganizationUser: Command<InOrganization & { userId: number }, unknown>;
  confirmOrganizationInvite: Forwarded<'POST organization-invites/confirm'>;
  getOrganizationAcquisition: Command<
    InOrganization & { hash: string },
    AnswerOf<'GET users/me/organization-acquisition/:acquiringOrganizationId/:hash'>
  >;
  confirmOrganizationAcquisition: Forwarded<'POST users/me/organization-acquisition/confirm'>;

  getOAuthAuthorizationRequestData: Command<{ requestKey: string }, AnswerOf<'GET oauth/requestData/:requestKey'>>;
  authorizeOAuthRequest: Forwarded<'POST oauth/authorize'>;
  getOAuthClientsWithAccessToSelf: Command<void, OAuthClient[]>;
  disconnectOAuthClientAccess: Command<OfClient, unknown>;
  getOAuthClientsForSelf: Command<void, OAuthClient[]>;
  registerOAuthClient: Command<OAuthClientParams, OAuthCredentials>;
  updateOAuthClient: Command<OfClient & Partial<OAuthClientParams>, OAuthClient>;
  deleteOAuthClient: Command<OfClient, unknown>;
  resetOAuthClientSecret: Command<OfClient, OAuthCredentials>;

  getExternalOembedSnippet: Forwarded<'POST oembed'>;
  getWebhooksForList: Command<number, Webhook[]>;
  createThirdPartyWebhook: Command<
    { provider: string; locale?: string; userId: number; listId: number; triggerType: number; url: string },
    Webhook
  >;
  getThirdPartyWebhook: Command<number, Webhook>;
  deleteThirdPartyWebhook: Command<number, unknown>;
}

export type CommandName = keyof CommandTypes;
export type CommandParams<C extends CommandName> = CommandTypes[C]['params'];
export type CommandAnswer<C extends CommandName> = CommandTypes[C]['answer'];

/** The host's side of every command. */
export type Commands = {
  [C in CommandName]: (params: CommandParams<C>) => CommandAnswer<C> | Promise<CommandAnswer<C>>;
};
