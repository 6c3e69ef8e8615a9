import type { ComponentChildren } from 'preact';
import { DefaultListFilter } from '@/collection/filter/DefaultListFilter';
import { ViewModel } from '@/collection/viewModel/ViewModel';
import type { ViewInputs } from '@/collection/viewTypes/ViewModule';
import { viewTypes } from '@/shared/constants/viewTypes';
import { CardSources } from '@/entries/card/CardSources';
import { buildGraph } from '@/shared/questions/buildGraph';
import type { View } from '@/shared/records/view';
import type { Element } from '@/shared/records/element';
import { compileOrder } from '@/shared/sorting/compileOrder';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { useController } from '@/shell/useController';
import { VoxnikUiListRow as Row } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection as Section } from '@/ui/lists/VoxnikUiListSection';
import { createBadgeView, type BadgeInputs, type BadgeView } from '@/views/badge/createBadgeView';
import { VoxnikBadgeView } from '@/views/badge/VoxnikBadgeView';
import { createGraphView, type GraphInputs, type GraphView } from '@/views/graph/createGraphView';
import { VoxnikGraphView } from '@/views/graph/VoxnikGraphView';
import { sampleEntries, sampleFields, sampleList } from './sampleList';

const inputsOf = (type: number): ViewInputs => ({
  list$: new ObservableValue(sampleList),
  listElements$: new ObservableValue(sampleFields),
  filter$: new ObservableValue(DefaultListFilter(null, sampleList, sampleFields)),
  view: new ViewModel({ type, listId: sampleList.id, uuid: `sample-${type}`, name: 'Sample' } as View),
  openEntryAllId$: new ObservableValue<string | undefined>(undefined),
  onVisibleEntries() {},
  onNarrowerFilter() {},
  onLoaded() {},
  onFailure: console.error,
});

const graphInputs = (): GraphInputs => ({
  ...inputsOf(viewTypes.GRAPH),
  loadGraph: async ({ filter, graphParameters: { xAxisElementParams, yAxisElementParams } }) =>
    buildGraph(
      sampleEntries,
      { filter, x: xAxisElementParams[0]!, series: yAxisElementParams },
      { listElements: sampleFields },
    ),
});

const badgeInputs = (): BadgeInputs => ({
  ...inputsOf(viewTypes.BADGE),
  openEntries: (scope, { lists$, orderBy, filterDependencies = [] }) => ({
    entries$: scope.ComputedObservableValue([lists$, ...filterDependencies], ([of]) =>
      compileOrder(orderBy(of!), { listElements: sampleFields }).sort(sampleEntries),
    ),
    loadError$: new ObservableValue(null),
    reload() {},
    want: async () => {},
  }),
});

/** Keeps the cards from asking the data layer for the sample list. */
function answerForSampleList(scope: Scope) {
  const others = CardSources();
  const elements$ = new ObservableValue<readonly Element[] | null>(sampleFields).readOnly();
  const sample = { elements$, followEntry: () => () => {} };
  CardSources.provide(() => ({
    ofList: (listId, known) => (listId === sampleList.id ? sample : others.ofList(listId, known)),
  }));
  scope.add(() => CardSources.provide(() => others));
}

const Box = ({ children }: { children: ComponentChildren }) => <div class="voxnik-gallery__view">{children}</div>;

/** Two types of view that lists show as a plain list. */
export function OlderViewSections() {
  useController(answerForSampleList);
  const graph: GraphView = useController(scope => createGraphView(scope, graphInputs()));
  const grid: BadgeView = useController(scope => createBadgeView(scope, badgeInputs()));
  return (
    <>
      <Section header="Chart">
        <Box>
          <VoxnikGraphView controller={graph} />
        </Box>
      </Section>
      <Section header="Card grid">
        <Box>
          <VoxnikBadgeView controller={grid} />
        </Box>
        <Row title="Arrange the fields on the cards" disclosure onClick={grid.arrangeBadgeElements} />
      </Section>
    </>
  );
}
