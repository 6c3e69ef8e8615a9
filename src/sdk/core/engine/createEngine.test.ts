/*
 * Plays seeded random histories on several engines that share one store and one small service,
 * then compares what the service applied with what the hosts were told and show. Each history has
 * a wild phase of 150 steps, a calm phase in which all that was held back is let go, and the
 * checks. A failure is rethrown with its seed, so that this history can be replayed.
 */
import { expect, test, vi } from 'vitest';
import type { Entry } from '@/shared/records/entry';
import { seededRandom } from '@/shared/testing/seededRandom';
import { settle } from '../../testing/ManualClock';
import { World, type TestEngine } from './testing/startEngine';
import type { Arrival, Fate } from './testing/TinyService';

/** `HISTORIES=5000` runs more of them. */
const HISTORIES = Number(process.env.HISTORIES ?? 200);

/** Two hosts on one store; the network loses and repeats, storage steps overtake each other, hosts die at any point. */
async function runHistory(seed: number) {
  // `chance(n)` gives a whole number from 0 to n - 1, so `!chance(4)` holds one time in four.
  const { below: chance, pick } = seededRandom(seed);
  // Removes an item at random, which lets held steps finish in another order than they began. An
  // empty array gives undefined.
  const take = <Item>(items: Item[]) => items.splice(chance(items.length), 1)[0];
  const { world, host, service, device, clock } = await World.create();
  const hosts: TestEngine[] = [host, await world.start()];

  const held: (() => void)[] = [];
  const hold = () => new Promise<void>(resolve => held.push(resolve));
  const lateCopies: Arrival[] = [];
  device.beforeCommit = device.beforeRead = () => chance(2) && hold();
  service.fate = async request => {
    await hold();
    if (!chance(4)) lateCopies.push(request);
    return pick<Fate>([undefined, undefined, undefined, 'lose answer', 'lose request', 'hang']);
  };

  const answered: string[] = [];
  const versions: Entry[] = [];
  const steps = {
    change(at: TestEngine, mark: string) {
      const listId = 1 + chance(2);
      const target = chance(3) ? pick(at.data.entries(listId).all())?.uuid : undefined;
      // In step 12 an update may carry 'm12' alone or 'm12' and 'm12 again', the latter through a
      // second request.
      const marks = target && !chance(3) ? [mark, `${mark} again`] : [mark];
      const values = { displayString: mark, secondRequest: marks[1] && { displayString: marks[1] } };
      const answer = target ? at.update(target, values, { listId }) : at.create(mark, values, { listId });
      // Marks count as answered once the host's promise resolves; a change cut off by `kill` may
      // be applied or not.
      void answer.then(() => answered.push(...marks));
    },
    proceed: () => take(held)?.(),
    push(at: TestEngine, mark: string) {
      versions.push(service.put({ uuid: pick([...service.entries.keys()]), note: mark }));
      // May pick an older version than the one just put, so pushes also arrive late and out of
      // order.
      const entry = structuredClone(pick(versions));
      void at.merges.onListEntriesArrived({ listId: entry.listId, listEntries: [entry] });
    },
    lateCopy: () => lateCopies.length && service.receive(take(lateCopies)!),
    restart(at: TestEngine) {
      at.kill();
      const next = (hosts[hosts.indexOf(at)] = world.launch());
      void next.ensureListStateIsLoaded(1 + chance(2));
    },
    network: () => device.setOnline(chance(3) > 0),
    wait: () => clock.advance(pick([1000, 15_000, 30_000])),
    retry: (at: TestEngine) => at.getOpenQuestion() && at.answerQuestion('retry'),
  };
  // `proceed` fills 11 of 19 places and `change` 2; with fewer, held steps would pile up and
  // little would finish.
  const weighted = [...Object.values(steps), steps.change, ...Array<typeof steps.proceed>(10).fill(steps.proceed)];
  for (let step = 0; step < 150; step++) {
    await pick(weighted)(pick(hosts), `m${step}`);
    await settle();
  }

  device.beforeCommit = device.beforeRead = service.fate = () => undefined;
  device.setOnline(true);
  for (let round = 0; round < 4; round++) {
    for (const proceed of held.splice(0)) proceed();
    hosts.forEach(steps.retry);
    await clock.advance(30_000);
  }
  // These repeat requests after all has settled, so a service that applied one again would fail
  // the next check.
  for (const copy of lateCopies) service.receive(copy);

  const applied = service.applied.map(request => request.body.displayString as string);
  expect(applied, 'nothing twice').toEqual([...new Set(applied)]);
  expect(applied.filter(mark => answered.includes(mark)).sort(), 'nothing lost').toEqual(answered.toSorted());
  // The fresh host shows that the store alone leads to the same end.
  for (const each of [...hosts, await world.start()]) {
    await each.ensureListStateIsLoaded(1, 2);
    expect([each.getQueue(), each.getOpenQuestion()]).toEqual([[], undefined]);
    const shown = [1, 2].flatMap(listId => each.data.entries(listId).all());
    const titlesOf = (entries: Entry[]) => entries.map(entry => `${entry.uuid}: ${entry.displayString}`).sort();
    expect(titlesOf(shown)).toEqual(titlesOf([...service.entries.values()]));
  }
  // Reading after revision 0 gives the whole store, where a leftover or doubled entry would change
  // the count.
  const { chunks } = await device.store.read({ afterRevision: 0 });
  expect(chunks.flatMap(chunk => (chunk.key[1] === 'entries' ? chunk.records : []))).toHaveLength(service.entries.size);
  return answered.length;
}

test(
  'random histories lose nothing, double nothing and end equal',
  async () => {
    const logged = vi.spyOn(console, 'error');
    let changes = 0;
    for (let seed = 1; seed <= HISTORIES; seed++) {
      changes += await runHistory(seed).catch((cause: unknown) => Promise.reject(new Error(`Seed ${seed}`, { cause })));
    }
    // Keeps the test from passing idly: 200 histories must bring more than 1000 answered marks.
    expect(changes).toBeGreaterThan(HISTORIES * 5);
    expect(logged).not.toHaveBeenCalled();
  },
  HISTORIES * 600,
);
