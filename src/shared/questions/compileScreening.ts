import type { EntryTest } from '../filters/compileTerm';
import type { EntryQuestion } from '../requests/entryRequests';

/** Which entries a question considers at all, before its filter: the rule on the trash, and those left out by name. */
export function compileScreening({ allowDeprecated, onlyDeprecated, excludeListEntryUUIDs }: EntryQuestion): EntryTest {
  const excluded = new Set(excludeListEntryUUIDs);
  return entry =>
    (entry.deprecated_at ? !!allowDeprecated : !(allowDeprecated && onlyDeprecated)) && !excluded.has(entry.uuid);
}
