import { activityTypes } from '@/shared/constants/activityTypes';
import type { IsoTime } from '@/shared/records/base';
import type { ListChangeTimes, Watermark } from '@/shared/requests/entryAnswers';
import { validateParameters } from '@/shared/validateParameters';
import type { ListSetName } from '../../core/engine/createListSets';
import type { Engine } from '../../core/engine/Engine';
import type { ListSynchronization } from '../../core/resources/ListSynchronization';

const PAGE_SIZE = 200;

/** A list's synchronization record, for as long as one run lasts. Both functions throw once the copy has been ended. */
export interface Progress {
  read(): ListSynchronization;
  save(changes: Partial<ListSynchronization>): Promise<void>;
}

/** Brings one kind of records up to the server's change time, unless the copy has come that far already. */
type Step = (changedAt: IsoTime | undefined) => Promise<void>;

type FeedMark = 'nextWatermark' | 'nextDeletionWatermark' | 'nextCommentWatermark';
type TimeMark = Exclude<Extract<keyof ListSynchronization, `next${string}`>, FeedMark>;

interface Page<Item> {
  records: Item[];
  nextWatermark: Watermark | null;
}

const hasReached = (mark: IsoTime | undefined, changedAt: IsoTime | undefined) =>
  mark !== undefined && changedAt !== undefined && Date.parse(changedAt) <= Date.parse(mark);

const checkedWatermark = (watermark: Watermark | null): Watermark =>
  validateParameters(watermark, {
    id: { type: 'number', customCheck: Number.isInteger },
    updated_at: { type: 'string', customCheck: time => !Number.isNaN(Date.parse(time as string)) },
  });

/** The steps of a run. Each saves its watermark after its records, so a run can end anywhere. */
export function listSteps(host: Engine, progress: Progress): Record<keyof ListChangeTimes, Step> {
  const { rest, merges } = host;
  const { listId, excludeDeprecatedBefore } = progress.read();
  const params = { listAllId: listId };
  /**
   * Until the copy is complete the screens read from the server, and what arrives here is no news to them. Another host
   * on the same store may complete it in the middle of this run.
   */
  const audience = () => ({ publish: progress.read().wasSynchronizedAtLeastOnce ? 'all' : 'known' }) as const;

  const feed =
    <Item>(
      mark: FeedMark,
      ask: (page: { watermark?: Watermark; limit: number }) => Promise<Page<Item>>,
      merge: (records: Item[]) => Promise<void>,
    ): Step =>
    async changedAt => {
      if (hasReached(progress.read()[mark]?.updated_at, changedAt)) return;
      for (;;) {
        const { records, nextWatermark } = await ask({ watermark: progress.read()[mark], limit: PAGE_SIZE });
        if (!records.length) return;
        await host.ensureListStateIsLoaded(listId);
        progress.read();
        await merge(records);
        await progress.save({ [mark]: checkedWatermark(nextWatermark) });
        // A page of long records ends early.
        if (records.length < PAGE_SIZE && hasReached(nextWatermark?.updated_at, changedAt)) return;
      }
    };

  const whole =
    (mark: TimeMark, table: ListSetName): Step =>
    async changedAt => {
      if (hasReached(progress.read()[mark], changedAt)) return;
      const { stored } = await host.listSet(table, listId).afresh();
      await stored;
      await progress.save({ [mark]: changedAt });
    };

  const activities = (filter: number, limits?: { excludeDeprecatedBefore?: IsoTime }) => async (page: object) => {
    const answer = await rest('POST lists/:listAllId/activities/sync', {
      params,
      body: { filter, ...page, ...limits },
    });
    return { records: answer.activities, nextWatermark: answer.nextWatermark };
  };

  return {
    listEntries: feed(
      'nextWatermark',
      async page => {
        const body = { ...page, excludeDeprecatedBefore };
        const { listEntries, nextWatermark } = await rest('POST lists/:listAllId/entries/sync', { params, body });
        return { records: listEntries, nextWatermark };
      },
      listEntries => merges.onListEntriesArrived({ listId, listEntries, ...audience() }),
    ),
    listElements: whole('nextElementWatermark', 'elements'),
    categorySortOrders: whole('nextCategorySortOrderWatermark', 'categorySortOrders'),
    views: whole('nextViewWatermark', 'views'),
    filters: whole('nextFilterWatermark', 'filters'),
    recurrenceRules: whole('nextRecurrenceRuleWatermark', 'recurrenceRules'),
    deletions: feed('nextDeletionWatermark', activities(activityTypes.FILTER.DELETED_AT), listActivities =>
      merges.onListActivitiesArrived({ listId, listActivities, ...audience() }),
    ),
    comments: feed(
      'nextCommentWatermark',
      activities(activityTypes.FILTER.COMMENTS, { excludeDeprecatedBefore }),
      listActivities => merges.onListActivitiesArrived({ listId, listActivities, ...audience() }),
    ),
    listAccesses: whole('nextListAccessesWatermark', 'listAccesses'),
  };
}
