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

/** What a board shows. The stored settings may come from another app, and may name fields that no longer exist. */
export function createBoardSettings({ view, listElements$ }: Input) {
  const fieldOf = (shortId: string | undefined) =>
    shortId === undefined ? undefined : listElements$.getValue().find(field => field.shortId === shortId);
  const groupingField = (shortId: string | undefined) =>
    [fieldOf(shortId)].find(field => field && canGroupCards(field));
  const criterion = () => view.settings.orderBy?.find(({ elementShortId }) => elementShortId);
  /** The direction that was chosen while no sorting field was, for the next one. */
  let nextDirection: Direction = 'ASC';

  function isSound() {
    const { sortByX, sortByY, orderBy = [] } = view.settings;
    const isKnown = ({ elementShortId }: (typeof orderBy)[number]) => !elementShortId || !!fieldOf(elementShortId);
    return !!groupingField(sortByX) && (!sortByY || !!groupingField(sortByY)) && orderBy.every(isKnown);
  }

  return {
    view,
    listElements$,
    // These read signals, so markup that calls them follows the settings. A field that no longer exists is ignored, but
    // its name stays in the settings.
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

    /** To be called after a change outside the dialog of the view's settings. The dialog saves by itself. */
    save: (): Promise<void> => saveIfAllowed(view),

    /** Replaces settings that name missing fields with the default ones. */
    async repair(): Promise<void> {
      if (isSound()) return;
      const first = listElements$.getValue().find(canGroupCards);
      if (!first) throw new Error('No categories or persons element found.');
      view.extendSettings({ sortByX: first.shortId, sortByY: null, orderBy: null, aggregateBy: 'COUNT' });
      await saveIfAllowed(view);
    },

    /** One field cannot form both columns and swimlanes: choosing it for the columns removes the swimlanes. */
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
