import { clamp } from 'es-toolkit';
import type { EntryQuery } from '@/collection/entries/EntrySource';
import { followQuery } from '@/collection/entries/followQuery';
import { formatSettings } from '@/localization/formatSettings';
import { t } from '@/localization/t';
import { startOfTheWeekValues } from '@/shared/constants/formats';
import { moveDate, type DateMove } from '@/shared/dates/moveDate';
import { isVirtualOccurrence } from '@/shared/entries/isVirtualOccurrence';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, ToastService, VoxnikStore } from '@/shell/services';
import { today$ } from '@/shell/timing/clock';
import type { Toast } from '@/ui/toasts/Toast';
import type { DialogOpener } from '@/ui/dialogs/createDialog';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { mayInList } from '@/ui/permissions/mayInList';
import { dayOfKey, firstDayOf, firstDayOfWeek, later, weekOf, type Day, type WeekStart } from './calendarDays';
import type { CalendarMode } from './calendarModes';
import type { CalendarSource } from './CalendarSource';
import type { ViewModel } from '@/collection/viewModel/ViewModel';
import { createCalendarPages, type CalendarContent, type Weeks } from './createCalendarPages';
import type { TimeSpan } from './TimeSpan';

const WEEKS_IN_A_CENTURY = 5218;

/** For a day late in a month, up to this many earlier weeks of the month are shown above the day's week. */
const MOST_WEEKS_ABOVE = 3;

export interface CalendarDayActions {
  mayAdd(): boolean;
  AddEntryForDateDialog(day: Day): DialogOpener<Entry>;
  maySetValues(): boolean;
  /** Changes the entries of the day. */
  setValuesForDate(day: Day): void;
}

export interface CalendarInput {
  /** The visible lists. Null until they are loaded. */
  sources$: ReadOnlyObservableValue<readonly CalendarSource[] | null>;
  mode$: ReadOnlyObservableValue<CalendarMode>;
  day: CalendarDayActions;
  /** Its settings say how much a card shows. */
  view: ViewModel;
  /** Called after every change with the shown entries in their order, without the occurrences that are not stored. */
  onEntries?(entries: Entry[]): void;
  /**
   * Called when the first load fails and there is nothing to show. The calendar itself tells the person about all later
   * failures, and without this callback also about the first.
   */
  onFailure?(error: unknown): void;
}

export type Calendar = ReturnType<typeof createCalendar>;

