import { expect, onTestFinished, test, vi } from 'vitest';
import { dateTimeFilterModi } from '@/shared/constants/filters';
import type { List } from '@/shared/records/list';
import { makeElement, makeEntry } from '@/shared/testing/records';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { startClock } from '@/shell/timing/clock';
import type { EntryQuery } from './EntrySource';
import { followQuery } from './followQuery';

test('in an app that stays open overnight, "today" becomes the new day', async () => {
  vi.useFakeTimers({ now: new Date(2026, 2, 4, 23, 59) });
  onTestFinished(() => void vi.useRealTimers());
  vi.stubGlobal('document', new EventTarget());
  onTestFinished(() => void vi.unstubAllGlobals());
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  startClock(scope);
  VoxnikStore.provide(
    () =>
      ({
        currentUser: () => ({ load: async () => ({ timezone: Intl.DateTimeFormat().resolvedOptions().timeZone }) }),
        userTagAssignments: () => ({ subscribe: () => () => {} }),
      }) as never,
  );
  const due = makeElement(1, 'Date');
  const dueTomorrow = makeEntry(1, { [`${due.uuid}_date`]: new Date(2026, 2, 5).toISOString() });
  const lists = new Map([[dueTomorrow.listId, { list: { id: dueTomorrow.listId } as List, listElements: [due] }]]);
  const queries: EntryQuery[] = [];
  followQuery(
    scope,
    new ObservableValue(lists),
    {
      orderBy: () => [],
      filter: () => ({ AND: { TERMS: [{ elementId: due.id, dateType: dateTimeFilterModi.TODAY }] } }),
    },
    { onQuery: query => queries.push(query), onFailure: error => expect.fail(String(error)) },
  );
  await vi.advanceTimersByTimeAsync(30_000);
  expect(queries.map(({ matches }) => matches(dueTomorrow))).toEqual([false]);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(queries.map(({ matches }) => matches(dueTomorrow))).toEqual([false, true]);
});
