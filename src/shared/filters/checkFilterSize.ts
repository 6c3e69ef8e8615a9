import { EntryRuleError } from '../entries/EntryRuleError';
import { isRecord } from './getAllFilterTerms';

/** Each of them is tried on every entry of a list. */
const mostParts = 250;

function partsOf(group: unknown): number {
  if (!isRecord(group)) return 0;
  const terms = Array.isArray(group.TERMS) ? group.TERMS.length : 0;
  return terms + partsOf(group.AND) + partsOf(group.OR) + 1;
}

export function checkFilterSize(filter: unknown): void {
  if (partsOf(filter) > mostParts)
    throw new EntryRuleError('BAD_REQUEST', `A filter has at most ${mostParts} terms and groups.`);
}
