import { saveIfAllowed } from '@/collection/viewModel/saveIfAllowed';
import type { ViewModel } from '@/collection/viewModel/ViewModel';
import type { KanbanViewSettings } from '@/collection/viewModel/viewSettings';
import { t } from '@/localization/t';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element } from '@/shared/records/element';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';

export type BoardSettings = ReturnType<typeof createBoardSettings>;
export type Direction = 'ASC' | 'DESC';

interface Input {
  view: ViewModel<KanbanViewSettings>;
  listElements$: ReadOnlyObservableValue<Element[]>;
}

const canGroupCards = (field: Element): boolean =>
  ['Categories', 'Persons'].includes(elementCategoryOf(field)?.name ?? '');

/** What a board shows. Another app may have stored anything, and a field that it names may be gone. */
export function createBoardSettings({ view, listElements$ }: Input) {
  const fieldOf = (shortId: string | undefined) =>
    shortId === undefined ? undefined : listElements$.getValue().find(field => field.shortId === shortId);
  const groupingField = (shortId: string | undefined) =>
    [fieldOf(shortId)].find(field => field && canGroupCards(field));
  const criterion = () => view.settings.orderBy?.find(({ elementShortId }) => elementShortId);
  /** Chosen before there is a field to sort by. */
  let nextDirection: Direction = 'ASC';

  function isSound() {
    const { sortByX, sortByY, orderBy = [] } = view.settings;
    const isKnown = ({ elementShortId }: (typeof orderBy)[number]) => !elementShortId || !!fieldOf(elementShortId);
    return !!groupingField(sortByX) && (!sortByY || !!groupingField(sortByY)) && orderBy.every(isKnown);
  }

  return {
    view,
    listElements$,
    // What is read here in markup is followed. A field that has just gone is passed over, but its name is kept.
    fieldX: (): Element => groupingField(view.settings.sortByX) ?? listElements$.getValue().find(canGroupCards)!,
    fieldY: (): Element | undefined => groupingField(view.settings.sortByY),
    sortingListElement: (): Element | undefined => fieldOf(criterion()?.elementShortId),
    sortingDirection: (): Direction =>
      (criterion()?.direction?.toUpperCase() as Direction | undefined) ?? (criterion() ? 'ASC' : nextDirection),

    /** Undefined when the headers show nothing. */
    aggregationName(): string | undefined {
      const { aggregateBy } = view.settings;
      return aggregateBy === 'COUNT' ? t('KANBAN_VIEW.VIEW_SETTINGS.COUNT_OPTION') : fieldOf(aggregateBy)?.name;
    },

    /** Whoever changes something outside the dialog of the view's settings, which saves by itself. */
    save: (): Promise<void> => saveIfAllowed(view),

    /** A view that cannot be shown as it is stored begins anew. */
    async repair(): Promise<void> {
      if (isSound()) return;
      const first = listElements$.getValue().find(canGroupCards);
      if (!first) throw new Error('No categories or persons element found.');
      view.extendSettings({ sortByX: first.shortId, sortByY: null, orderBy: null, aggregateBy: 'COUNT' });
      await saveIfAllowed(view);
    },

    /** A field forms either the columns or the swimlanes. */
    selectKanbanListElement(field: Element | null, axis: 'x' | 'y'): void {
      const { sortByX, sortByY } = view.settings;
      const shortId = field?.shortId;
      if (axis === 'x') view.extendSettings({ sortByX: shortId, ...(sortByY === shortId && { sortByY: null }) });
      else if (shortId !== sortByX) view.extendSettings({ sortByY: shortId ?? null });
    },

    /** Null is the manual order. */
    selectKanbanSortingListElement(field: Element | null): void {
      const direction = this.sortingDirection();
      nextDirection = direction;
      view.extendSettings({ orderBy: field && [{ elementShortId: field.shortId, direction }] });
    },

    selectSortingDirection(direction: Direction): void {
      nextDirection = direction;
      const chosen = criterion();
      if (chosen) view.extendSettings({ orderBy: [{ ...chosen, direction }] });
    },

    /** "COUNT", a field's short id, or null for none. */
    selectAggregationListElement(shortId: string | null): void {
      view.extendSettings({ aggregateBy: shortId });
    },
  };
}
