import { putEntry } from '@/shared/entries/WriteContext';
import type { Change } from '../core/change';
import { editEntries, type ListEdit } from '../entries/editEntries';
import { entriesOf } from '../entries/HeldEntries';
import { schemaOf } from '../fields/schemaOf';
import { announceRule, dateFieldOf, occurrences, rules } from './rules';
import { setTimer } from './scheduler';

/**
 * Lets the copy of a list repeat as its original does, from the same positions on. `copyOf` gives the uuid of a field's
 * or entry's copy. A series whose newest entry was not copied stays behind.
 */
export function copySeries(c: Change, sourceId: number, listId: number, copyOf: (uuid: string) => string): void {
  for (const rule of rules(c).all({ listId: sourceId, deprecated_at: null })) {
    const template = entriesOf(c, listId).get(copyOf(rule.template.uuid));
    if (!template) continue;
    const elementId = schemaOf(c, listId).elementByUuid.get(copyOf(dateFieldOf(c, rule).uuid))!.id;
    const own = { id: undefined, listId, elementId, entryId: template.id, template, created_by: c.user?.id };
    const { id: ruleId } = rules(c).insert({ ...rule, ...own });
    const filled = occurrences(c).all({ ruleId: rule.id });
    const copies = occurrences(c).insertAll(
      filled.map(({ sequence, entryUuid }) => ({ ruleId, sequence, entryUuid: copyOf(entryUuid) })),
    );
    const note = (edit: ListEdit) => {
      for (const [index, { id, entryUuid }] of copies.entries()) {
        const occurrence = entriesOf(c, sourceId).get(filled[index]!.entryUuid)?.occurrence;
        const copy = edit.entries.get(entryUuid);
        if (copy && occurrence?.ruleId === rule.id) putEntry(edit, copy, { occurrence: { ...occurrence, id, ruleId } });
      }
    };
    editEntries(c, listId, note, { isQuiet: true });
    announceRule(c, 'create', rules(c).get(ruleId));
  }
  c.afterCommit(() => setTimer(c));
}
