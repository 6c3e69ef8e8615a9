import type { HierarchyViewSettings } from '@/collection/viewModel/viewSettings';
import type { ViewInputs } from '@/collection/viewTypes/ViewModule';
import { valueKey, valueOf } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { createAllEntries } from '../common/createAllEntries';
import { createFilterTest } from '../common/createFilterTest';
import { createOutline } from '../common/outline/createOutline';
import { createOutlineMoves } from '../common/outline/createOutlineMoves';
import { followSubentriesField } from '../common/outline/followSubentriesField';

export type HierarchyView = ReturnType<typeof createHierarchyView>;

/** Pasted lines keep their order by tiny differences between their sort orders. */
const LINE_STEP = 1e-6;

/** A list as an outline: everything that is connected through its Subentries field, with branches that fold. */
export function createHierarchyView(scope: Scope, inputs: ViewInputs<HierarchyViewSettings>) {
  const { list$, listElements$, filter$, view } = inputs;
  const field$ = followSubentriesField(scope, inputs);
  const all = createAllEntries(scope, { list$, connectedBy$: field$, onFailure: inputs.onFailure });
  const matches$ = createFilterTest(scope, inputs);
  const outline = createOutline(scope, { field$, entries$: all.entries$, matches$ });
  const isLoaded$ = scope.ComputedObservableValue([all.state$], state => state === 'loaded');
  let newPlace = Infinity;

  scope.add(outline.rows$.stream(inputs.onVisibleEntries));
  scope.add(ObservableValue.when(isLoaded$, isLoaded => isLoaded, inputs.onLoaded));

  return {
    list$,
    listElements$,
    filter$,
    view,
    outline,
    moves: createOutlineMoves(outline),
    /** Null while nothing is filtered. Entries that do not match stay visible, but dimmed. */
    matches$,
    /** Until this is true, an empty outline does not mean that no entry is connected. */
    isLoaded$,
    /** The search of the panel. It is kept here because the panel may be closed and opened again. */
    query$: new ObservableValue(''),

    /**
     * New entries go to the top. `newPlace` counts down by itself, since the previous entry may not have arrived there
     * yet.
     */
    createListEntryPrototype({ indexInBuffer }: { indexInBuffer: number }) {
      const field = field$.getValue();
      const [first] = outline.tree$.getValue().top;
      if (indexInBuffer === 0) newPlace = Math.min((first && valueOf(first, field, 'sortOrder')) ?? 2, newPlace) - 1;
      return {
        [valueKey(field, 'connected')]: true,
        [valueKey(field, 'sortOrder')]: newPlace + indexInBuffer * LINE_STEP,
      };
    },
  };
}
