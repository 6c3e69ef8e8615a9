import type { OAuthClient } from '@/shared/records/access';
import type { IsoTime } from '@/shared/records/base';
import { table } from '../core/table';

/** Never an answer: `clientRecord` makes that. */
export interface ClientRow extends Omit<OAuthClient, 'isFirstParty' | 'connected_at'> {
  uuid: string;
  /** Null for a first-party client. */
  userId: number | null;
  secretHash: string;
}

interface PendingRequest {
  id: number;
  clientId: number;
  keyHash: string;
  /** With the app's `state`. */
  redirectUri: string;
  prompt: string | null;
  codeChallenge: string | null;
  expires: number;
}

export interface Connection {
  id: number;
  uuid: string;
  grantId: number;
  redirectUri: string;
  codeHash: string;
  codeChallenge: string | null;
  codeExpires: number;
  /** Null until the code is exchanged. */
  refreshHash: string | null;
}

export const clients = table<ClientRow, 'isPublic'>('oAuthClients');
export const pendingRequests = table<PendingRequest>('oAuthRequests');
export const grants = table<{ id: number; userId: number; clientId: number; created_at: IsoTime }>('oAuthGrants');
export const connections = table<Connection>('oAuthConnections');
export const accessTokens = table<{ id: number; connectionId: number; tokenHash: string; expires: number }>(
  'oAuthAccessTokens',
);

export function clientRecord({ uuid, userId, secretHash, ...client }: ClientRow): OAuthClient {
  return { ...client, isFirstParty: userId === null };
}
