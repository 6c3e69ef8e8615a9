import { outlineOf } from '@/shared/entries/outlineOf';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import type { DragOptions, Move } from '@/ui/drag/dragTypes';
import { moveEntry } from './moveEntry';
import { targetDepth, type Indentation } from './outlineDragGeometry';

/** In ms: how long a row must be pushed against a collapsed one to open it. */
const OPENING_PUSH = 1000;
/** In px: how far a row from elsewhere goes on sideways before that counts as a wish for depth. */
const WAY_IN = 100;

export interface OutlineDragInput<Id> extends Indentation {
  field: { uuid: string };
  /** Where the rows are a subtree: the entry below which they lie, as it is now. */
  getRoot?(): Entry;
  /** Where the group has containers besides the outline: rows that land there leave it, and have no order. */
  isOutline?(container: Id): boolean;
  isCollapsed(uuid: string): boolean;
  open(uuid: string): void;
  onFailure(error: unknown): void;
}

/**
 * Moves the rows of an outline: up and down to a place, sideways to a depth. `options` go to a drag group. The owner
 * hides what lies below `dragged$`, which lasts until the move is saved, and indents that row by `targetDepth$`.
 */
export function createOutlineDrag<Id = undefined>(scope: Scope, input: OutlineDragInput<Id>) {
  type RowMove = Move<Entry, Id>;
  const { isOutline = () => true } = input;
  const outline = outlineOf(input.field);
  const dragged$ = new ObservableValue<string | null>(null);
  const targetDepth$ = new ObservableValue<number | null>(null);
  let push: { uuid: string; timer: ReturnType<typeof setTimeout> } | undefined;
  /** The pointer's way when a row from elsewhere came into the outline. */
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
    // A move by key has no way sideways.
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
      // In the first frame its own children still follow it.
      if (next && outline.isBelow(next, item.uuid)) return targetDepth$.setValue(depthOf(item));
      const { depth, isPushedDeeper } = targetOf(move, travel.x - (wayIn ?? 0));
      targetDepth$.setValue(depth);
      pushAgainst(isPushedDeeper && previous && hidesChildren(previous) ? previous.uuid : undefined);
    },
    onEnd(move, outcome) {
      pushAgainst(undefined);
      wayIn = undefined;
      if (outcome !== 'dropped') return reset();
      // A drop at another place has gone to `onDrop`. One at the same place is a move if the depth has changed.
      if (move.source !== move.target || move.sourceIndex !== move.targetIndex) return;
      if (targetDepth$.getValue() === depthOf(move.item)) reset();
      else void save(move);
    },
  } satisfies Omit<DragOptions<Entry, Id>, 'name'>;

  return { dragged$: dragged$.readOnly(), targetDepth$: targetDepth$.readOnly(), depthOf, options };
}
