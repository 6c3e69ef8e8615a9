import type { EntryTest } from '../filters/compileTerm';
import type { EntryQuestion } from '../requests/entryRequests';

/**
 * Which entries a question considers at all, before its filter: the rule on the trash, and those left out by name. What
 * a move has left behind is not shown as trash: nobody threw it away, and it cannot be restored.
 */
export function compileScreening({ allowDeprecated, onlyDeprecated, excludeListEntryUUIDs }: EntryQuestion): EntryTest {
  const excluded = new Set(excludeListEntryUUIDs);
  const isTrashOnly = allowDeprecated && onlyDeprecated;
  return entry =>
    (entry.deprecated_at ? !!allowDeprecated && !(isTrashOnly && entry.movedTo) : !isTrashOnly) &&
    !excluded.has(entry.uuid);
}
