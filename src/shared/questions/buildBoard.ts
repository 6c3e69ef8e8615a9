import { aggegrateModi } from '../constants/aggregations';
import { elementCategoryOf } from '../constants/elementCategories';
import { EntryRuleError } from '../entries/EntryRuleError';
import { compileFilter } from '../filters/compileFilter';
import type { FilterScope } from '../filters/compileTerm';
import type { Element } from '../records/element';
import type { Entry } from '../records/entry';
import type { KanbanData } from '../requests/entryAnswers';
import type { Aggregate, KanbanQuestion } from '../requests/entryRequests';
import { distinctColumns } from './completeColumns';
import { countsOfGroup, groupByFields, groupingKey, type Group } from './groupByFields';
import { summarize } from './summarize';

export interface BoardScope extends FilterScope {
  /** A field's columns in their stored order, completed by `completeColumns`. */
  columnsOf(element: Element): readonly number[][];
}

const fewerIdsFirst = (a: number[], b: number[]) =>
  a.length - b.length || (a.map((id, index) => id - b[index]!).find(Boolean) ?? 0);

/** The stored columns without the combinations that nothing holds any more, then those that entries need besides. */
function arrangeColumns(element: Element, groups: Group[], scope: BoardScope): number[][] {
  const used = groups.map(group => group.values[groupingKey(element)]!).sort(fewerIdsFirst);
  const usedNames = new Set(used.map(String));
  const kept = scope.columnsOf(element).filter(ids => ids.length < 2 || usedNames.has(String(ids)));
  return distinctColumns([...kept, ...used]);
}

function summedField(aggregate: Aggregate | null | undefined, fields: readonly Element[]): Element | undefined {
  if (!aggregate) return undefined;
  const field = fields.find(({ id }) => id === aggregate.elementId);
  const type = field && elementCategoryOf(field)?.name;
  if (type !== 'Number' && type !== 'Formula') console.warn('Aggregation field not found.');
  else if (aggregate.aggregateModus === aggegrateModi.SUM) return field;
  else console.warn('Aggregation mode not supported.', aggregate.aggregateModus);
  return undefined;
}

/** A board of a list's live entries, which are given in the order of its cards. */
export function buildBoard(
  entries: readonly Entry[],
  question: KanbanQuestion & { skipPerCategory: number; limitPerCategory: number },
  scope: BoardScope,
): KanbanData {
  const { elementIdX, elementIdY, skipPerCategory: skip, limitPerCategory: limit } = question;
  function fieldOf(elementId: number) {
    const field = scope.listElements.find(({ id }) => id === elementId);
    if (!field) throw new EntryRuleError('NOT_FOUND', 'This field does not exist.');
    return field;
  }
  const elementX = fieldOf(elementIdX);
  const elementY = elementIdY == null ? null : fieldOf(elementIdY);

  const matching = new Set(entries.filter(compileFilter(question.filter, scope)));
  const groupsOf = (...fields: Element[]) => groupByFields(entries, fields, entry => matching.has(entry));
  const columns = groupsOf(elementX);
  const sections = elementY ? groupsOf(elementY) : [];
  const cells = elementY ? groupsOf(elementX, elementY) : columns;

  const summed = summedField(question.aggregateParams, scope.listElements);
  const sumOf = (some: Entry[]) => summarize(some, summed!, aggegrateModi.SUM) ?? 0;
  const sumsOf = (groups: Group[]) =>
    (summed ? groups : []).map(({ values, all, filtered }) => ({
      ...values,
      aggregation: sumOf(all),
      filteredAggregation: sumOf(filtered),
    }));

  return {
    kanbanData: cells.flatMap(cell => cell.filtered.slice(skip, skip + limit)),
    elementX,
    elementY,
    kanbanCountData: {
      total: entries.length,
      filteredTotal: matching.size,
      totalPerSection: sections.map(countsOfGroup),
      totalPerColumn: columns.map(countsOfGroup),
      totalPerCell: cells.map(countsOfGroup),
    },
    kanbanAggregationData: {
      aggregationsPerSection: sumsOf(sections),
      aggregationsPerColumn: sumsOf(columns),
      aggregationsPerCell: sumsOf(cells),
    },
    kanbanSortedCategoryIdsX: arrangeColumns(elementX, columns, scope),
    kanbanSortedCategoryIdsY: elementY ? arrangeColumns(elementY, sections, scope) : [],
  };
}
