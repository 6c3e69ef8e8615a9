import { debounce } from 'es-toolkit';
import { debounceValueForReloadingViewsAfterFilterChanged } from '@/collection/entries/debounceValueForReloadingViewsAfterFilterChanged';
import type { EntryTest } from '@/shared/filters/compileTerm';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { OutlineTree } from './OutlineTree';

export interface OutlineInput {
  field$: ReadOnlyObservableValue<Element>;
  /** From `createAllEntries`. */
  entries$: ReadOnlyObservableValue<readonly Entry[]>;
  /**
   * From `createFilterTest`. When the filter changes, only the branches that lead to matches stay open. Without a
   * filter all are open.
   */
  matches$?: ReadOnlyObservableValue<EntryTest | null | undefined>;
}

export type Outline = ReturnType<typeof createOutline>;

/** The tree that several types of view show, and which of its branches are collapsed. That is not stored. */
export function createOutline(scope: Scope, { field$, entries$, matches$ }: OutlineInput) {
  const tree$ = scope.ComputedObservableValue([entries$, field$], (entries, field) => new OutlineTree(entries, field));
  const collapsedEntryUuids$ = new ObservableValue<ReadonlySet<string>>(new Set());
  const isEntryCollapsed = (uuid: string) => collapsedEntryUuids$.getValue().has(uuid);
  const rows$ = scope.ComputedObservableValue([tree$, collapsedEntryUuids$], (tree, collapsed) =>
    tree.unfolded(uuid => collapsed.has(uuid)),
  );

  /**
   * Leaves out entries without children: if one were collapsed, its first child would be hidden as soon as it is added.
   */
  const collapse = (uuids: Iterable<string>) =>
    collapsedEntryUuids$.setValue(new Set([...uuids].filter(uuid => tree$.getValue().childrenOf({ uuid }).length > 0)));
  scope.add(
    tree$.onChange(tree => {
      const collapsed = collapsedEntryUuids$.getValue();
      if ([...collapsed].some(uuid => tree.childrenOf({ uuid }).length === 0)) collapse(collapsed);
    }),
  );

  function setEntryCollapsed(uuid: string, collapses: boolean) {
    if (isEntryCollapsed(uuid) === collapses) return;
    const others = [...collapsedEntryUuids$.getValue()].filter(other => other !== uuid);
    collapse(collapses ? [...others, uuid] : others);
  }

  function showMatches(matches: EntryTest | null | undefined) {
    if (!matches) return collapse([]);
    const tree = tree$.getValue();
    const collapsed = new Set(tree.inOrder.map(({ uuid }) => uuid));
    for (const entry of tree.inOrder)
      if (matches(entry)) for (const ancestor of tree.ancestorsOf(entry)) collapsed.delete(ancestor.uuid);
    collapse(collapsed);
  }
  if (matches$) {
    const showMatchesSoon = debounce(showMatches, debounceValueForReloadingViewsAfterFilterChanged);
    scope.add(showMatchesSoon.cancel);
    // The first value is the filter with which the view was opened. It collapses nothing.
    scope.add(matches$.onChange((matches, before) => before !== undefined && showMatchesSoon(matches)));
  }

  return {
    field$,
    tree$,
    collapsedEntryUuids$: collapsedEntryUuids$.readOnly(),
    /** The visible entries in their order, without those in collapsed branches. */
    rows$,
    isEntryCollapsed,
    setEntryCollapsed,
    toggleEntryCollapsed: (uuid: string) => setEntryCollapsed(uuid, !isEntryCollapsed(uuid)),
    openAllEntries: () => collapse([]),
    collapseAllEntries: () => collapse(rows$.getValue().map(({ uuid }) => uuid)),
  };
}
