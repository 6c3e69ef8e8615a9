import { omit, pick } from 'es-toolkit';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { EntryRuleError } from '@/shared/entries/EntryRuleError';
import { buildBoard } from '@/shared/questions/buildBoard';
import { buildGraph } from '@/shared/questions/buildGraph';
import { compileScreening } from '@/shared/questions/compileScreening';
import { completeColumns } from '@/shared/questions/completeColumns';
import { countsOfList, countsPerStage } from '@/shared/questions/listCounts';
import { listViewOrder } from '@/shared/questions/listViewOrder';
import { summarizeTable } from '@/shared/questions/summarizeTable';
import type { KanbanData } from '@/shared/requests/entryAnswers';
import type { OrderBy } from '@/shared/requests/entryRequests';
import { validateParameters } from '@/shared/validateParameters';
import type { HostContext } from '../../core/HostContext';
import type { Loaders } from '../../core/protocol/loads';
import { asAnswer, storeInBackground } from '../fallbacks';
import { count, entryQuestion, recordOrNull } from '../parameters';
import type { LocalEntries } from './LocalEntries';
import { memberIdsOf } from './memberIdsOf';
import { takeInEntries } from './takeInEntries';

type ViewDataLoader = Pick<
  Loaders['LIST_ENTRIES'],
  | 'loadForListView'
  | 'loadForKanbanView'
  | 'loadAggregationsForKanbanView'
  | 'loadAggregationsForTableView'
  | 'loadForGraphView'
>;

const boardSchema = {
  filter: recordOrNull,
  elementIdX: { type: 'number', customCheck: Number.isInteger },
  elementIdY: { type: ['number', 'null'], default: null },
  aggregateParams: recordOrNull,
  orderBy: recordOrNull,
} as const;

const isLive = compileScreening({});

/** What the list, board and table views show of a list, computed as the server computes it. */
export function createViewDataLoader(host: HostContext, local: LocalEntries): ViewDataLoader {
  const { data, rest, isListAvailableOffline } = host;

  async function boardFromCopy(listId: number, question: Parameters<typeof buildBoard>[1] & { orderBy: OrderBy }) {
    await host.ensureListStateIsLoaded(listId);
    try {
      return buildBoard(local.select([{ listId, orderBy: question.orderBy }]).all(), question, {
        ...local.scopeOf(listId),
        columnsOf(field) {
          const stored = data.categorySortOrders(listId).get(field.id)?.sortedCategoryIds ?? [];
          return completeColumns(field, stored, memberIdsOf(data, listId));
        },
      });
    } catch (error) {
      throw error instanceof EntryRuleError ? VoxnikErrorCodes[error.reason] : error;
    }
  }

  function keepColumns(listId: number, board: KanbanData) {
    const keep = (elementId: number, sortedCategoryIds: number[][]) =>
      storeInBackground(
        host.write(draft => {
          const orders = draft.categorySortOrders(listId);
          orders.set({ ...orders.get(elementId), listId, elementId, sortedCategoryIds });
        }, asAnswer),
      );
    keep(board.elementX.id, board.kanbanSortedCategoryIdsX);
    if (board.elementY) keep(board.elementY.id, board.kanbanSortedCategoryIdsY ?? []);
  }

  return {
    async loadForListView({ listId }, given) {
      const { filter, skip, limit, sort, taskData } = validateParameters(given ?? {}, {
        filter: recordOrNull,
        skip: count(0),
        limit: count(100),
        sort: { type: ['object', 'null', 'undefined'] },
        taskData: recordOrNull,
      });
      const taskStyle = taskData !== null;
      if (!isListAvailableOffline(listId)) {
        const body = { filter, skip, limit, sort, taskStyle };
        const answer = await rest('POST lists/:listAllId/entries/filter/list', { params: { listAllId: listId }, body });
        return { ...answer, listEntries: await takeInEntries(host, answer.listEntries, isLive) };
      }
      const sources = [{ listId, filter, orderBy: listViewOrder(sort, taskStyle) }];
      return local.answer(`list ${limit} ${taskStyle}`, sources, skip, () => {
        const tally = local.tally({ listId, filter });
        return {
          listEntries: local.select(sources).page(skip, limit).listEntries,
          countData: countsOfList(tally),
          ...(taskStyle && { countDataPerGroup: countsPerStage(tally) }),
        };
      });
    },

    async loadForKanbanView({ listId }, given) {
      const schema = { ...boardSchema, skipPerCategory: count(0), limitPerCategory: count(100) };
      const body = validateParameters(given, schema);
      if (isListAvailableOffline(listId)) return boardFromCopy(listId, body);
      const board = await rest('POST lists/:listAllId/entries/filter/kanban', { params: { listAllId: listId }, body });
      keepColumns(listId, board);
      return { ...board, kanbanData: await takeInEntries(host, board.kanbanData, isLive) };
    },

    async loadAggregationsForKanbanView({ listId }, given) {
      const { orderBy, ...body } = validateParameters(given, boardSchema);
      if (!isListAvailableOffline(listId)) {
        return rest('POST lists/:listAllId/entries/filter/kanban-aggregations', {
          params: { listAllId: listId },
          body,
        });
      }
      const board = await boardFromCopy(listId, { ...body, orderBy, skipPerCategory: 0, limitPerCategory: 0 });
      return pick(board, ['kanbanCountData', 'kanbanAggregationData']);
    },

    async loadAggregationsForTableView({ listId }, given) {
      const schema = { ...entryQuestion, aggregate: { type: 'object', default: {} } } as const;
      const { loadFromCache, ...body } = validateParameters(given ?? {}, schema);
      if (!loadFromCache && !local.canAnswer(listId, body)) {
        return rest('POST lists/:listAllId/entries/filter/table-aggregations', { params: { listAllId: listId }, body });
      }
      await host.ensureListStateIsLoaded(listId);
      const byId = local.select([{ listId, orderBy: [], allowDeprecated: true }]).all();
      return summarizeTable(byId, body, local.scopeOf(listId));
    },

    async loadForGraphView({ listId }, given) {
      const body = validateParameters(given, { filter: recordOrNull, graphParameters: { type: 'object' } } as const);
      if (!isListAvailableOffline(listId)) {
        const answer = await rest('POST lists/:listAllId/entries/filter/graph', {
          params: { listAllId: listId },
          body,
        });
        return omit(answer, ['list']);
      }
      await host.ensureListStateIsLoaded(listId);
      const { xAxisElementParams, yAxisElementParams: series } = body.graphParameters;
      const question = { filter: body.filter, x: xAxisElementParams[0]!, series };
      return buildGraph(local.select([{ listId, orderBy: [] }]).all(), question, local.scopeOf(listId));
    },
  };
}
