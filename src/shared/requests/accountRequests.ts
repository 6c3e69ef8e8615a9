import type { Edit } from '../edits/Edit';
import type { RoleId } from '../constants/roles';
import type { Access, AccessesWithHolders, AccessWithHolders, Organizations, OwnAccess } from '../records/access';
import type { IsoTime } from '../records/base';
import type { ServerSetup } from '../records/ServerSetup';
import type { BackgroundChoice, DeviceType, PublicUser, User, UserSettings, UserTokens } from '../records/user';
import { ownSession, redirect, request, type EmptyBody, type NoAnswer } from './request';

export type ProfileChanges = Partial<
  Pick<
    User,
    | 'fullname'
    | 'username'
    | 'initials'
    | 'description'
    | 'imageLink'
    | 'trello_token'
    | 'timezone'
    | 'isImagePreferred'
  >
>;

export interface Registration {
  fullname: string;
  /** Absent for an invitation, which `passedUrlParams` then names. */
  email?: string;
  password: string;
  timezone?: string;
  passedUrlParams?: { verify?: string; hash?: string; timestamp?: string; language?: string };
}

export interface NewAccess {
  uuid?: string;
  userId?: number | null;
  /** Needed as well for somebody with whom the caller shares nothing yet, since `userId` can be guessed. */
  userUuid?: string;
  groupId?: number | null;
  roleId?: RoleId;
}

/** When each kind of a user's records last changed, removals included. */
export type UserChangeTimes = Record<
  'notifications' | 'accesses' | 'workspaces' | 'lists' | 'userViews' | 'userTags' | 'userTagAssignments',
  IsoTime | null
>;

/** Each start of the server on its data has a name of its own. */
export interface ServerStart {
  name: string;
  /** The time of the last change that the data held then. */
  after: IsoTime;
}

interface Invitation {
  name?: string;
  email: string;
  roleId?: RoleId;
}

/** The mail to a member who has not joined yet may have been lost. */
interface RepeatedInvitation {
  userId: number;
}

interface Device {
  deviceToken: string;
  operatingSystem: string;
}

interface NewPassword {
  newPassword: string;
  newPasswordConfirmation: string;
}

export interface OutsideSignIn {
  redirectUrl?: string;
  language?: string;
  /** Comes back with the answer: by it the page knows a sign-in of its own. */
  nonce?: string;
  /** Set by the server when it has sent the browser on to its public host. */
  moved?: string;
}

type ProviderAnswer = Partial<Record<'state' | 'code' | 'iss' | 'error' | 'user', string>>;

