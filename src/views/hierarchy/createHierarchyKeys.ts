import { clamp } from 'es-toolkit';
import type { Entry } from '@/shared/records/entry';
import type { ShortcutAction } from '@/shell/input/matchShortcut';
import { AMOUNT_AS_MUCH_AS_POSSIBLE, AMOUNT_ONE_PAGE } from '@/shell/input/ShortcutVariant';
import type { Scope } from '@/shell/Scope';
import { CollectionServiceSelectedEntries } from '@/shell/services';
import { mayInList } from '@/ui/permissions/mayInList';
import { createMoveKeys } from '../common/outline/createMoveKeys';
import type { HierarchyView } from './createHierarchyView';

type Action = ShortcutAction<'hierarchyViewShortcutScope'>;

export interface HierarchyKeysInput {
  view: HierarchyView;
  countVisibleRows(): number;
  showRow(rowIndex: number): void;
  /** The uuid of the card that has the focus. While nothing is selected, the arrow keys start from it. */
  focusedUuid(): string | null | undefined;
  hasAddItemFocus(): boolean;
  /** Moves the focus into the add line when the selection leaves the first row upwards, and out of it again. */
  setAddItemFocus(hasFocus: boolean): void;
}

/** Selecting, moving and folding by keyboard. */
export function createHierarchyKeys(scope: Scope, input: HierarchyKeysInput) {
  const { view, countVisibleRows, showRow, focusedUuid, hasAddItemFocus, setAddItemFocus } = input;
  const { outline, moves } = view;
  const selections = CollectionServiceSelectedEntries();
  const inTurn = createMoveKeys();
  /** The rows when the selected one was last among them. Once it has gone, the arrow keys go on from its place. */
  let last: { rows: readonly Entry[]; index: number } | undefined;

  function stepsOf({ direction = 1, amount = 1 }: Action) {
    if (amount === AMOUNT_AS_MUCH_AS_POSSIBLE) return direction * Infinity;
    return direction * (amount === AMOUNT_ONE_PAGE ? Math.max(1, countVisibleRows()) : amount);
  }

  const rowIndexOf = (uuid: string | null | undefined) =>
    outline.rows$.getValue().findIndex(entry => entry.uuid === uuid);

  /** The row of the selected entry. Undefined when several are selected, -1 when none is selected or in sight. */
  function findSelected(): number | undefined {
    const key = { listId: view.list$.getValue().id };
    const [uuid = focusedUuid(), ...further] = selections.getSelectedListEntryUuids(key);
    return further.length > 0 || selections.getSelectAllFlag(key) ? undefined : rowIndexOf(uuid);
  }

  function remember() {
    const index = findSelected();
    if (index !== undefined && index >= 0) last = { rows: outline.rows$.getValue(), index };
    else if (last && rowIndexOf(last.rows[last.index]!.uuid) >= 0) last = undefined;
  }
  scope.add(outline.rows$.onChange(remember));
  scope.add(selections.onChange(remember));

  const selectedEntry = () => outline.rows$.getValue()[findSelected() ?? -1];

  function move(event: KeyboardEvent, run: (entry: Entry) => Promise<unknown>) {
    const entry = selectedEntry();
    inTurn(event, async () => {
      if (!entry || !mayInList(view.list$.getValue(), 'updateListEntries')) return;
      await run(entry);
      const rowIndex = rowIndexOf(entry.uuid);
      if (rowIndex >= 0) showRow(rowIndex);
    });
  }

  return {
    SELECT(action: Action, event: KeyboardEvent) {
      let from = findSelected();
      if (from === undefined) return;
      event.preventDefault();
      const listId = view.list$.getValue().id;
      const steps = stepsOf(action);
      const rows = outline.rows$.getValue();
      if (from < 0 && last && !hasAddItemFocus()) {
        const isLeft = ({ uuid }: Entry) => rowIndexOf(uuid) >= 0;
        const [above, below] = [last.rows.slice(0, last.index), last.rows.slice(last.index + 1)];
        const next = steps > 0 ? below.find(isLeft) : above.findLast(isLeft);
        if (!next && steps > 0 && Number.isFinite(steps)) return selections.resetSelection({ listId });
        from = next ? rowIndexOf(next.uuid) - Math.sign(steps) : 0;
      }
      const to = clamp(from + steps, action.extend || !Number.isFinite(steps) ? 0 : -1, rows.length - 1);
      const entry = rows[to];
      setAddItemFocus(!entry);
      if (!entry) return selections.resetSelection({ listId });
      selections.replaceSelection({ listId, selectedUuids: [entry.uuid] });
      showRow(to);
    },

    REORDER(action: Action, event: KeyboardEvent) {
      move(event, entry => moves.reorder(entry, stepsOf(action)));
    },

    CHANGE_DEPTH(action: Action, event: KeyboardEvent) {
      move(event, entry => moves.changeDepthOfListEntry(entry, stepsOf(action)));
    },

    FOLD({ direction = 1 }: Action, event: KeyboardEvent) {
      event.preventDefault();
      const entry = selectedEntry();
      if (entry) outline.setEntryCollapsed(entry.uuid, direction < 0);
    },
  };
}
