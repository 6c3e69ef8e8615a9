import type { IsoTime } from '@/shared/records/base';
import { table } from '../core/table';

/** People are known by issuer and subject: an address can change, or pass to somebody else. */
export interface ProviderLink {
  id: number;
  uuid: string;
  userId: number;
  provider: string;
  issuer: string;
  subject: string;
  /** The address that the provider stood up for when the link was made. */
  vouchedAddress: string | null;
  created_at: IsoTime;
}

export const providerLinks = table<ProviderLink>('providerLinks', { isRemembered: true });
