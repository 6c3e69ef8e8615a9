import { outlineOf } from '@/shared/entries/outlineOf';
import { makeFilterTreeBuilder } from '@/shared/filters/makeFilterTreeBuilder';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import type { DetailProps } from '../FieldType';
import { followMatchingEntries } from '../references/followMatchingEntries';
import { moveEntry } from './moveEntry';

export type Subtree = ReturnType<typeof createSubtree>;

/** Everything below an entry, in the order of the outline, and which branches are collapsed. */
export function createSubtree(scope: Scope, props: Pick<DetailProps, 'listElement' | 'listEntry$'>) {
  const { listElement, listEntry$ } = props;
  const { listId, uuid: ancestorUuid } = listEntry$.getValue();
  const outline = outlineOf(listElement);
  const { entries$, state$, reload } = followMatchingEntries(scope, {
    listId,
    term: makeFilterTreeBuilder({ listElements: [] }).subentryTerm({ elementId: listElement.id, ancestorUuid }),
    matches: entry => outline.isBelow(entry, ancestorUuid),
  });
  const children$ = scope.ComputedObservableValue([entries$], entries => outline.inOrder(entries));
  const collapsed$ = new ObservableValue<ReadonlySet<string>>(new Set());

  function setCollapsed(uuid: string, isCollapsed: boolean) {
    const collapsed = new Set(collapsed$.getValue());
    collapsed[isCollapsed ? 'add' : 'delete'](uuid);
    collapsed$.setValue(collapsed);
  }

  const moveBelow = (entry: Entry, beforeAnchorAllId: string, levels: number) =>
    moveEntry(entry, listElement, {
      beforeAnchorAllId,
      targetDepth: outline.depthOf(entry) + levels,
      connected: outline.isConnected(entry),
    });

  return {
    outline,
    children$,
    state$,
    reload,
    setCollapsed,
    isCollapsed: (uuid: string) => collapsed$.getValue().has(uuid),
    openAllEntries: () => collapsed$.setValue(new Set()),
    collapseAllEntries: () => collapsed$.setValue(new Set(children$.getValue().map(({ uuid }) => uuid))),

    /**
     * Moves the entry out of its parent, to the place after it. For direct children of the root this does nothing,
     * since they would leave the shown tree.
     */
    async decreaseLevel(entry: Entry): Promise<void> {
      const parent = outline.parentOf(entry);
      if (parent && parent !== ancestorUuid) await moveBelow(entry, parent, -1);
    },

    /** Makes the entry the last child of the sibling above it. */
    async increaseLevel(entry: Entry): Promise<void> {
      const peers = children$.getValue().filter(other => outline.depthOf(other) === outline.depthOf(entry));
      const parent = peers[peers.findIndex(({ uuid }) => uuid === entry.uuid) - 1];
      if (!parent) return;
      const lastBelow = children$.getValue().findLast(other => outline.isBelow(other, parent.uuid));
      setCollapsed(parent.uuid, false);
      await moveBelow(entry, (lastBelow ?? parent).uuid, 1);
    },

    /** Removes the entry from the outline, with everything below it. */
    takeOut: (entry: Entry) =>
      moveEntry(entry, listElement, { beforeAnchorAllId: null, targetDepth: 0, connected: false }),
  };
}
