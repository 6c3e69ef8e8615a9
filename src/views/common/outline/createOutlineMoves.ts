import { clamp } from 'es-toolkit';
import { moveEntry } from '@/controls/subentries/moveEntry';
import type { Entry } from '@/shared/records/entry';
import type { Outline } from './createOutline';

/** Each operation sends a single change, so an outage can never leave a branch half moved. */
export function createOutlineMoves(outline: Pick<Outline, 'field$' | 'tree$' | 'rows$' | 'setEntryCollapsed'>) {
  const tree = () => outline.tree$.getValue();
  const move = (entry: Entry, above: Entry | undefined, targetDepth: number, connected = true) =>
    moveEntry(entry, outline.field$.getValue(), { beforeAnchorAllId: above?.uuid ?? null, targetDepth, connected });

  return {
    /** Makes it the first entry of the top level. */
    connectListEntry: (entry: Entry) => move(entry, undefined, 0),
    /** Takes it out of the outline, with all that lies below it. */
    disconnectListEntry: (entry: Entry) => move(entry, undefined, 0, false),

    /** Makes it the last child, or without a parent the last entry of the top level. */
    moveInto(entry: Entry, parent: Entry | undefined) {
      if (!parent) return move(entry, tree().inOrder.at(-1), 0);
      return move(entry, tree().lastOf(parent) ?? parent, tree().depthOf(parent) + 1);
    },

    /** Moves the entry directly after `sibling` and its branch, to the same depth. */
    moveBehind: (entry: Entry, sibling: Entry) => move(entry, sibling, tree().depthOf(sibling)),

    /**
     * With 1 the entry becomes the last child of the sibling above it, with -1 it moves to the place after its parent.
     * Does nothing where there is no such place.
     */
    async changeDepthOfListEntry(entry: Entry, levels: number): Promise<void> {
      const rows = outline.rows$.getValue();
      const rowAbove = rows[rows.findIndex(({ uuid }) => uuid === entry.uuid) - 1];
      const depth = tree().depthOf(entry) + levels;
      if (!rowAbove || depth < 0 || depth > tree().depthOf(rowAbove) + 1) return;
      const parent = [...tree().ancestorsOf(rowAbove), rowAbove][depth - 1];
      await move(entry, tree().before(entry), depth);
      if (parent && levels > 0) outline.setEntryCollapsed(parent.uuid, false);
    },

    /**
     * Moves the entry by so many places among its siblings, or to the last place when there are fewer. Below a parent,
     * an upward move by more places than there are does nothing: the first place is reached only step by step.
     */
    async reorder(entry: Entry, steps: number): Promise<boolean> {
      const parent = tree().parentOf(entry);
      const places = parent ? [parent, ...tree().childrenOf(parent)] : tree().top;
      const from = places.findIndex(({ uuid }) => uuid === entry.uuid);
      const to = clamp(from + steps, 0, places.length - 1);
      const above = to < from ? places[to - 1] : places[to];
      if (from < 0 || to === from || (parent && !above)) return false;
      await move(entry, above, tree().depthOf(entry));
      return true;
    },
  };
}
