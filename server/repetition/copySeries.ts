import type { Change } from '../core/change';
import { entriesOf } from '../entries/HeldEntries';
import { schemaOf } from '../fields/schemaOf';
import { announceRule, dateFieldOf, occurrences, rules, writeQuietly } from './rules';
import { setTimer } from './scheduler';

/**
 * Lets the copy of a list repeat as its original does, from the same positions on. `copyOf` gives the uuid of a field's
 * or entry's copy. A series whose newest entry was not copied stays behind.
 */
export function copySeries(c: Change, sourceId: number, listId: number, copyOf: (uuid: string) => string): void {
  const held = entriesOf(c, listId);
  for (const rule of rules(c).all({ listId: sourceId, deprecated_at: null })) {
    const template = held.get(copyOf(rule.template.uuid));
    if (!template) continue;
    const elementId = schemaOf(c, listId).elementByUuid.get(copyOf(dateFieldOf(c, rule).uuid))!.id;
    const own = { id: undefined, listId, elementId, entryId: template.id, template, created_by: c.user?.id };
    const { id: ruleId } = rules(c).insert({ ...rule, ...own });
    for (const { sequence, entryUuid } of occurrences(c).all({ ruleId: rule.id })) {
      const { id } = occurrences(c).insert({ ruleId, sequence, entryUuid: copyOf(entryUuid) });
      const [copy, occurrence] = [held.get(copyOf(entryUuid)), entriesOf(c, sourceId).get(entryUuid)?.occurrence];
      if (copy && occurrence?.ruleId === rule.id)
        writeQuietly(c, listId, [copy], { occurrence: { ...occurrence, id, ruleId } });
    }
    announceRule(c, 'create', rules(c).get(ruleId));
  }
  c.afterCommit(() => setTimer(c));
}
