import { tableViewAggregations, tableViewNumberAggregations } from '../constants/aggregations';
import { elementCategoryOf } from '../constants/elementCategories';
import { getPrimaryColumn } from '../entries/getPrimaryColumn';
import { filterListEntries } from '../filters/compileFilter';
import type { FilterScope } from '../filters/compileTerm';
import type { Element } from '../records/element';
import type { Entry } from '../records/entry';
import type { TableAggregations } from '../requests/entryAnswers';
import type { EntryQuestion } from '../requests/entryRequests';
import { compileScreening } from './compileScreening';
import { summarize } from './summarize';

const { EMPTY, NOT_EMPTY } = tableViewAggregations;

/** Texts, lists and records can be filled, and so can a tick box. */
const isFilled = (value: unknown) =>
  value === true ||
  (typeof value === 'string' ? value !== '' : typeof value === 'object' && Object.keys(value ?? {}).length > 0);

function summaryOf(entries: readonly Entry[], listElement: Element, chosen: unknown): [string, number | null] {
  const { uuid } = listElement;
  const type = elementCategoryOf(listElement)?.name;
  if (type === 'Number' || type === 'Formula') {
    return [`${uuid}_number_agg`, summarize(entries, listElement, chosen ?? tableViewNumberAggregations.SUM.id)];
  }
  const column = getPrimaryColumn({ listElement });
  const filled = entries.reduce((count, entry) => count + Number(isFilled(entry[column])), 0);
  if ((chosen ?? NOT_EMPTY.id) === NOT_EMPTY.id) return [`${uuid}_agg`, filled];
  if (chosen === EMPTY.id) return [`${uuid}_agg`, entries.length - filled];
  console.warn('Unknown aggregation:', chosen);
  return [`${uuid}_agg`, 0];
}

/** What a table shows below its columns. Give the entries by id: a sum's last digits depend on their order. */
export function summarizeTable(
  entries: readonly Entry[],
  question: EntryQuestion & { aggregate?: Record<string, unknown> | null },
  scope: FilterScope,
): TableAggregations {
  const considered = entries.filter(compileScreening(question));
  const filtered = filterListEntries({ ...scope, listEntries: considered, filter: question.filter });
  const summariesOf = (some: readonly Entry[]) =>
    Object.fromEntries(scope.listElements.map(field => summaryOf(some, field, question.aggregate?.[field.uuid])));

  const aggregateBefore = summariesOf(considered);
  const aggregateAfter = filtered === considered ? aggregateBefore : summariesOf(filtered);
  const shares = Object.entries(aggregateBefore).map(([key, whole]) => [
    key,
    whole ? Math.round(((aggregateAfter[key] ?? 0) / whole) * 10_000) / 100 || 0 : 100,
  ]);
  return {
    aggregateBefore,
    aggregateAfter,
    aggregatePercent: Object.fromEntries(shares),
    total: considered.length,
    filteredTotal: filtered.length,
  };
}
