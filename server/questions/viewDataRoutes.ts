/*
 * Serves the data behind a list's views: a page of entries with counts, a board, aggregations for
 * board and table, and graph series. Each route checks the request body against a shape, reads the
 * entries as the caller sees them and leaves filtering, grouping and counting to shared functions
 * that work on those entries in memory. The board and graph routes keep just the entries that pass
 * isLive, while the list and table routes hand over the trash too and let the question decide.
 */
import { pick } from 'es-toolkit';
import { aggegrateModi } from '@/shared/constants/aggregations';
import { isLive } from '@/shared/entries/EntryTable';
import { isTaskDone } from '@/shared/entries/isTaskDone';
import { compileFilter } from '@/shared/filters/compileFilter';
import { buildBoard } from '@/shared/questions/buildBoard';
import { buildGraph } from '@/shared/questions/buildGraph';
import { compileScreening } from '@/shared/questions/compileScreening';
import { compileSources } from '@/shared/questions/compileSources';
import { countsOfGroup, groupByFields, groupingKey } from '@/shared/questions/groupByFields';
import { countsOfList, countsPerStage, tallyList } from '@/shared/questions/listCounts';
import { listViewOrder } from '@/shared/questions/listViewOrder';
import { summarizeTable } from '@/shared/questions/summarizeTable';
import type { OrderBy } from '@/shared/requests/entryRequests';
import { firstInOrder } from '@/shared/sorting/firstInOrder';
import { Refusal } from '../core/Refusal';
import { count, flag, integer, isRecord, listOf, nullable, oneOf, optional, record, text } from '../core/shapes';
import { filterScopeOf, orderShape, questionShape, visibleEntries } from '../entries/queryEntries';
import { columnOrderOf, keepBoardOrder } from '../fields/columnOrders';
import { openRoute } from '../http/route';
import { checked } from '../http/readInput';
import { listAsSeenBy } from '../lists/listAsSeenBy';
import type { Reader } from './findInList';
import { listScopeOf } from './pageOfSources';

const boardShape = {
  filter: nullable(record),
  elementIdX: integer,
  elementIdY: nullable(integer),
  aggregateParams: nullable(record),
};

const seriesShape = { elementId: integer, aggregateModus: oneOf(Object.values(aggegrateModi)), identifier: text(255) };

/** As the caller sees them, the trash included. */
const entriesById = (c: Reader, listId: number) => visibleEntries(c, listId, []);

/**
 * Both kanban routes come through here, so the aggregations rest on the same live entries as the
 * cards of the board.
 */
const boardOf = (c: Reader, listId: number, orderBy: OrderBy | undefined, question: Parameters<typeof buildBoard>[1]) =>
  buildBoard(visibleEntries(c, listId, orderBy).filter(isLive), question, {
    ...filterScopeOf(c, listId),
    columnsOf: field => columnOrderOf(c, field),
  });

const mostGroups = 10_000;

/**
 * Names a group by its ids whatever their order: 7 gives "7", while [3, 1] and [1, 3] both give
 * "1,3". The sort compares as text, which does no harm because the excluded groups and the
 * entries' own values pass through the same function. flat() builds a new array, so sorting leaves
 * the entry's value untouched.
 */
const groupName = (ids: unknown) => String([ids].flat().sort());

