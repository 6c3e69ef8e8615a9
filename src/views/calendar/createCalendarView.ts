import { debounce } from 'es-toolkit';
import { debounceValueForReloadingViewsAfterFilterChanged } from '@/collection/entries/debounceValueForReloadingViewsAfterFilterChanged';
import { GlobalAddEntryDialog } from '@/collection/quickAdd/quickAddDialog';
import { saveIfAllowed } from '@/collection/viewModel/saveIfAllowed';
import type { CalendarViewSettings } from '@/collection/viewModel/viewSettings';
import type { ViewInputs } from '@/collection/viewTypes/ViewModule';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { dateTimeFilterModi } from '@/shared/constants/filters';
import { deviceTimezone } from '@/shared/dates/zonedTime';
import { makeFilterTreeBuilder } from '@/shared/filters/makeFilterTreeBuilder';
import type { Element } from '@/shared/records/element';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { BulkOperationService } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { mayChangeInBulk } from '@/ui/permissions/mayChangeInBulk';
import { mayInList } from '@/ui/permissions/mayInList';
import { instantAt, later, type Day } from './calendarDays';
import type { CalendarMode } from './calendarModes';
import { createCalendar } from './createCalendar';
import type { EntriesPanelMode } from './entriesPanelModes';

export type CalendarView = ReturnType<typeof createCalendarView>;

const isoAt = (instant: number) => new Date(instant).toISOString();

/** One list, laid out by one of its date fields. */
export function createCalendarView(scope: Scope, inputs: ViewInputs<CalendarViewSettings>) {
  const { list$, listElements$, filter$, view } = inputs;
  const dateElement$ = scope.ComputedObservableValue([listElements$, view.settings$], (listElements, { start }) => {
    const dates = listElements.filter(element => elementCategoryOf(element)?.name === 'Date');
    // There is at least one: without a date field, the page does not show a calendar.
    return (dates.find(({ shortId }) => shortId === start) ?? dates[0])!;
  });
  const mode$ = scope.ComputedObservableValue([view.settings$], (settings): CalendarMode =>
    settings.view === 'week' ? 'week' : 'month',
  );

  const treeNow = () => filter$.getValue().buildFilterCriteria();
  const filterTree$ = new ObservableValue(treeNow());
  const takeFilter = debounce(() => filterTree$.setValue(treeNow()), debounceValueForReloadingViewsAfterFilterChanged);
  scope.add(filter$.onChange(takeFilter));
  scope.add(takeFilter.cancel);

  const sources$ = scope.ComputedObservableValue(
    [list$, listElements$, dateElement$, filterTree$],
    (list, listElements, dateElement, filter) => [{ list, listElements, dateElement, filter }],
  );

  const AddEntryForDateDialog = (day: Day) =>
    GlobalAddEntryDialog({
      showListSelection: false,
      selectedList: list$.getValue(),
      date$: { date: isoAt(instantAt(day)), hasTime: false, endDate: null, duration: null },
      getDateElementForList: () => dateElement$.getValue(),
      getFilterForList: () => filter$.getValue(),
    });

  const calendar = createCalendar(scope, {
    sources$,
    mode$,
    view,
    day: {
      mayAdd: () => mayInList(list$.getValue(), 'createListEntries'),
      AddEntryForDateDialog,
      maySetValues: () => mayChangeInBulk(list$.getValue()),

      /** The confirmation counts entries by this same filter, so its number is exactly what will be changed. */
      setValuesForDate(day) {
        const dateElement = dateElement$.getValue();
        const builder = makeFilterTreeBuilder({ listElements: listElements$.getValue() });
        const term = builder.dateTerm({
          elementId: dateElement.id,
          dateType: dateTimeFilterModi.CUSTOM,
          dateFrom: isoAt(instantAt(day)),
          dateTo: isoAt(instantAt(later(day, 1, 'day')) - 1),
        });
        BulkOperationService()
          .openModalAndSetValues({
            list: list$.getValue(),
            filter: builder.filterTree({
              terms: [{ ...term, timezone: deviceTimezone(), byCalendarDays: true }],
              baseTree: treeNow(),
            }),
            selectedListElementInDialog: dateElement,
          })
          .catch(reportDialogFailure);
      },
    },
    onEntries(entries) {
      inputs.onVisibleEntries(entries);
      inputs.onLoaded();
    },
    onFailure: inputs.onFailure,
  });

  function store(settings: Pick<CalendarViewSettings, 'view' | 'start'>) {
    view.extendSettings(settings);
    saveIfAllowed(view).catch(reportDialogFailure);
  }

  return {
    list$,
    listElements$,
    filter$,
    view,
    calendar,
    dateElement$,
    filterTree$: filterTree$.readOnly(),
    dialogMode$: new ObservableValue<EntriesPanelMode>('undated'),
    setViewMode: (mode: CalendarMode) => store({ view: mode }),
    setListElement: ({ shortId }: Element) => store({ start: shortId }),
  };
}