/** The calendar of one list or of several: its place in time, and what it shows there. */
export function createCalendar(scope: Scope, { sources$, mode$, day, view, ...input }: CalendarInput) {
  const voxnik = VoxnikStore();
  const weekStart$ = scope.ComputedObservableValue([AuthenticationService().currentUser$], (): WeekStart =>
    formatSettings().startOfTheWeek === startOfTheWeekValues.SUNDAY ? 0 : 1,
  );
  const today = dayOfKey(today$.getValue());
  const thisWeek = weekOf(today, weekStart$.getValue());
  const weeks = { first: thisWeek - WEEKS_IN_A_CENTURY, last: thisWeek + WEEKS_IN_A_CENTURY };
  const date$ = new ObservableValue<Day>(today);
  /** False when scrolling has led to the date. */
  let isChosen = true;
  const content$ = new ObservableValue<CalendarContent | null>(null);
  /** The week to scroll to. It is a new object each time, so that scrolling to the same week again works too. */
  const target$ = new ObservableValue<{ top: number; week: number }>(targetOf(today));
  const sourcesById$ = scope.ComputedObservableValue(
    [sources$],
    sources => sources && new Map(sources.map(source => [source.list.id, source])),
  );
  /** The settings of cards for entries of a single day. Such a card shows at least two fields: title and time. */
  const card$ = scope.ComputedObservableValue(
    [view.settings$],
    ({ maxNumberOfElementsInBadge: most = 2, ...settings }) => ({
      maxListElements: most === 'MAX' ? most : Math.max(2, most),
      imagePosition: settings.badgeImagePosition ?? ('right' as const),
    }),
  );
  const sourceOf = ({ listId }: Entry) => sourcesById$.getValue()?.get(listId);
  let wanted: Weeks = { first: thisWeek, last: thisWeek };
  let pages: ReturnType<typeof createCalendarPages> | undefined;
  let asked: Scope | undefined;
  let failure: Toast | undefined;
  let query: EntryQuery | undefined;
  /** Until the first answer to a changed query. */
  let awaitsOthers = false;

  function targetOf(chosen: Day) {
    const weekStart = weekStart$.getValue();
    const week = weekOf(chosen, weekStart);
    return { top: Math.max(weekOf(firstDayOf('month', chosen), weekStart), week - MOST_WEEKS_ABOVE), week };
  }

  function onContent(content: CalendarContent) {
    failure?.dismiss();
    content$.setValue(content);
    // Other entries make other weeks tall, which may push the chosen day out of view.
    if (awaitsOthers && isChosen) target$.setValue(targetOf(date$.getValue()));
    awaitsOthers = false;
    const shown = [...content.spans.values()].sort((a, b) => a.order[0]! - b.order[0]!);
    input.onEntries?.(shown.map(({ entry }) => entry).filter(entry => !isVirtualOccurrence(entry)));
  }

  function onPageFailure(error: unknown) {
    if (!content$.getValue() && input.onFailure) return input.onFailure(error);
    console.warn(error);
    if (!voxnik.isOnline()) return;
    failure = ToastService().create({
      type: 'error',
      message: t('LIST_ENTRIES.ERRORS.LOADING_FAILED'),
      uniqueKey: 'voxnik-calendar-loading-failed',
      onClick: false,
      showReloadButton: true,
      onReloadButtonClicked() {
        failure?.dismiss();
        pages?.reload();
      },
    });
  }
  scope.add(() => failure?.dismiss());

  /** The calendar goes on showing the previous entries until the new ones are there. */
  function load() {
    const sources = sourcesById$.getValue();
    if (!query || !sources) return;
    asked?.destroy();
    asked = scope.child();
    pages = createCalendarPages(asked, {
      sources,
      query,
      wanted,
      weekStart: weekStart$.getValue(),
      mode: mode$.getValue(),
      onContent,
      onFailure: onPageFailure,
    });
  }

  followQuery(
    scope,
    sourcesById$,
    {
      // The calendar does not need this order. It makes the query a new one when another date field is chosen.
      orderBy: of => [{ elementId: (of as CalendarSource).dateElement.id, direction: 'asc' }],
      filter: of => (of as CalendarSource).filter,
    },
    {
      onQuery(newest) {
        query = newest;
        awaitsOthers = !!content$.getValue();
        load();
      },
      onFailure: onPageFailure,
    },
  );

  function wantWeekOfDate() {
    const week = weekOf(date$.getValue(), weekStart$.getValue());
    wanted = { first: week, last: week };
  }
  function layOutAnew() {
    wantWeekOfDate();
    target$.setValue(targetOf(date$.getValue()));
    load();
  }
  scope.add(mode$.onChange(layOutAnew));
  scope.add(weekStart$.onChange(layOutAnew));

  function showDate(chosen: Day) {
    const [first, last] = [weeks.first, weeks.last].map(week => firstDayOfWeek(week, weekStart$.getValue()));
    const shown = clamp(chosen, first!, last!);
    date$.setValue(shown);
    isChosen = true;
    if (mode$.getValue() === 'month') return target$.setValue(targetOf(shown));
    wantWeekOfDate();
    pages?.want(wanted);
  }

  const mayMove = ({ entry }: TimeSpan) => {
    const list = sourceOf(entry)?.list;
    return !!list && !isVirtualOccurrence(entry) && mayInList(list, 'updateListEntries');
  };

  return {
    /** Follows the user's settings. */
    get weekStart() {
      return weekStart$.getValue();
    },
    weeks,
    mode$,
    day,
    /** The day on which the week or month is shown. */
    date$: date$.readOnly(),
    target$: target$.readOnly(),
    content$: content$.readOnly(),
    card$,
    sourceOf,
    /** The list whose name for its entries is used in texts. Undefined where the calendar shows several lists. */
    onlyList: () => (sources$.getValue()?.length === 1 ? sources$.getValue()![0]!.list : undefined),
    showDate,
    mayMove,

    /** Goes on by one week or month; backwards with -1. */
    turn(direction: 1 | -1) {
      const unit = mode$.getValue();
      showDate(later(firstDayOf(unit, date$.getValue(), weekStart$.getValue()), direction, unit));
    },

    /** Loads these weeks. */
    want(inView: Weeks) {
      wanted = inView;
      pages?.want(inView);
    },

    /**
     * To be called with the weeks in view when the person has scrolled the month. A day that was chosen stays as long as
     * its week is among them.
     */
    onScrolled(inView: Weeks, firstWhole: number) {
      const weekOfDate = weekOf(date$.getValue(), weekStart$.getValue());
      if (isChosen && weekOfDate >= inView.first && weekOfDate <= inView.last) return;
      isChosen = false;
      // The title names the month of the second week in view, since the first may hold only a month's last days. When
      // tall weeks leave only two or fewer in view, it is the first.
      const week = Math.min(firstWhole + 1, Math.floor((firstWhole + inView.last) / 2));
      const month = firstDayOf('month', firstDayOfWeek(week, weekStart$.getValue()));
      if (firstDayOf('month', date$.getValue()) !== month) date$.setValue(month);
    },

    /** Resolves when the change is visible. */
    async move(span: TimeSpan, change: DateMove) {
      const values = moveDate({ listEntry: span.entry, listElement: span.dateElement }, change);
      if (!values) return;
      await voxnik.dispatch(voxnik.entry(span.entry).update(values)).catch(reportDialogFailure);
    },
  };
}
