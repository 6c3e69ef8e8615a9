import { beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { DefaultListFilter } from '@/collection/filter/DefaultListFilter';
import { ViewModel } from '@/collection/viewModel/ViewModel';
import type { GraphViewSettings } from '@/collection/viewModel/viewSettings';
import { loadLaterTexts } from '@/localization/textTables';
import { viewTypes } from '@/shared/constants/viewTypes';
import type { View } from '@/shared/records/view';
import { makeElement, makeList } from '@/shared/testing/records';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { createGraphView, type GraphInputs } from './createGraphView';
import { describeChart } from './describeChart';
import { graphSelection } from './graphSelection';

beforeAll(() => loadLaterTexts());

const fields = [
  makeElement(101, 'Textfield', { isPrimary: true }),
  makeElement(102, 'Created_at'),
  makeElement(103, 'Categories', { name: 'Stage' }),
  makeElement(104, 'Date', { name: 'Due' }),
  makeElement(105, 'Number', { name: 'Hours' }),
  makeElement(106, 'Formula', { name: 'Cost' }),
];
const [, created, stage, due, hours, cost] = fields.map(({ shortId }) => shortId) as string[];

test.each<[GraphViewSettings, string]>([
  [{}, 'Due: Sum Hours'],
  [{ x: created, y: [] }, 'Created_at: '],
  [{ x: 'gone', y: ['gone', cost!, hours!], aggregations: ['min', 'max'] }, 'Due: Maximum Cost, Sum Hours'],
  [{ x: stage, y: [hours!, hours!], aggregations: ['odd', 'avg'] }, 'Stage: Sum Hours, Average Hours'],
])('settings of %j show %s', (settings, text) => {
  const { x, series } = graphSelection(settings, fields);
  const names = series.map(({ aggregation, listElement }) => `${aggregation.displayName} ${listElement.name}`);
  expect(`${x!.name}: ${names.join(', ')}`).toBe(text);
});

test.each([
  [1, 1],
  [8, 2],
  [20, 3],
])('of %i dates, one in %i is written on the axis', (count, labelEvery) => {
  const rows = Array.from({ length: count }, () => ({ date: '2027-01-01T00:00:00.000Z' }));
  expect(describeChart(graphSelection({ x: due }, fields), rows).labelEvery).toBe(labelEvery);
});

test('a change asks anew, an earlier answer is dropped, and each kind of failure has its words', async () => {
  const quiet = () => () => {};
  VoxnikStore.provide(
    () =>
      ({
        entries: () => ({ subscribe: quiet, onReloadNeeded: quiet }),
        listView: () => ({ subscribe: quiet }),
      }) as never,
  );
  WorkspacesAndListsLiveCache.provide(() => ({ peekList: () => undefined }) as never);
  vi.spyOn(console, 'warn').mockReturnValue();
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  const view = new ViewModel<GraphViewSettings>({
    type: viewTypes.GRAPH,
    listId: 1,
    settings: { x: stage },
  } as unknown as View);
  const answers: { give(rows: object[]): void; fail(): void }[] = [];
  const graph = createGraphView(scope, {
    list$: new ObservableValue(makeList(1)),
    listElements$: new ObservableValue(fields),
    filter$: new ObservableValue(DefaultListFilter(null, { id: 1 }, fields)),
    view,
    onLoaded() {},
    loadGraph: () =>
      new Promise((resolve, reject) =>
        answers.push({ give: graphData => resolve({ graphData } as never), fail: () => reject(new Error('down')) }),
      ),
  } as unknown as GraphInputs);
  const shown = async () => {
    await expect.poll(() => graph.isLoading$.getValue()).toBe(false);
    const now = graph.shown$.getValue()!;
    return 'message' in now ? now.message : now.chart.labels.join();
  };

  graph.choose({ interval: 'weeks' });
  answers[1]!.give([{ groupName: 'Done' }, { groupName: '' }]);
  answers[0]!.give([{ groupName: 'Old' }]);
  expect(await shown()).toBe('Done,None');

  graph.reload();
  answers.at(-1)!.give([]);
  expect(await shown()).toBe('There are no valid items available for Stage.');
  graph.reload();
  answers.at(-1)!.give(Array.from({ length: 5001 }, () => ({})));
  expect(await shown()).toMatch(/^The given dataset is too large/);
  graph.reload();
  answers.at(-1)!.fail();
  expect(await shown()).toMatch(/^An error occurred/);
  graph.setSeries([]);
  expect(await shown()).toMatch(/^Please select at least one field for the y-axis/);
});
