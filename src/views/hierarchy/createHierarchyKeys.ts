import { clamp } from 'es-toolkit';
import { createGonePlace } from '@/collection/entries/createGonePlace';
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

  function stepsOf({ direction = 1, amount = 1 }: Action) {
    if (amount === AMOUNT_AS_MUCH_AS_POSSIBLE) return direction * Infinity;
    return direction * (amount === AMOUNT_ONE_PAGE ? Math.max(1, countVisibleRows()) : amount);
  }

  const rowIndexOf = (uuid: string | null | undefined) =>
    outline.rows$.getValue().findIndex(entry => entry.uuid === uuid);

  /** Null when none is selected, undefined when several are. */
  function selectedUuid(): string | null | undefined {
    const key = { listId: view.list$.getValue().id };
    const [uuid = focusedUuid() ?? null, ...further] = selections.getSelectedListEntryUuids(key);
    return further.length > 0 || selections.getSelectAllFlag(key) ? undefined : uuid;
  }

  const gonePlace = createGonePlace(scope, {
    current: selectedUuid,
    isShown: uuid => rowIndexOf(uuid) >= 0,
    filter: () => view.filter$.getValue().buildFilterCriteria(),
  });
  const column = { positionOf: rowIndexOf };
  scope.add(outline.rows$.onChange((_, former) => gonePlace.follow(column, former)));

  const selectedEntry = () => outline.rows$.getValue()[rowIndexOf(selectedUuid())];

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
      const uuid = selectedUuid();
      if (uuid === undefined) return;
      event.preventDefault();
      const listId = view.list$.getValue().id;
      const steps = stepsOf(action);
      const rows = outline.rows$.getValue();
      let from = rowIndexOf(uuid);
      const gone = from < 0 && !hasAddItemFocus() ? gonePlace.from(steps) : undefined;
      if (gone) {
        from = gone.position;
        // As in a list, nothing is selected below the place of the last entry.
        if (steps > 0 && from === rows.length - 1 && Number.isFinite(steps))
          return selections.resetSelection({ listId });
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
