import { expect, test } from 'vitest';
import type { Loaders } from '@/sdk/core/protocol/loads';
import { reader, startWithLists } from '@/sdk/loaders/testing/startWithLists';
import { compileTaskTraits, traits } from '@/sdk/loaders/todos/taskTraits';
import { endOf, startOf } from '@/shared/dates/zonedTime';
import { Tally } from '@/shared/questions/Tally';
import { valueKey } from '@/shared/records/entry';
import { makeTodoList } from '@/shared/testing/lists';
import { randomEntries } from '@/shared/testing/randomEntries';
import { holdAgainst, median, timeInTurns } from './measure';

const todos = makeTodoList();
const listId = todos.list.id;
/** The zone in which the random entries' days begin. */
const zone = 'Europe/Berlin';
const [stageKey, dateKey] = [valueKey(todos.fields.stage, 'categories'), valueKey(todos.fields.dueDate, 'date')];

/** Open tasks, every twentieth with a star. */
async function startWithTasks(count: number) {
  const open = randomEntries(todos, count).map(entry => ({ ...entry, [stageKey]: [todos.todo.id] }));
  const entries: typeof open = JSON.parse(JSON.stringify(open));
  const started = await startWithLists({ ...todos, entries });
  await started.context.write(draft => {
    for (let id = 1; id <= count; id += 20) {
      draft.userTagAssignments.set({ uuid: `${id}`, userId: reader.id, listId, listEntryId: id, tagIds: [1] });
    }
  });
  return { ...started, entries, loaders: started.host.loaders as Loaders };
}

test('counting 10,000 open tasks for every list and smart list', async () => {
  const { context, entries, clock } = await startWithTasks(10_000);
  const { data } = context;
  const count = () => new Tally(data.entries(listId).values(), compileTaskTraits(data, todos.list, clock.now(), zone));

  const [morning, night] = [startOf(clock.now(), 'day', zone), endOf(clock.now(), 'day', zone)];
  function compareDates() {
    let [overdue, dueToday] = [0, 0];
    for (const entry of entries) {
      const date = entry[dateKey];
      if (typeof date !== 'string') continue;
      const due = Date.parse(date);
      if (due < morning) overdue++;
      if (due <= night) dueToday++;
    }
    return [overdue, dueToday];
  }

  expect([traits.overdue, traits.dueToday].map(trait => count().count(trait))).toEqual(compareDates());
  const ms = timeInTurns({ count, compareDates }, 31);
  holdAgainst('to-do counts over 10,000 tasks', { value: ms.count, floor: ms.compareDates, atMost: 3 });
});

test('what the screens ask after a tick takes no longer in a long list', async () => {
  const orderBy = [{ column: 'taskIsDone' }, { column: 'sortOrder' }, { column: 'uuid' }];
  const page = { sources: [{ listId, filter: {}, orderBy }], skip: 0, limit: 250 };
  const questions = {
    page: (loaders: Loaders) => loaders.GLOBAL_ENTRIES.load({}, page),
    counts: (loaders: Loaders) => loaders.LIST_ENTRIES.count({ listId }),
    statistics: (loaders: Loaders) => loaders.GLOBAL_ENTRIES.loadStatisticsForTodosApp({}),
  };
  const hosts = [await startWithTasks(1000), await startWithTasks(50_000)];
  const samples = hosts.map(() => ({ page: [] as number[], counts: [] as number[], statistics: [] as number[] }));

  for (let round = 0; round < 100; round++) {
    for (const [index, { context, voxnik, entries, loaders, clock }] of hosts.entries()) {
      await voxnik.dispatch(voxnik.entry(entries[round * 7]!).update({ [stageKey]: [todos.done.id] }));
      for (const name of ['page', 'counts', 'statistics'] as const) {
        const start = performance.now();
        await questions[name](loaders);
        samples[index]![name].push(performance.now() - start);
      }
      if (round === 0) await clock.advance(100);
      expect(context.getQueue()).toHaveLength(round + 1);
    }
  }
  for (const name of ['page', 'counts', 'statistics'] as const) {
    const [floor, value] = samples.map(of => median(of[name]) * 1000) as [number, number];
    holdAgainst(`${name} after a tick, 50,000 against 1,000 tasks`, { value, floor, atMost: 2, unit: 'µs' });
  }
});