export const viewDataRoutes = [
  openRoute('POST lists/:listAllId/entries/filter/list', c => {
    // What remains in question goes to the screening, the source and the tally alike. Sorting,
    // grouping and paging are taken out here and handled separately below.
    const { sort, taskStyle, groupByElementId, exclude, skip, limit, ...question } = c.body({
      ...questionShape,
      sort: orderShape,
      taskStyle: nullable(flag),
      groupByElementId: nullable(integer),
      exclude: nullable(listOf(group => [group].flat().every(part => ['string', 'number'].includes(typeof part)))),
      skip: nullable(count),
      limit: nullable(count),
    });
    // Checked before any entry is read.
    if ((exclude?.length ?? 0) > mostGroups)
      throw new Refusal('BAD_REQUEST', `A question leaves out at most ${mostGroups} groups.`);
    const listId = c.list.id;
    const scope = listScopeOf(c, listId);
    if (taskStyle && !scope.taskData) throw new Refusal('LIST_HAS_NO_TASK_ELEMENT');
    const field = scope.listElements.find(({ id }) => id === groupByElementId);
    // A null or absent groupByElementId means no grouping; an id that the list lacks is refused.
    if (groupByElementId != null && !field) throw new Refusal('NOT_FOUND', 'REFUSALS.FIELD_DOES_NOT_EXIST');

    const entries = entriesById(c, listId);
    const considered = entries.filter(compileScreening(question));
    const leftOut = new Set(exclude?.map(groupName));
    const isLeftOut = (entry: (typeof entries)[number]) =>
      (taskStyle && leftOut.has(isTaskDone(entry, scope.taskData) ? 'done' : 'todo')) ||
      (field && leftOut.has(groupName(entry[groupingKey(field)] ?? [])));
    // Excluded groups become plain entry uuids, added to those the caller named, so that
    // compileSources needs to know nothing of groups.
    const excludeListEntryUUIDs = [
      ...(question.excludeListEntryUUIDs ?? []),
      ...(leftOut.size ? considered.filter(isLeftOut).map(entry => entry.uuid) : []),
    ];
    const source = { ...question, excludeListEntryUUIDs, listId, orderBy: listViewOrder(sort, !!taskStyle) };

    const { matches, order } = compileSources([source], () => scope);
    // Counts use question and not source, so a group named in exclude still shows its count
    // although its entries are missing from the page.
    const tally = tallyList(entries, question, scope);
    const groups = field && groupByFields(considered, [field], compileFilter(question.filter, scope));
    // The order is needed only as far as the end of the page: skip 20 and limit 10 take the first
    // 30 and cut off 20. A limit of 0 stays 0, since ?? replaces nothing but null and undefined.
    // For the counts per group, taskStyle wins over a field.
    return {
      listEntries: firstInOrder(entries.filter(matches), order, (skip ?? 0) + (limit ?? 100)).slice(skip ?? 0),
      countData: countsOfList(tally),
      countDataPerGroup: taskStyle ? countsPerStage(tally) : groups?.map(countsOfGroup),
      countDataNonDeprecated: question.allowDeprecated
        ? countsOfList(tallyList(entries, { ...question, allowDeprecated: false }, scope))
        : undefined,
    };
  }),

  openRoute('POST lists/:listAllId/entries/filter/kanban', c => {
    const { orderBy, skipPerCategory, limitPerCategory, ...question } = c.body({
      ...boardShape,
      orderBy: orderShape,
      skipPerCategory: nullable(count),
      limitPerCategory: nullable(count),
    });
    const paging = { skipPerCategory: skipPerCategory ?? 0, limitPerCategory: limitPerCategory ?? 100 };
    const board = boardOf(c, c.list.id, orderBy, { ...question, ...paging });
    keepBoardOrder(c, board.elementX, board.kanbanSortedCategoryIdsX);
    // elementIdY may be null, so an empty list stands in where the board has no order for Y.
    keepBoardOrder(c, board.elementY, board.kanbanSortedCategoryIdsY ?? []);
    return board;
  }),

  openRoute('POST lists/:listAllId/entries/filter/kanban-aggregations', c => {
    // No cards are wanted, just the two totals picked below, hence the limit of 0 for each
    // category.
    const board = boardOf(c, c.list.id, null, { ...c.body(boardShape), skipPerCategory: 0, limitPerCategory: 0 });
    return pick(board, ['kanbanCountData', 'kanbanAggregationData']);
  }),

  openRoute('POST lists/:listAllId/entries/filter/table-aggregations', c => {
    const question = c.body({ ...questionShape, aggregate: nullable(record) });
    return summarizeTable(entriesById(c, c.list.id), question, filterScopeOf(c, c.list.id));
  }),

  openRoute('POST lists/:listAllId/entries/filter/graph', c => {
    const { filter, graphParameters } = c.body({ filter: nullable(record), graphParameters: record });
    const axes = checked(graphParameters, {
      xAxisElementParams: listOf(isRecord),
      yAxisElementParams: listOf(isRecord),
    });
    // Exactly 50 series still pass.
    if (axes.yAxisElementParams.length > 50) throw new Refusal('BAD_REQUEST', 'REFUSALS.TOO_MANY_SERIES');
    // The first x axis is the one that is used; further ones are ignored.
    const x = checked(axes.xAxisElementParams[0], { elementId: integer, aggregateInterval: optional(text(20)) });
    const series = axes.yAxisElementParams.map(each => checked(each, seriesShape));
    const entries = entriesById(c, c.list.id).filter(isLive);
    return {
      ...buildGraph(entries, { filter, x, series }, filterScopeOf(c, c.list.id)),
      list: listAsSeenBy(c, c.user?.id, c.list),
    };
  }),
];
