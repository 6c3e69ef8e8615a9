import { table } from '../core/table';

export interface Credentials {
  /** The user's. */
  id: number;
  /** Null for an account that has only outside providers, and for somebody who is only invited. */
  passwordHash: string | null;
  apiKeyHash: string | null;
  sealedApiKey: string | null;
  /** The tokens of other services, as JSON. */
  sealedTokens: string | null;
  sealedTwoFactorSecret: string | null;
  twoFactorSetupExpires: number | null;
  isTwoFactorEnabled: boolean;
  /** The half minute of the last accepted code: no code works twice. */
  lastTwoFactorStep: number;
  backupCodeHashes: string[];
}

export const credentials = table<Credentials, keyof Credentials>('credentials');
