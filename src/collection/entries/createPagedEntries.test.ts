/*
 * Checks that a paged column, whose pages may arrive late and in the middle of changes, agrees
 * with what the host answers in one piece. openColumn fills two lists and wraps the host's load in
 * askedFor, so that requests can be counted, delayed or made to fail. Tests ask for positions with
 * want before they read held, which has no value until the first page is in. truth gives the
 * host's full answer and goes past askedFor, so it does not change the count of requests.
 */
import { range } from 'es-toolkit';
import { expect, onTestFinished, test, vi } from 'vitest';
import { openAccount } from '@/sdk/actions/testing/openAccount';
import { getTaskData } from '@/shared/entries/getTaskData';
import { makeFilterTreeBuilder } from '@/shared/filters/makeFilterTreeBuilder';
import { compileSources } from '@/shared/questions/compileSources';
import type { Entry } from '@/shared/records/entry';
import { seededRandom } from '@/shared/testing/seededRandom';
import { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { createPagedEntries } from './createPagedEntries';
import { endTicking, goOnTicking } from './ticking';

const PAGE = 20;
const turn = () => new Promise(resolve => setImmediate(resolve));

/** A column over two lists of a real host. Tasks with "hidden" in their title do not belong to it. */
async function openColumn(delay: () => Promise<unknown> = async () => {}, holdsEnd = false) {
  const account = await openAccount();
  const { voxnik, data, inbox, work } = account;
  await account.goOffline();
  // Every ninth title is hidden, which is 18 of 160. The column has the other 142, just over seven
  // pages.
  await Promise.all(range(160).map(n => (n % 4 ? inbox : work).add(n % 9 ? `task ${n}` : 'hidden')));

  const scopeOf = (listId: number) => {
    const listElements = data.elements(listId).all();
    return { listElements, taskData: getTaskData({ list: data.lists.get(listId)!, listElements }) };
  };
  const sources = [inbox, work].map(({ listId, field }) => {
    const builder = makeFilterTreeBuilder(scopeOf(listId));
    return {
      listId,
      orderBy: ['taskIsDone', 'sourceIndex', 'sortOrder', 'uuid'].map(column => ({
        column,
        direction: 'asc' as const,
      })),
      filter: builder.filterTree({
        terms: [builder.term({ elementId: field('title').id, value: 'hidden', negated: true })],
      }),
    };
  });

  const { load } = voxnik.globalEntries();
  // The first delay lets changes reach the host before it reads. The second lets them come between
  // its answer and the arrival, when the page is already out of date.
  const askedFor = vi.fn<typeof load>(async question => {
    await delay();
    const answer = await load(question);
    await delay();
    return answer;
  });
  VoxnikStore.provide(() => ({ ...voxnik, globalEntries: () => ({ ...voxnik.globalEntries(), load: askedFor }) }));

  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  const onFailure = vi.fn();
  const query = { sources, ...compileSources(sources, scopeOf) };
  const paged = createPagedEntries(scope, { query, pageSize: PAGE, holdsEnd, onFailure });
  const truth = async () => (await load({ sources, skip: 0, limit: 10_000 })).listEntries;
  return { ...account, paged, askedFor, onFailure, truth, held: () => paged.entries$.getValue()! };
}

test.each(range(8))('no entry is lost or doubled while pages cross changes (seed %i)', async seed => {
  const { below } = seededRandom(seed);
  const column = await openColumn(async () => {
    for (let turns = below(6); turns > 0; turns--) await turn();
  });
  const { voxnik, data, inbox, work, paged, held, truth } = column;

  function change() {
    const list = below(4) ? inbox : work;
    const all = data
      .entries(list.listId)
      .all()
      .toSorted((a, b) => Number(a.sortOrder) - Number(b.sortOrder));
    const [entry, other] = [all[below(all.length)]!, all[below(all.length)]!];
    const it = voxnik.entry(entry);
    // These are functions, so that only the chosen one runs. A deprecated entry is not moved to
    // the other list.
    const changes = [
      () => list.add('new', { sortOrder: below(2) ? 'highest' : 'lowest' }),
      () => voxnik.dispatch(it.update(list.ticked)),
      () => voxnik.dispatch(it.update(list.titled(below(3) ? `renamed ${below(99)}` : 'hidden'))),
      () => voxnik.dispatch(it.reorder({ beforeAnchorUuid: below(5) ? other.uuid : null })),
      () => voxnik.dispatch(entry.deprecated_at ? it.restore() : it.deprecate()),
      () => entry.deprecated_at || column.move(entry, list === inbox ? work : inbox),
    ];
    return changes[below(changes.length)]!();
  }

  /** Between two gaps, the loaded entries must be exactly those that the host has there. */
  function expectUnbroken(all: Entry[]) {
    const { items, gaps } = held();
    // An entry that the host does not have gets place -1, and all[-1] is undefined, so the
    // comparison fails for it, as it does for outdated fields.
    const places = items.map(({ uuid }) => all.findIndex(entry => entry.uuid === uuid));
    expect(items).toEqual(places.map(place => all[place]));
    // Places 0, 1, 5 of 8 entries skip 3 before index 2 and 2 at the end, so there must be gaps at
    // indexes 2 and 3. A doubled or misplaced entry makes skipped negative, which no gap excuses.
    for (const [index, place] of [...places, all.length].entries()) {
      const skipped = place - (places[index - 1] ?? -1) - 1;
      if (gaps.some(gap => gap.index === index)) expect(skipped).toBeGreaterThanOrEqual(0);
      else expect(skipped, `entries missing before ${index}`).toBe(0);
    }
  }

  await paged.want({ start: 0, end: 8 });
  for (let round = 0; round < 25; round++) {
    const start = below(held().total);
    // Not awaited, so that the changes below happen while the page is on its way.
    void paged.want({ start, end: start + 8 });
    for (let count = below(8); count > 0; count--) await change();
    await paged.want({ start, end: start + 8 });
    expectUnbroken(await truth());
  }

  const all = await truth();
  // Each gap may leave the total off by one at most. Without gaps it must be exact.
  await expect.poll(() => Math.abs(held().total - all.length) <= held().gaps.length).toBe(true);
  for (let start = 0; start < held().total; start += 4) await paged.want({ start, end: start + 8 });
  expect(held().gaps).toEqual([]);
  expect(held().items).toEqual(all);
  expect(column.onFailure).not.toHaveBeenCalled();
});

test('the end is reached with one page, and a change of a held entry asks for nothing', async () => {
  const { paged, askedFor, held, truth, inbox } = await openColumn();
  const all = await truth();
  await paged.want({ start: 0, end: 8 });
  await paged.want({ start: all.length - 8, end: all.length });
  expect(held().at(all.length - 1)).toEqual(all.at(-1));

  const added = await inbox.add('new');
  // The new entry goes to the top, so the last one moves from all.length - 1 to all.length.
  expect([held().at(0), held().total, paged.positionOf(all.at(-1)!.uuid)]).toEqual([added, all.length + 1, all.length]);
  expect(askedFor).toHaveBeenCalledTimes(2);
});

test.each([true, false])('the end is fetched ahead, and nobody hears if that fails (%s)', async fails => {
  const { paged, askedFor, onFailure, held, truth } = await openColumn(undefined, true);
  await paged.want({ start: 0, end: 8 });
  if (fails) askedFor.mockRejectedValueOnce(new Error('no answer'));
  // The second request is the one made ahead. It must settle before the end is wanted, or the
  // count below would depend on timing.
  await expect.poll(() => askedFor.mock.settledResults[1]?.type).toMatch(/fulfilled|rejected/);
  const all = await truth();
  await paged.want({ start: all.length - 8, end: all.length });
  expect(held().at(all.length - 1)).toEqual(all.at(-1));
  // If the early fetch failed, wanting the end asks a third time. onFailure stays silent in both
  // cases.
  expect([askedFor.mock.calls.length, onFailure.mock.calls.length]).toEqual([fails ? 3 : 2, 0]);
});

test('the total follows entries that are not held', async () => {
  const { voxnik, paged, held, truth, inbox } = await openColumn();
  await paged.want({ start: 0, end: 8 });
  const all = await truth();
  // Both entries lie beyond the loaded page. The renamed one still belongs to the column and the
  // deprecated one leaves, so 142 becomes 141.
  await voxnik.dispatch(voxnik.entry(all[60]!).update(inbox.titled('renamed')));
  await voxnik.dispatch(voxnik.entry(all[61]!).deprecate());
  await expect.poll(() => held().total).toBe(all.length - 1);
});

test('while the person ticks, nothing moves and nothing is asked for, until rows are missing in view', async () => {
  const { voxnik, paged, askedFor, held, truth, inbox } = await openColumn();
  await paged.want({ start: 0, end: 8 }, 8);
  const before = held();
  const uuids = () => held().items.map(({ uuid }) => uuid);
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  // Ticking is not bound to this column, so it is ended here even when an expectation fails,
  // before it can hold rows in a later test.
  onTestFinished(() => {
    endTicking();
    vi.useRealTimers();
  });

  goOnTicking();
  const all = await truth();
  // The done ones belong behind those that are loaded.
  for (const entry of before.items.slice(0, 6)) await voxnik.dispatch(voxnik.entry(entry).update(inbox.ticked));
  vi.advanceTimersByTime(500);
  await turn();
  expect(uuids()).toEqual(before.items.map(({ uuid }) => uuid));
  expect(held().items[0]).toMatchObject(inbox.ticked);
  // Ticked tasks still belong to the column, only further down, so the total stays the same.
  expect([held().total, askedFor.mock.calls.length]).toEqual([all.length, 1]);

  // These rows are missing, so the column has to ask. The six ticked tasks then take their new
  // places, and all[6] comes first.
  await paged.want({ start: 60, end: 68 }, 8);
  expect(held().at(60)).toBeDefined();
  expect(uuids()[0]).toBe(all[6]!.uuid);

  // Ticking still goes on, so this one is held as well, until endTicking lets all[7] move up.
  await voxnik.dispatch(voxnik.entry(all[6]!).update(inbox.ticked));
  expect(uuids()[0]).toBe(all[6]!.uuid);
  endTicking();
  expect(uuids()[0]).toBe(all[7]!.uuid);
});

test('a failed page is reported, leaves what is held, and is asked for again when it is next wanted', async () => {
  const { paged, askedFor, onFailure, held } = await openColumn();
  await paged.want({ start: 0, end: 8 });
  askedFor.mockRejectedValueOnce(new Error('no answer'));
  await paged.want({ start: 60, end: 68 });
  // Only the first page is held. The failure does not stop the same rows from being asked for
  // again.
  expect([onFailure.mock.calls.length, held().items.length]).toEqual([1, PAGE]);
  await paged.want({ start: 60, end: 68 });
  expect(held().at(60)).toBeDefined();
});
