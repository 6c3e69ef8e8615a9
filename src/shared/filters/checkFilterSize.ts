import { EntryRuleError } from '../entries/EntryRuleError';
import { isRecord } from './getAllFilterTerms';

/** Every term and group is tested on every entry of a list, so there must not be too many. */
export const mostParts = 250;

export function countFilterParts(group: unknown): number {
  if (!isRecord(group)) return 0;
  const terms = Array.isArray(group.TERMS) ? group.TERMS.length : 0;
  return terms + countFilterParts(group.AND) + countFilterParts(group.OR) + 1;
}

export function checkFilterSize(filter: unknown): void {
  if (countFilterParts(filter) > mostParts)
    throw new EntryRuleError('BAD_REQUEST', `A filter has at most ${mostParts} terms and groups.`);
}
