import { isEqual, uniq } from 'es-toolkit';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { counterpartOf, pairFields } from '@/shared/entries/pairFields';
import { liveLabels } from '@/shared/fields/liveLabels';
import type { Element } from '@/shared/records/element';
import { type Entry, valueKey, valueOf } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { FilterTree } from '@/shared/records/view';
import { VoxnikStore } from '@/shell/services';
import type { Mapping } from './loadMapping';

export interface EntriesOfList {
  list: List;
  /** The entries that are meant or, with `shouldMoveAll`, those that are not. */
  listEntryUuids: string[];
  shouldMoveAll?: boolean;
  filter?: FilterTree | null;
}

/** By the uuid of each field with labels: which of them entries bear together. */
export type LabelSets = Record<string, number[][]>;

const labelsOf = (entry: Entry, field: Element) =>
  (valueOf(entry, field, 'categories') ?? []).toSorted((a, b) => a - b);

/** Where all entries of a list are meant, a board's counts tell, since there may be thousands. */
export async function loadLabelSets(chosen: EntriesOfList, fields: Element[]): Promise<LabelSets> {
  const { list, listEntryUuids, shouldMoveAll, filter } = chosen;
  const entries = VoxnikStore().entries({ listId: list.id });
  const named = await entries.loadViaUUID({ uuids: listEntryUuids });
  const staying = shouldMoveAll ? await entries.applyFilter({ listEntries: named, filter }) : [];

  async function setsIn(field: Element): Promise<number[][]> {
    if (!shouldMoveAll) return named.map(entry => labelsOf(entry, field));
    const { kanbanCountData } = await entries.loadAggregationsForKanbanView({ elementIdX: field.id, filter });
    return kanbanCountData.totalPerColumn.flatMap(column => {
      const labels = column[valueKey(field, 'categories')] as number[];
      const left = staying.filter(entry => isEqual(labelsOf(entry, field), labels)).length;
      return Number(column.filteredTotal) > left ? [labels] : [];
    });
  }
  const withLabels = fields.filter(field => elementCategoryOf(field)?.name === 'Categories');
  const sets = withLabels.map(async field => [field.uuid, await setsIn(field)] as const);
  return Object.fromEntries(await Promise.all(sets));
}

/**
 * What entries lose although their fields arrive: the names of labels that the target lacks, and of its fields that take
 * a single label where an entry has several.
 */
export function lostLabels({ isPerfect, suggestionsMap, sourceListElements, targetListElements, labelSets }: Mapping) {
  const map = isPerfect ? pairFields(sourceListElements, targetListElements) : suggestionsMap;
  const labels: string[] = [];
  const singleChoices: string[] = [];
  for (const source of sourceListElements) {
    const target = targetListElements.find(({ uuid }) => uuid === map[source.uuid]);
    if (!target) continue;
    const offered = liveLabels(target);
    const sets = (labelSets[source.uuid] ?? []).map(ids => liveLabels(source).filter(({ id }) => ids.includes(id)));
    for (const label of uniq(sets.flat())) if (!counterpartOf(label, offered)) labels.push(label.name);
    const arrivingIn = (set: typeof offered) => uniq(set.flatMap(label => counterpartOf(label, offered) ?? []));
    if (target.elementData.multiple === false && sets.some(set => arrivingIn(set).length > 1))
      singleChoices.push(target.name);
  }
  return { labels: uniq(labels), singleChoices };
}
