/*
 * Checks the answers computed on the device over entries, both while a host runs and across
 * restarts. The first test compares kept results with ones computed afresh after random changes.
 * The others stop a host and start a new one on the same device, to see which first pages and
 * counts were stored. An entry count of zero in memory proves there that an answer did not need
 * the entries.
 */
import { expect, test } from 'vitest';
import { dateTimeFilterModi } from '@/shared/constants/filters';
import { DAY } from '@/shared/dates/zonedTime';
import { filterListEntries } from '@/shared/filters/compileFilter';
import { compileOrder } from '@/shared/sorting/compileOrder';
import { makeFullList } from '@/shared/testing/lists';
import { randomEntries, randomValues } from '@/shared/testing/randomEntries';
import { testNow } from '@/shared/testing/records';
import { sampleFilters, sampleOrders } from '@/shared/testing/sampleQueries';
import { seededRandom } from '@/shared/testing/seededRandom';
import type { Draft } from '../../core/resources/Data';
import { startHost } from '../../testing/startHost';
import { reader, startWithLists } from '../testing/startWithLists';

const full = makeFullList();
const { fields, elements } = full;
const listId = full.list.id;
const [filters, orders] = [sampleFilters(fields), sampleOrders(fields)];

test('kept pages and counts equal fresh ones, whatever has changed in between', async () => {
  const entries = randomEntries(full, 1500);
  // The list starts with 1000 of the 1500 entries. Edits pick from all of them, so they add
  // entries as well as change and delete them.
  const { voxnik, context, clock } = await startWithLists({ ...full, entries: entries.slice(0, 1000) });
  const { data } = context;
  // Fixed seeds repeat the same sequence in every run, so a failing round can be reproduced.
  const { below, pick } = seededRandom(7);
  const nextValues = randomValues(elements, { seed: 3 });

  const edit = (draft: Draft) => {
    // A draw of 0 archives the entry, and other draws leave it live or bring it back. Entries thus
    // move in and out of the results without being deleted.
    const deprecated_at = below(8) ? null : testNow;
    if (below(20)) draft.entries(listId).set({ ...pick(entries), ...nextValues(), deprecated_at });
    else draft.entries(listId).delete(pick(entries).uuid);
  };
  const star = (draft: Draft) => {
    const listEntryId = pick(entries).id;
    // The uuid is derived from the entry, so starring it again does not add a second assignment.
    draft.userTagAssignments.set({ uuid: `${listEntryId}`, userId: reader.id, listId, listEntryId, tagIds: [1] });
  };
  // Changes a field and no entry. Kept results cannot follow that and have to be let go, since an
  // order by labels may depend on the order of the categories.
  const reverseLabels = (draft: Draft) => {
    const { elementData } = draft.elements(listId).get(fields.labels.uuid)!;
    const predefinedCategories = elementData.predefinedCategories!.toReversed();
    draft.elements(listId).patch(fields.labels.uuid, { elementData: { ...elementData, predefinedCategories } });
  };
  // Returns a function, so that nothing is written until a round picks it. All its changes go into
  // one write.
  const write = (times: number, change: (draft: Draft) => void) => () =>
    context.write(draft => Array.from({ length: times }, () => change(draft)));
  const happenings = [
    write(1, edit),
    write(30, edit),
    write(1200, edit),
    write(20, star),
    write(1, reverseLabels),
    () => clock.advance(100),
    () => clock.advance(DAY),
  ];
  const questions = [
    { filter: filters.open, orderBy: orders['open first'] },
    { filter: filters['due today'], orderBy: orders['due date, then title'] },
    { filter: filters.tagged, orderBy: orders['manual, reversed'] },
    { filter: null, orderBy: orders.labels },
  ];

  for (let round = 0; round < 40; round++) {
    const question = pick(questions);
    // The clock moves between rounds, so the scope is built anew. A fixed `now` would give wrong
    // expectations for dates after a day has passed.
    const scope = { listElements: data.elements(listId).all(), taskData: full.schema.taskData, now: clock.now() };
    const live = data
      .entries(listId)
      .all()
      .filter(entry => !entry.deprecated_at);
    const who = { currentUser: reader, userTagAssignments: data.userTagAssignments.all() };
    const matching = filterListEntries({ ...scope, ...who, listEntries: live, filter: question.filter });
    const expected = compileOrder(question.orderBy, scope).sort(matching);

    // The first range is a usual first page. The second starts at the sixth match and asks for
    // more than can exist, so it covers the whole rest of the order.
    for (const [skip, limit] of [
      [0, 20],
      [5, 2000],
    ] as const) {
      const page = await voxnik.globalEntries().load({ sources: [{ listId, ...question }], skip, limit });
      // Comparing strings also checks the order, and a failure reports the round instead of two
      // huge arrays.
      expect(
        JSON.stringify(page.listEntries) === JSON.stringify(expected.slice(skip, skip + limit)),
        `round ${round}`,
      ).toBe(true);
      expect(page.filteredTotal).toBe(expected.length);
    }
    const counts = await voxnik.entries({ listId }).count({ filter: question.filter });
    expect(counts).toEqual({ total: live.length, filteredTotal: expected.length });
    // Comes after the checks, so that results kept in this round must cope with the change in
    // later ones.
    await pick(happenings)();
  }
}, 60_000);

