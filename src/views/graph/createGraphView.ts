import { t } from '@/localization/t';
import { debounce } from 'es-toolkit';
import { saveIfAllowed } from '@/collection/viewModel/saveIfAllowed';
import type { GraphViewSettings } from '@/collection/viewModel/viewSettings';
import type { ViewInputs } from '@/collection/viewTypes/ViewModule';
import { openEntry } from '@/entries/openEntry';
import type { LoadAnswer, LoadParams } from '@/sdk/core/protocol/loads';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { describeChart, keyOfSeries, MOST_ROWS, type ChartDescription } from './describeChart';
import { graphSelection, settingsOfSeries, type Series } from './graphSelection';

/** In ms after the last change of an entry. */
const RELOAD_DELAY = 150;

type Question = Exclude<LoadParams<'LIST_ENTRIES', 'loadForGraphView'>, void>;

export interface GraphInputs extends ViewInputs<GraphViewSettings> {
  /** Given to show a chart of other entries than those of the list. */
  loadGraph?(question: Question): Promise<LoadAnswer<'LIST_ENTRIES', 'loadForGraphView'>>;
}

type Shown = { chart: ChartDescription } | { message: string; canRetry?: boolean };

/** One chart of a list: number fields, summed up for each period or group of another field. */
export function createGraphView(scope: Scope, inputs: GraphInputs) {
  const { list$, listElements$, filter$, view } = inputs;
  const ofList = VoxnikStore().entries({ listId: list$.getValue().id });
  const load = inputs.loadGraph ?? ofList.loadForGraphView;
  // Somebody has removed the last series before leaving the view. It then starts with the default again.
  if (view.getSettings().y?.length === 0) view.extendSettings({ y: null, aggregations: null });

  const selection$ = scope.ComputedObservableValue([view.settings$, listElements$], graphSelection);
  const shown$ = new ObservableValue<Shown | null>(null);
  const isLoading$ = new ObservableValue(false);
  const begin = scope.newestOnly();

  async function ask(): Promise<Shown> {
    const selection = selection$.getValue();
    const { x, series, interval } = selection;
    if (series.length === 0) return { message: t('GRAPH_VIEW.MESSAGES.NO_Y_AXIS') };
    if (!x) return { message: t('GRAPH_VIEW.MESSAGES.NO_X_AXIS') };
    const { graphData } = await load({
      filter: filter$.getValue().buildFilterCriteria(),
      graphParameters: {
        xAxisElementParams: [{ elementId: x.id, aggregateInterval: interval.name }],
        yAxisElementParams: series.map(({ listElement, aggregation }, at) => ({
          elementId: listElement.id,
          aggregateModus: aggregation.name,
          identifier: keyOfSeries(at),
        })),
      },
    });
    if (graphData.length > MOST_ROWS) {
      console.warn('Graph Data Overflow (more than 5000 entries)');
      return {
        message: t('GRAPH_VIEW.MESSAGES.TOO_LARGE'),
      };
    }
    if (graphData.length === 0) return { message: t('GRAPH_VIEW.MESSAGES.NO_ITEMS', { field: x.name }) };
    return { chart: describeChart(selection, graphData) };
  }

  async function reload() {
    const isNewest = begin();
    isLoading$.setValue(true);
    const shown = await ask().catch((error): Shown => {
      console.warn(error);
      return { message: t('GRAPH_VIEW.MESSAGES.FAILED'), canRetry: true };
    });
    if (!isNewest()) return;
    shown$.setValue(shown);
    isLoading$.setValue(false);
    inputs.onLoaded();
  }
  const reloadSoon = debounce(reload, RELOAD_DELAY);
  scope.add(reloadSoon.cancel);
  scope.add(selection$.stream(() => void reload()));
  scope.add(ofList.onReloadNeeded(reloadSoon));
  scope.add(
    ofList.subscribe(({ added = [], user }) => {
      reloadSoon();
      const [listEntry] = added;
      const isOwn = !user && listEntry?.created_by === AuthenticationService().currentUser$.getValue()?.id;
      if (added.length === 1 && isOwn) openEntry({ list: list$.getValue(), listEntry: listEntry! });
    }),
  );

  function choose(changes: Partial<GraphViewSettings>) {
    view.extendSettings(changes);
    saveIfAllowed(view).catch(reportDialogFailure);
  }

  return {
    selection$,
    shown$: shown$.readOnly(),
    isLoading$: isLoading$.readOnly(),
    reload: () => void reload(),
    choose,
    setSeries: (series: readonly Series[]) => choose(settingsOfSeries(series)),
  };
}

export type GraphView = ReturnType<typeof createGraphView>;
