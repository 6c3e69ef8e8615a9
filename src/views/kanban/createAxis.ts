import { isEqual } from 'es-toolkit';
import { completeColumns } from '@/shared/questions/completeColumns';
import type { Element } from '@/shared/records/element';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { pathOf, type Combination } from './combinations';

export type Axis = ReturnType<typeof createAxis>;

interface Input {
  /** The newest version of the field, with its labels. */
  field$: ReadOnlyObservableValue<Element>;
  /** The people who have a column of their own. Empty for a field of labels. */
  memberIds$: ReadOnlyObservableValue<readonly number[]>;
  /** The number of entries without a value in this field, regardless of the filter. */
  countWithoutValue(): number;
}

const copy = (all: readonly Combination[]) => all.map(ids => [...ids]);

/**
 * The columns or the swimlanes of a board, in their order. There is one for every combination that an entry holds, and
 * one for every label or member. None disappears when its last card leaves it, but only when a new order comes from the
 * store: nothing must vanish from under the pointer.
 */
export function createAxis(scope: Scope, { field$, memberIds$, countWithoutValue }: Input) {
  const combinations$ = new ObservableValue<readonly Combination[]>([]);
  let order: Combination[] = [];
  /** Paths of the combinations that were hidden by `hide`. */
  let hidden = new Set<string>();
  /** True while every entry has a value, and the column without a value is therefore hidden. */
  let isComplete = false;
  /**
   * The paths in an order that has just come from the store. Combinations that are missing there are removed at the
   * next `take`, unless an entry still holds them.
   */
  let stored: Set<string> | undefined;

  function show() {
    const isHidden = (ids: Combination) => hidden.has(pathOf(ids)) || (isComplete && ids.length === 0);
    const shown = order.filter(ids => !isHidden(ids));
    if (!isEqual(shown, combinations$.getValue())) combinations$.setValue(shown);
  }

  /** Adds what is missing for new labels and members, and removes what belongs to deleted ones. */
  function complete(given = order) {
    order = completeColumns(field$.getValue(), copy(given), memberIds$.getValue());
    show();
  }

  function takeOrder(sorted: readonly Combination[]) {
    stored = new Set(sorted.map(pathOf));
    hidden = new Set();
    isComplete = countWithoutValue() === 0 && order.length > 1;
    complete([...sorted, ...order.filter(ids => ids.length > 1)]);
  }

  const { listId, id: elementId } = field$.getValue();
  scope.add(
    VoxnikStore()
      .categorySortOrder({ listId, elementId })
      .subscribe(({ sortedCategoryIds }) => takeOrder(sortedCategoryIds)),
  );
  scope.add(field$.onChange(() => complete()));
  scope.add(memberIds$.onChange(() => complete()));

  return {
    field$,
    combinations$: combinations$.readOnly(),

    start(sorted: readonly Combination[]): void {
      order = copy(sorted);
      takeOrder(sorted);
    },

    /** To be given the combinations that entries hold, after each count. */
    take(found: readonly Combination[]): void {
      const paths = new Set(found.map(pathOf));
      const isGone = (ids: Combination) => ids.length > 1 && !stored!.has(pathOf(ids)) && !paths.has(pathOf(ids));
      // The column without a value is not hidden as soon as its last card leaves it, but only after a new order has
      // come.
      if (countWithoutValue() > 0) isComplete = false;
      else if (stored && order.length > 1) isComplete = true;
      if (stored) order = order.filter(ids => !isGone(ids));
      stored = undefined;
      complete([...order, ...found]);
    },

    /**
     * To be given the combinations of an entry that has just arrived there: they are shown even if they were hidden.
     */
    reveal(found: readonly Combination[]): void {
      for (const ids of found) hidden.delete(pathOf(ids));
      if (found.some(ids => ids.length === 0)) isComplete = false;
      complete([...order, ...found]);
    },

    /** Hides a combination until an entry arrives there, or a new order comes from the store. */
    hide(ids: Combination): void {
      hidden.add(pathOf(ids));
      show();
    },
  };
}
