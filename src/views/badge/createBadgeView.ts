import { createLiveEntries, type LiveEntries, type LiveEntriesInput } from '@/collection/cards/createLiveEntries';
import { GlobalAddEntryDialog } from '@/collection/quickAdd/quickAddDialog';
import { saveIfAllowed } from '@/collection/viewModel/saveIfAllowed';
import type { ViewInputs } from '@/collection/viewTypes/ViewModule';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element } from '@/shared/records/element';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { toArray } from '@/ui/drag/rearrange';
import { ArrangeBadgeElementsDialog } from './ArrangeBadgeElementsDialog';
import { badgeGrid } from './badgeGrid';
import { CARD_GAP, mediumBadgeLayout } from './badgeLayouts';

export const SORT_DIRECTIONS = {
  ASC: { name: 'asc', translateId: 'TABLE_VIEW.SORT_DIRECTIONS.ASC' },
  DESC: { name: 'desc', translateId: 'TABLE_VIEW.SORT_DIRECTIONS.DESC' },
} as const;

export interface BadgeInputs extends ViewInputs {
  /** Given to show other entries than those of the list. */
  openEntries?(scope: Scope, input: LiveEntriesInput): Pick<LiveEntries, 'entries$' | 'loadError$' | 'reload' | 'want'>;
}

/** A list's entries as cards, as many beside each other as there is room for. */
export function createBadgeView(scope: Scope, inputs: BadgeInputs) {
  const { list$, listElements$, filter$, view } = inputs;
  const layout$ = new ObservableValue(mediumBadgeLayout);
  const sortBy$ = new ObservableValue<Element | null>(null);
  const sortDirection$ = new ObservableValue<(typeof SORT_DIRECTIONS)['ASC' | 'DESC']>(SORT_DIRECTIONS.ASC);
  const width$ = new ObservableValue(0);

  /** In the order that the person has chosen. By default, static fields come last. */
  const badgeElements$ = scope.ComputedObservableValue(
    [listElements$, view.settings$],
    (elements, { elementOrder }) => {
      const placeOf = (element: Element) => {
        const at = elementOrder?.indexOf(element.uuid) ?? -1;
        return at >= 0 ? at : elements.length + (elementCategoryOf(element)?.isStatic ? 1 : 0);
      };
      return elements.toSorted((a, b) => placeOf(a) - placeOf(b));
    },
  );

  const live = (inputs.openEntries ?? createLiveEntries)(scope, {
    lists$: scope.ComputedObservableValue([list$, listElements$], (list, listElements) => [{ list, listElements }]),
    filter: () => filter$.getValue().buildFilterCriteria(),
    orderBy() {
      const sortBy = sortBy$.getValue();
      if (!sortBy) return { column: 'sortOrder', direction: 'asc' };
      return { elementId: sortBy.id, direction: sortDirection$.getValue().name };
    },
    filterDependencies: [filter$, sortBy$, sortDirection$],
  });

  const badgesPerRow$ = scope.ComputedObservableValue([width$, layout$], (width, { minWidth }) =>
    width > 0 ? Math.max(1, Math.floor((width + CARD_GAP) / (minWidth + CARD_GAP))) : 0,
  );
  scope.add(
    live.entries$.stream(entries => {
      if (!entries) return;
      inputs.onVisibleEntries(toArray(entries));
      inputs.onLoaded();
    }),
  );

  return {
    list$,
    layout$,
    sortBy$,
    sortDirection$,
    badgeElements$,
    badgesPerRow$,
    loadError$: live.loadError$,
    reload: live.reload,
    setWidth: (width: number) => width$.setValue(width),
    /** Null before the first load. */
    badgeGrid$: scope.ComputedObservableValue(
      [live.entries$, badgesPerRow$],
      (entries, badgesPerRow) => entries && badgeGrid(entries, badgesPerRow),
    ),
    wantRows(first: number, last: number) {
      const badgesPerRow = badgesPerRow$.getValue();
      void live.want(first * badgesPerRow, (last + 1) * badgesPerRow - 1);
    },

    async arrangeBadgeElements(): Promise<void> {
      try {
        view.setElementOrder(await ArrangeBadgeElementsDialog(badgeElements$.getValue()).open());
        await saveIfAllowed(view);
      } catch (error) {
        reportDialogFailure(error);
      }
    },

    addItem(): void {
      GlobalAddEntryDialog({
        selectedList: list$.getValue(),
        showListSelection: false,
        getFilterForList: () => filter$.getValue(),
      })
        .open()
        .catch(reportDialogFailure);
    },
  };
}

export type BadgeView = ReturnType<typeof createBadgeView>;