test('a page that the server had to give is stored for the next start once the list has its copy', async () => {
  const { voxnik, context, clock, device, kill } = await startWithLists({ ...full, entries: randomEntries(full, 300) });
  const setSynchronized = (wasSynchronizedAtLeastOnce: boolean) =>
    context.write(draft =>
      draft.listSynchronizations.set({ ...draft.listSynchronizations.get(listId)!, wasSynchronizedAtLeastOnce }),
    );
  const ask = (of: typeof voxnik) =>
    Promise.all([
      of.globalEntries().load({ sources: [{ listId }], skip: 0, limit: 250 }),
      of.entries({ listId }).count(),
    ]);
  // Without this flag the list does not count as having its copy, and both questions fail. They
  // must be remembered all the same, to be computed once the flag is back.
  await setSynchronized(false);
  await expect(ask(voxnik)).rejects.toBeDefined();
  // Gives delayed work time to run before the flag changes. The same wait before `kill` lets the
  // answers be stored.
  await clock.advance(2000);
  await setSynchronized(true);
  await clock.advance(2000);
  kill();

  const next = await startHost(device);
  const [page] = await ask(next.voxnik);
  // The page is full, 250 of 300 entries, although no entry is in memory: it was stored before the
  // restart.
  expect([page.listEntries.length, next.context.data.entries(listId).size]).toEqual([250, 0]);
});

test("the next start gives the first page and the counts before it has read the entries, but not yesterday's", async () => {
  const { voxnik, clock, device, kill } = await startWithLists({ ...full, entries: randomEntries(full, 300) });
  const today = { AND: { TERMS: [{ elementId: fields.dueDate.id, dateType: dateTimeFilterModi.TODAY }] } };
  const ask = (of: typeof voxnik) =>
    Promise.all([
      of.globalEntries().load({ sources: [{ listId, filter: today }], skip: 0, limit: 250 }),
      of.entries({ listId }).count(),
      of.globalEntries().loadStatisticsForTodosApp(),
    ]);
  const first = await ask(voxnik);
  await clock.advance(2000);
  kill();

  const second = await startHost(device);
  expect(await ask(second.voxnik)).toEqual(first);
  expect(second.context.data.entries(listId).size).toBe(0);
  second.kill();

  // The stored page was computed for another day. A filter on today must not reuse it, nor may the
  // statistics; the plain count does not depend on the date and is skipped below.
  await clock.advance(DAY);
  const [page, , statistics] = await ask((await startHost(device)).voxnik);
  expect(page).not.toEqual(first[0]);
  expect(statistics).not.toEqual(first[2]);
});
