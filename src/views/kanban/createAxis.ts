import { isEqual } from 'es-toolkit';
import { completeColumns } from '@/shared/questions/completeColumns';
import type { Element } from '@/shared/records/element';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { pathOf, type Combination } from './combinations';

export type Axis = ReturnType<typeof createAxis>;

interface Input {
  /** Follows its labels and its name. */
  field$: ReadOnlyObservableValue<Element>;
  /** The people who have a column of their own. Empty for a field of labels. */
  memberIds$: ReadOnlyObservableValue<readonly number[]>;
  /** How many entries have no value here, whatever the filter. */
  countWithoutValue(): number;
}

const copy = (all: readonly Combination[]) => all.map(ids => [...ids]);

/**
 * The columns or the swimlanes of a board, in their order. Every combination that an entry holds has one, and so has
 * every label or member. Only an order that comes from the store takes one away, so nothing goes from under the pointer.
 */
export function createAxis(scope: Scope, { field$, memberIds$, countWithoutValue }: Input) {
  const combinations$ = new ObservableValue<readonly Combination[]>([]);
  let order: Combination[] = [];
  /** Paths of what was hidden by hand. */
  let hidden = new Set<string>();
  /** Every entry has a value. */
  let isComplete = false;
  /** Set when an order has come: what it lacks goes, unless an entry still holds it. */
  let stored: Set<string> | undefined;

  function show() {
    const isHidden = (ids: Combination) => hidden.has(pathOf(ids)) || (isComplete && ids.length === 0);
    const shown = order.filter(ids => !isHidden(ids));
    if (!isEqual(shown, combinations$.getValue())) combinations$.setValue(shown);
  }

  /** Labels and members may have come or gone. */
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

    /** Adds those that entries hold. */
    take(found: readonly Combination[]): void {
      const paths = new Set(found.map(pathOf));
      const isGone = (ids: Combination) => ids.length > 1 && !stored!.has(pathOf(ids)) && !paths.has(pathOf(ids));
      // The last card may leave a column without that going too, but not an order that comes from elsewhere.
      if (countWithoutValue() > 0) isComplete = false;
      else if (stored && order.length > 1) isComplete = true;
      if (stored) order = order.filter(ids => !isGone(ids));
      stored = undefined;
      complete([...order, ...found]);
    },

    /** An entry has just come there. */
    reveal(found: readonly Combination[]): void {
      for (const ids of found) hidden.delete(pathOf(ids));
      if (found.some(ids => ids.length === 0)) isComplete = false;
      complete([...order, ...found]);
    },

    /** Until the next order comes, or an entry. */
    hide(ids: Combination): void {
      hidden.add(pathOf(ids));
      show();
    },
  };
}
