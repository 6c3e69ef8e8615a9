import { buildListEmailAddress, type ListAddress } from '@/shared/text/buildListEmailAddress';
import { serverSetup$ } from './serverSetup';

/** At the domain where this server takes in mail. */
export const listEmailAddress = (address: Omit<ListAddress, 'domain'>): string =>
  buildListEmailAddress({ ...address, domain: serverSetup$.getValue().inboundMailDomain ?? '' });