export const accountRequests = {
  'GET setup': request<ServerSetup>('anyone'),

  'POST auth/login': request<
    { user: User; token: string },
    { emailOrUsername: string; password: string; token?: string }
  >('anyone'),
  'GET auth/currentuser': request<User | null, undefined, { setCookie?: boolean }>('anyone'),
  'POST auth/logout': request<NoAnswer, (Partial<Device> & { iframesource?: string }) | undefined>('anyone'),
  'POST auth/hand-over': request<{ ticket: string }>('signedIn', ownSession),
  'POST auth/take-over': request<{ token: string }, { ticket: string; verifier?: string }>('anyone'),
  'POST auth/register': request<User, Registration>('anyone'),
  'GET auth/invitations/:hash': request<NoAnswer>('anyone'),
  'POST auth/passwordreset/init': request<NoAnswer, { email: string }>('anyone'),
  'PUT auth/passwordreset/finish': request<NoAnswer, NewPassword & { userShortId: string; hash: string }>('anyone'),

  /** Ends at `redirectUrl`: with `token` and `didRegister`, or with `errorCode` and, for a second factor, `ticket`. */
  'GET auth/:provider': redirect<OutsideSignIn>('anyone'),
  'GET auth/:provider/callback': redirect<ProviderAnswer>('anyone'),
  'POST auth/:provider/callback': redirect<undefined, ProviderAnswer>('anyone', { takesForm: true }),
  'POST auth/second-factor': request<{ token: string }, { ticket: string; token?: string }>('anyone'),
  'DELETE users/me/providers/:providerUUID': request<User>('signedIn', ownSession),

  'PUT emails/:emailAllId/verify': request<{ user: User; token?: string }, { timestamp: string; hash: string }>(
    'anyone',
  ),
  'POST emails/:emailAllId/resendVerificationEmail': request<NoAnswer, EmptyBody>('signedIn', ownSession),
  'PUT emails/:emailAllId/setToPrimary': request<{ user: User; needNewsletterConfirmation?: boolean }>(
    'signedIn',
    ownSession,
  ),
  'DELETE emails/:emailAllId': request<User>('signedIn', ownSession),
  'POST users/me/emails': request<User, { email: string }>('signedIn', ownSession),
  'GET users/isEmailAvailable': request<boolean, undefined, { query: string }>('signedIn'),

  'GET users/me': request<User>('signedIn'),
  'DELETE users/me': request<NoAnswer, { password?: string; reason?: string }>('signedIn', ownSession),
  'PUT users/me/changeProfile': request<{ user: User }, ProfileChanges>('signedIn'),
  'PUT users/me/settings': request<User, Edit<UserSettings>>('signedIn'),
  'PUT users/me/background': request<User, BackgroundChoice & { deviceType: DeviceType }>('signedIn'),
  'PUT users/me/reset-onboarding': request<User>('signedIn'),
  'PUT users/me/accept-terms': request<User, { terms_accepted_at?: IsoTime }>('signedIn'),
  'PUT users/me/accept-privacy-policy': request<User, { privacy_policy_accepted_at?: IsoTime }>('signedIn'),
  'PUT users/me/changeTimezone': request<User, { timezone: string }>('signedIn'),
  'PUT users/me/apikey': request<User>('signedIn', ownSession),
  'PUT users/me/changePassword': request<{ token: string }, NewPassword & { oldPassword?: string | null }>(
    'signedIn',
    ownSession,
  ),
  'PUT users/me/tokens': request<UserTokens, UserTokens>('signedIn', ownSession),
  'GET users/me/twofactor/setup': request<{ secret: string; qrcode: string }>('signedIn', ownSession),
  'PUT users/me/twofactor/setup': request<User, { token: string }>('signedIn', ownSession),
  'DELETE users/me/twofactor/setup': request<User, { token: string }>('signedIn', ownSession),
  'GET users/me/twofactor/backup': request<string[]>('signedIn', ownSession),
  'GET users/me/newsletterStatus': request<boolean>('signedIn'),
  'PUT users/me/newsletterStatus': request<boolean, { newNewsletterStatus: boolean }>('signedIn'),
  'GET users/me/personal-data': request<Record<string, unknown>>('signedIn', ownSession),
  'POST users/me/app-instances': request<User, { appType: string }>('signedIn'),
  'DELETE users/me/app-instances': request<User, { password?: string; appType: string }>('signedIn', ownSession),
  'POST users/me/devices': request<NoAnswer, Device>('signedIn'),
  'DELETE users/me/devices': request<NoAnswer, Pick<Device, 'deviceToken'>>('signedIn'),
  'POST users/me/sendListAddress': request<NoAnswer, { listId: number; hash: string }>('signedIn'),
  'GET users/me/resources-updated-at': request<UserChangeTimes & { serverStarts?: ServerStart[] }>('signedIn'),
  'GET users/me/sync-accesses': request<OwnAccess[]>('signedIn'),
  'GET users/me/matching-accesses/:userAllId': request<{ workspaceIds: number[]; listIds: number[] }>('signedIn'),
  'GET users/me/organizations': request<Organizations>('signedIn'),

  'GET users': request<{ users: PublicUser[] }, undefined, { query?: string; includeSelf?: boolean }>('signedIn'),
  'GET users/:userAllId/public': request<PublicUser>('signedIn'),
  'POST users/:userAllId/invite': request<PublicUser, Invitation>('signedIn'),

  'GET lists/:listAllId/accesses': request<AccessesWithHolders>('getListAccesses'),
  'POST lists/:listAllId/accesses': request<AccessWithHolders, NewAccess>('createListAccesses'),
  'PUT lists/:listAllId/accesses/:accessAllId': request<{ access: Access }, { roleId: RoleId }>('assignRolesInList'),
  /** Everybody may leave; another's access needs `deprecateListAccesses`. */
  'DELETE lists/:listAllId/accesses/:accessAllId': request<{ access: Access }>('getList'),
  'POST lists/:listAllId/invites': request<PublicUser, Invitation | RepeatedInvitation>('createListAccesses'),
  'PUT lists/:listAllId/users/:userAllId/replace': request<
    NoAnswer,
    { replacementUserId: number; replacementUserUuid?: string }
  >('createListAccesses'),

  'GET workspaces/:workspaceAllId/accesses': request<AccessesWithHolders>('getWorkspaceAccesses'),
  'POST workspaces/:workspaceAllId/accesses': request<AccessWithHolders, NewAccess>('createWorkspaceAccesses'),
  'PUT workspaces/:workspaceAllId/accesses/:accessAllId': request<{ access: Access }, { roleId: RoleId }>(
    'assignRolesInWorkspace',
  ),
  /** Everybody may leave; for this request and the next, removing another needs `deprecateWorkspaceAccesses`. */
  'DELETE workspaces/:workspaceAllId/accesses/:accessAllId': request<{ access: Access }>('getWorkspace'),
  'DELETE workspaces/:workspaceAllId/users/:userAllId': request<NoAnswer>('getWorkspace'),
  'POST workspaces/:workspaceAllId/invites': request<PublicUser, Invitation | RepeatedInvitation>(
    'createWorkspaceAccesses',
  ),
};
