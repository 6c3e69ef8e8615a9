import { expect, onTestFinished, test, vi } from 'vitest';
import { dateTimeFilterModi } from '@/shared/constants/filters';
import { addTime } from '@/shared/dates/zonedTime';
import { valueKey } from '@/shared/records/entry';
import { Scope } from '@/shell/Scope';
import { startClock } from '@/shell/timing/clock';
import { openBoard } from './testing/openBoard';

test('without a connection, a board has a column for every combination, and a card is in it whatever its order', async () => {
  const { goOffline, goOnline, work, labelled, home, urgent, start, shows, voxnik } = await openBoard(({ labels }) => ({
    sortByX: labels.shortId,
  }));
  const [first] = [
    await work.add('First', labelled(home, urgent)),
    await work.add('Second', labelled(urgent, home)),
    await work.add('Third'),
  ];
  await goOffline();
  const board = await start();
  await shows(['No Labels: Third (1/1)', 'Home:  (0/0)', 'Urgent:  (0/0)', 'Home, Urgent: Second, First (2/2)']);
  await board.move(first, { x: [home] }, undefined);
  await shows(['No Labels: Third (1/1)', 'Home: First (1/1)', 'Urgent:  (0/0)', 'Home, Urgent: Second (1/1)']);
  await goOnline();
  expect((await voxnik.entry(first).load())[valueKey(board.x.field$.getValue(), 'categories')]).toEqual([home]);
});

test('a filter narrows the cells of all swimlanes and the counts; what changes keeps both right', async () => {
  const account = await openBoard(({ labels, stage }) => ({ sortByX: labels.shortId, sortByY: stage.shortId }));
  const { work, labelled, home, urgent, hours, filter, start, shows, voxnik } = account;
  const hoursOf = (count: number) => ({ [valueKey(hours, 'number')]: count });
  const long = await work.add('Long', { ...labelled(home), ...hoursOf(9) });
  await work.add('Short', { ...labelled(home), ...hoursOf(1) });
  await work.add('Past', { ...labelled(urgent), ...work.ticked, ...hoursOf(9) });
  await start();
  await shows(
    ['Home - To-Do: Short, Long (2/2)', 'Urgent - To-Do:  (0/0)'],
    ['Home - Done:  (0/0)', 'Urgent - Done: Past (1/1)'],
  );

  const term = filter.addTerm(hours);
  filter.changeTerm(term, { modus: 'greaterOrEqual', values: { numberFrom: 5 } });
  await shows(
    ['Home - To-Do: Long (1/2)', 'Urgent - To-Do:  (0/0)'],
    ['Home - Done:  (0/0)', 'Urgent - Done: Past (1/1)'],
  );
  await voxnik.dispatch(voxnik.entry(long).update(hoursOf(2)));
  await voxnik.dispatch(voxnik.entry(long).update(labelled()));
  await shows(
    ['No Labels - To-Do:  (0/1)', 'Home - To-Do:  (0/1)', 'Urgent - To-Do:  (0/0)'],
    ['No Labels - Done:  (0/0)', 'Home - Done:  (0/0)', 'Urgent - Done: Past (1/1)'],
  );
});

test('a view whose field is gone begins anew, and a field forms the columns or the swimlanes', async () => {
  const { fields, hours, view, start, kanban } = await openBoard(({ stage }) => ({
    sortByX: stage.shortId,
    sortByY: 'gone',
    orderBy: [{ elementShortId: 'gone' }],
  }));
  await start();
  const { settings } = kanban();
  const { stage, labels } = fields;
  const first = { sortByX: stage.shortId, aggregateBy: 'COUNT' };
  expect(view.settings).toEqual(first);

  settings.selectKanbanListElement(labels, 'y');
  settings.selectKanbanListElement(labels, 'x');
  expect(view.settings).toEqual({ ...first, sortByX: labels.shortId });
  settings.selectKanbanListElement(labels, 'y');
  expect(settings.fieldY()).toBeUndefined();

  settings.selectSortingDirection('DESC');
  expect(view.settings.orderBy).toBeUndefined();
  settings.selectKanbanSortingListElement(hours);
  expect(view.settings.orderBy).toEqual([{ elementShortId: hours.shortId, direction: 'DESC' }]);
});

test('a column that could not be loaded says so, and tries again', async () => {
  const account = await openBoard(({ labels }) => ({ sortByX: labels.shortId }));
  const { work, labelled, home, start, voxnik, goOffline } = account;
  const board = await start();
  // Offline, so that the new card is published once and not again after it was saved.
  await goOffline();
  // After this change, the cards that were loaded with the board are outdated and must be loaded again.
  await work.add('Milk', labelled(home));
  vi.spyOn(voxnik, 'globalEntries').mockReturnValueOnce({ load: () => Promise.reject('down') } as never);
  const cell = board.cellAt({ x: [home] });
  await expect.poll(() => cell.loadError$.getValue()).toBe('down');
  expect([cell.entries$.getValue(), await cell.loadRange(0, 0)]).toEqual([
    null,
    [expect.objectContaining({ displayString: 'Milk' })],
  ]);
  expect(cell.loadError$.getValue()).toBeNull();
});

test('cards, counts and columns follow a filter that goes by the day', async () => {
  const { voxnik, work, labelled, home, filter, start, shows } = await openBoard(({ labels }) => ({
    sortByX: labels.shortId,
  }));
  const [scope, now] = [new Scope(), Date.now()];
  const tomorrow = addTime(now, 1, 'day');
  vi.useFakeTimers({ toFake: ['Date'] });
  vi.stubGlobal('document', new EventTarget());
  onTestFinished(() => {
    scope.destroy();
    vi.useRealTimers().unstubAllGlobals();
  });
  startClock(scope);
  await work.add('First', { ...labelled(home), ...work.due(new Date(now).toISOString()) });
  await work.add('Second', { ...labelled(home), ...work.due(new Date(tomorrow).toISOString()) });
  filter.changeTerm(filter.addTerm(work.field('dueDate')), { values: { dateType: dateTimeFilterModi.TODAY } });
  // What is saved later would bring the board up to date by itself.
  await expect.poll(() => voxnik.isQueueEmpty()).toBe(true);
  await start();
  await shows(['Home: First (1/2)', 'Urgent:  (0/0)']);
  vi.setSystemTime(tomorrow);
  document.dispatchEvent(new Event('visibilitychange'));
  await shows(['Home: Second (1/2)', 'Urgent:  (0/0)']);
});
