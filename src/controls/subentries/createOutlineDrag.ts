import { outlineOf } from '@/shared/entries/outlineOf';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import type { DragOptions, Move } from '@/ui/drag/dragTypes';
import { moveEntry } from './moveEntry';
import { targetDepth, type Indentation } from './outlineDragGeometry';

/** In ms. A row that is held this long below a collapsed one, and pushed deeper than possible, opens it. */
const OPENING_PUSH = 1000;
/**
 * In px. A row from another container comes into the outline with a sideways movement, so this much more of it is
 * ignored before it changes the depth.
 */
const WAY_IN = 100;

export interface OutlineDragInput<Id> extends Indentation {
  field: { uuid: string };
  /** If the rows are only a part of the outline: the current version of the entry below which they lie. */
  getRoot?(): Entry;
  /**
   * If the drag group has other containers too: false for those. Rows that are dropped there are removed from the
   * outline.
   */
  isOutline?(container: Id): boolean;
  isCollapsed(uuid: string): boolean;
  open(uuid: string): void;
  onFailure(error: unknown): void;
}

/**
 * Lets the rows of an outline be dragged, vertically to a place and sideways to a depth. Pass `options` to a drag
 * group. The owner must hide the rows below `dragged$`, which is set until the move is saved, and must indent the
 * dragged row by `targetDepth$`.
 */
export function createOutlineDrag<Id = undefined>(scope: Scope, input: OutlineDragInput<Id>) {
  type RowMove = Move<Entry, Id>;
  const { isOutline = () => true } = input;
  const outline = outlineOf(input.field);
  const dragged$ = new ObservableValue<string | null>(null);
  const targetDepth$ = new ObservableValue<number | null>(null);
  let push: { uuid: string; timer: ReturnType<typeof setTimeout> } | undefined;
  /** How far the pointer had moved sideways when a row from another container came into the outline. */
  let wayIn: number | undefined;

  const rootDepth = () => (input.getRoot ? outline.depthOf(input.getRoot()) + 1 : 0);
  const depthOf = (entry: Entry) => outline.depthOf(entry) - rootDepth();
  const hidesChildren = (entry: Entry) => input.isCollapsed(entry.uuid) && outline.childrenOf(entry).length > 0;

  function targetOf({ item, previous, next }: RowMove, travel: number) {
    const place = {
      previous: previous && { depth: depthOf(previous), hidesChildren: hidesChildren(previous) },
      next: next && { depth: depthOf(next) },
    };
    return targetDepth(place, depthOf(item), travel, input);
  }

  function pushAgainst(uuid: string | undefined) {
    if (uuid === push?.uuid) return;
    clearTimeout(push?.timer);
    push = uuid ? { uuid, timer: setTimeout(() => input.open(uuid), OPENING_PUSH) } : undefined;
  }
  scope.add(() => pushAgainst(undefined));

  function reset() {
    dragged$.setValue(null);
    targetDepth$.setValue(null);
  }

  function placeOf(move: RowMove) {
    if (!isOutline(move.target)) return { beforeAnchorAllId: null, targetDepth: 0, connected: false };
    const root = input.getRoot?.();
    // When the row was moved by keyboard, there is no sideways movement.
    const depth = targetDepth$.getValue() ?? targetOf(move, 0).depth;
    return {
      beforeAnchorAllId: (move.previous ?? root)?.uuid ?? null,
      targetDepth: rootDepth() + depth,
      connected: !root || outline.isConnected(root),
    };
  }

  async function save(move: RowMove) {
    await moveEntry(move.item, input.field, placeOf(move)).catch(input.onFailure);
    reset();
  }

  const options = {
    axis: 'y',
    inProgressClass: 'voxnik-hierarchy-view-drag-and-drop-in-progress',
    keyOf: entry => entry.uuid,
    moves: () => dragged$.getValue() === null,
    accepts({ item, previous, source, target }) {
      if (!isOutline(target)) return isOutline(source);
      return !previous || !outline.isBelow(previous, item.uuid);
    },
    onDrop: save,
    onMove(move, travel) {
      const { item, previous, next, source, target } = move;
      dragged$.setValue(item.uuid);
      if (!isOutline(target)) {
        wayIn = undefined;
        pushAgainst(undefined);
        return targetDepth$.setValue(0);
      }
      if (!isOutline(source)) wayIn ??= travel.x + WAY_IN;
      // In the first frame of a drag, the row's own children are not hidden yet and still follow it.
      if (next && outline.isBelow(next, item.uuid)) return targetDepth$.setValue(depthOf(item));
      const { depth, isPushedDeeper } = targetOf(move, travel.x - (wayIn ?? 0));
      targetDepth$.setValue(depth);
      pushAgainst(isPushedDeeper && previous && hidesChildren(previous) ? previous.uuid : undefined);
    },
    onEnd(move, outcome) {
      pushAgainst(undefined);
      wayIn = undefined;
      if (outcome !== 'dropped') return reset();
      // `onDrop` is called only if the row has another place. If only its depth has changed, it is saved here.
      if (move.source !== move.target || move.sourceIndex !== move.targetIndex) return;
      if (targetDepth$.getValue() === depthOf(move.item)) reset();
      else void save(move);
    },
  } satisfies Omit<DragOptions<Entry, Id>, 'name'>;

  return { dragged$: dragged$.readOnly(), targetDepth$: targetDepth$.readOnly(), depthOf, options };
}
