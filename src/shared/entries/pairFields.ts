import { elementCategoryOf } from '../constants/elementCategories';
import type { ResourceTag } from '../records/base';
import type { Category, Element } from '../records/element';
import { EntryRuleError } from './EntryRuleError';

/** From the uuid of a source field to that of the target field that takes its values; null carries nothing over. */
export type FieldMap = Record<string, string | null>;

/** Carries over nothing of these fields. */
export const leaveBehind = (fields: readonly Element[]): FieldMap =>
  Object.fromEntries(fields.map(({ uuid }) => [uuid, null]));

type Tagged = { resourceTags?: ResourceTag[] };

export const shareTag = (a: Tagged, b: Tagged) =>
  a.resourceTags?.some(({ appType, tag }) =>
    b.resourceTags?.some(held => held.appType === appType && held.tag === tag),
  );

/** Labels belong to their field: each becomes the other field's label with the same tag, else with the same name. */
export const counterpartOf = (label: Category, offered: readonly Category[]): Category | undefined =>
  offered.find(other => shareTag(label, other)) ?? offered.find(other => other.name === label.name);

export function canCarry(source: Element, target: Element): boolean {
  const type = elementCategoryOf(source)?.name;
  if (source.elementcategory !== target.elementcategory || type === 'Subentries') return false;
  return type !== 'References' || source.elementData.childListUUID === target.elementData.childListUUID;
}

/**
 * Which field of the target list takes each field's values when entries move. A map that somebody chose is checked and
 * stands. Otherwise fields of one type pair up by their tag, then the primary ones, then in their order.
 */
export function pairFields(sources: readonly Element[], targets: readonly Element[], chosen: FieldMap = {}): FieldMap {
  if (Object.keys(chosen).length > 0) return checked(sources, targets, chosen);
  const map: FieldMap = Object.fromEntries(sources.map(({ uuid }) => [uuid, null]));
  const free = new Set(targets);
  for (const belongTogether of [shareTag, (a: Element, b: Element) => a.isPrimary && b.isPrimary, () => true])
    for (const source of sources) {
      const target = map[source.uuid]
        ? undefined
        : [...free].find(t => canCarry(source, t) && belongTogether(source, t));
      if (!target) continue;
      map[source.uuid] = target.uuid;
      free.delete(target);
    }
  return map;
}

function checked(sources: readonly Element[], targets: readonly Element[], chosen: FieldMap): FieldMap {
  const refusal = (problem: string) => new EntryRuleError('BAD_REQUEST', `MOVE_LIST_ENTRIES_TO_LIST: ${problem}`);
  const targetUuids = Object.values(chosen).filter(Boolean);
  if (new Set(targetUuids).size < targetUuids.length) throw refusal('duplicate targetUuid in suggestionsMap');
  const allIn = (elements: readonly Element[], uuids: unknown[]) =>
    uuids.every(uuid => elements.some(element => element.uuid === uuid));
  if (!allIn(sources, Object.keys(chosen)) || !allIn(targets, targetUuids))
    throw refusal('could not find elements referenced by suggestionsMap');
  return chosen;
}
