import { uniqBy } from 'es-toolkit';
import type { IsoTime } from '@/shared/records/base';
import type { Delta } from '@/shared/requests/entryAnswers';
import type { Engine } from '../../core/engine/Engine';

const recordsOf = <Item extends { uuid: string }>({ created = [], updated = [], deprecated = [] }: Delta<Item>) =>
  uniqBy([...created, ...updated, ...deprecated], item => item.uuid);

/** Catches up on a list that is not kept offline. */
export async function updateRecentlyChanged(
  { rest, merges, write, publish }: Engine,
  { listId, fromDate }: { listId: number; fromDate: IsoTime },
): Promise<void> {
  const { listEntriesDelta, listElementsDelta, listActivitiesDelta } = await rest(
    'GET lists/:listAllId/recently-changed-resources',
    { params: { listAllId: listId }, query: { fromDate } },
  );
  await Promise.all([
    write(draft => {
      for (const element of recordsOf(listElementsDelta)) draft.elements(listId).set(element);
    }),
    listEntriesDelta
      ? merges.onListEntriesArrived({ listId, listEntries: recordsOf(listEntriesDelta) })
      : publish({ resource: 'LIST_ENTRIES', identifiers: { listId }, changes: { reloadNeeded: true } }),
    listActivitiesDelta && merges.onListActivitiesArrived({ listId, listActivities: recordsOf(listActivitiesDelta) }),
  ]);
}
