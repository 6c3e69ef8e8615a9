import { matchShortcut } from '@/shell/input/matchShortcut';
import { listenForKeys } from '@/shell/input/listenForKeys';
import { AMOUNT_AS_MUCH_AS_POSSIBLE, AMOUNT_ONE_PAGE } from '@/shell/input/ShortcutVariant';
import type { Scope } from '@/shell/Scope';
import { CollectionServiceSelectedEntries } from '@/shell/services';
import { createMoveKeys } from '../common/outline/createMoveKeys';
import type { Gantt } from './createGantt';

/** Alt and the arrow keys move the selected row among its siblings or to another depth, as in the hierarchy view. */
export function listenForRowMoves(scope: Scope, gantt: Gantt): void {
  const selections = CollectionServiceSelectedEntries();
  const inTurn = createMoveKeys();

  function selectedEntry() {
    const key = { listId: gantt.list$.getValue().id };
    const [uuid, ...others] = selections.getSelectAllFlag(key) ? [] : selections.getSelectedListEntryUuids(key);
    return others.length === 0 ? gantt.outline.tree$.getValue().get(uuid) : undefined;
  }

  /** Only while all rows are shown in the outline's order. Otherwise nobody could see where a row goes. */
  const mayMoveRows = () =>
    gantt.mayUpdate() && gantt.isInOutlineOrder$.getValue() && gantt.filter$.getValue().getTotal() === 0;

  function moveOf(event: KeyboardEvent) {
    const action = matchShortcut('hierarchyViewShortcutScope', event);
    const entry = action && selectedEntry();
    if (!entry || !mayMoveRows()) return undefined;
    const { type, direction = 1, amount = 1 } = action;
    const page = Math.max(1, gantt.grid$.getValue()?.viewport$.getValue().rows.completelyVisible.total ?? 1);
    const count = amount === AMOUNT_AS_MUCH_AS_POSSIBLE ? Infinity : amount === AMOUNT_ONE_PAGE ? page : amount;
    if (type === 'REORDER') return () => gantt.moves.reorder(entry, direction * count);
    return type === 'CHANGE_DEPTH' ? () => gantt.moves.changeDepthOfListEntry(entry, direction * count) : undefined;
  }

  function onKey(event: KeyboardEvent) {
    const [entry, move] = [selectedEntry(), moveOf(event)];
    inTurn(event, async () => {
      await move?.();
      if (entry) gantt.ensureVisibilityOfListEntryRow(entry);
    });
  }

  listenForKeys(scope, { accepts: event => !!moveOf(event), onKey });
}
