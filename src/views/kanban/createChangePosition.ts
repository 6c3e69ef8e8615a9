import { range } from 'es-toolkit';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { isSame, pathOfPlace, type Combination, type Place } from './combinations';
import type { Board } from './createBoard';

interface Input {
  board: Board;
  listEntry: Entry;
}

/** Moves a card without dragging it: to a column, a swimlane and a position there, counted from 1. */
export function createChangePosition(scope: Scope, { board, listEntry }: Input) {
  const isHere = (place: Place) => pathOfPlace(place) === pathOfPlace(board.placeOf(listEntry));
  const positionIn = (place: Place) => (isHere(place) ? board.cellAt(place).positionOf(listEntry.uuid) : -1) + 1 || 1;
  const initial = { place: board.placeOf(listEntry), position: positionIn(board.placeOf(listEntry)) };
  const selected$ = new ObservableValue(initial);
  // Also loads the chosen cell, because its number of cards is not known before.
  const choose = (place: Place) => {
    selected$.setValue({ place, position: positionIn(place) });
    void board.cellAt(place).loadRange(0, 0);
  };

  return {
    selected: () => selected$.getValue(),
    selectX: (x: Combination) => choose({ ...selected$.getValue().place, x }),
    selectY: (y: Combination) => choose({ ...selected$.getValue().place, y }),
    selectPosition: (position: number) => selected$.setValue({ ...selected$.getValue(), position }),

    /** In another cell there is one position more, since the card is added to those that are there. */
    availablePositions(): number[] {
      const { place } = selected$.getValue();
      return range(1, board.cellAt(place).count() + (isHere(place) ? 1 : 2));
    },

    positionChanged(): boolean {
      const { place, position } = selected$.getValue();
      const isSamePlace = isSame(place.x, initial.place.x) && isSame(place.y ?? [], initial.place.y ?? []);
      return !isSamePlace || position !== initial.position;
    },

    async changePosition(): Promise<void> {
      const { place, position } = selected$.getValue();
      // Further down in its own cell, the card itself still counts among those above the new position.
      const isFurtherDown = isHere(place) && position > initial.position;
      const above = position - 2 + (isFurtherDown ? 1 : 0);
      const [anchor] = above < 0 ? [] : await board.cellAt(place).loadRange(above, above);
      await board.move(listEntry, place, anchor);
    },
  };
}
