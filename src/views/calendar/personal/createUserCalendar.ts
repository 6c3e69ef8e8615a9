/*
 * Puts the personal calendar together: the chosen sources feed the calendar, and the mode, the
 * sources and the recent lists are all kept in the settings of one view. Changes are written to
 * these settings, and the observables derived from them pass the new state on. From a day, the
 * user can open a dialog that offers only the calendar's lists. Each entry added there moves its
 * list to the front of the recent ones, which the next dialog prefers. The listeners set up here
 * end with the scope that is passed in.
 */
import { GlobalAddEntryDialog } from '@/collection/quickAdd/quickAddDialog';
import { hearOfAllEntries } from '@/collection/entries/hearOfAllEntries';
import type { ViewModel } from '@/collection/viewModel/ViewModel';
import type { PersonalCalendarSettings } from '@/collection/viewModel/viewSettings';
import { t } from '@/localization/t';
import { userAddons } from '@/shared/constants/addons';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { PublicUser } from '@/shared/records/user';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, RouterService, VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import type { DialogOpener } from '@/ui/dialogs/createDialog';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { mayInList } from '@/ui/permissions/mayInList';
import { instantAt, type Day } from '../calendarDays';
import { calendarModes, type CalendarMode } from '../calendarModes';
import { createCalendar } from '../createCalendar';
import { createCalendarSources } from './createCalendarSources';

const MOST_RECENT_LISTS = 5;

export type UserCalendarView = ViewModel<PersonalCalendarSettings>;

export type UserCalendar = ReturnType<typeof createUserCalendar>;

/** The dated entries of several lists, as far as the user has chosen them. */
export function createUserCalendar(scope: Scope, view: UserCalendarView) {
  hearOfAllEntries(scope);
  const sources = createCalendarSources(scope, view);
  const suggestions = VoxnikStore().users().loadSuggestionsForAssignmentsView();
  // Anything but the translated name of the month mode counts as week, also a view that has no
  // mode stored yet.
  const mode$ = scope.ComputedObservableValue([view.settings$], ({ viewMode }): CalendarMode =>
    viewMode === t(calendarModes.month.text) ? 'month' : 'week',
  );

  function store(settings: Partial<PersonalCalendarSettings>) {
    // The settings change before the save begins, so the calendar need not wait for it. A failed
    // save is reported and not thrown to the caller.
    view.extendSettings(settings);
    view.save().catch(reportDialogFailure);
  }

  const { key } = userAddons.USER_CALENDAR;
  scope.add(
    AuthenticationService().currentUser$.onChange((user, former) => {
      // Only the step from a set value to none leads away from the calendar. Signing out gives no
      // user and a first sign-in no former one, so neither counts.
      const wasSwitchedOff = user && former?.settings[key] != null && user.settings[key] == null;
      if (wasSwitchedOff) void RouterService().go('index');
    }),
  );

  const mayAddTo = (list: List) => mayInList(list, 'createListEntries');
  // Accepts a single id as well as an array: 7 becomes [7], and [7, 3] stays [7, 3].
  const recentIds = () => [view.getSettings().recentListIds ?? []].flat();

  function remember(entry: Entry): Entry {
    // The list moves to the front without appearing twice: after an entry in list 2, [4, 7, 2]
    // becomes [2, 4, 7]. Beyond five, the oldest is dropped.
    const recentListIds = [entry.listId, ...recentIds().filter(id => id !== entry.listId)];
    store({ recentListIds: recentListIds.slice(0, MOST_RECENT_LISTS) });
    return entry;
  }

  /** The new entry goes to one of the calendar's lists, also to one that is hidden just now. */
  function AddEntryForDateDialog(day: Day): DialogOpener<Entry> {
    // Recent lists that are not among the readable sources are skipped here, but their ids stay
    // stored.
    const recentLists = recentIds().flatMap(id => sources.sourceOf(id)?.list ?? []);
    // Each workspace is copied with a narrowed array of lists, so the objects in the live cache
    // keep all of theirs.
    const workspaces = WorkspacesAndListsLiveCache()
      .workspaces$.getValue()
      .map(each => ({ ...each, lists: each.lists.filter(({ id }) => sources.sourceOf(id)) }));
    // The first list in which the user may create entries is selected, recent lists before the
    // rest. If there is none, the selection is undefined.
    const dialog = GlobalAddEntryDialog({
      selectedList: [...recentLists, ...workspaces.flatMap(({ lists }) => lists)].find(mayAddTo),
      recentLists,
      getWorkspacesWithLists: () => workspaces,
      date$: { date: new Date(instantAt(day)).toISOString(), hasTime: false, endDate: null, duration: null },
      // Date fields and filters are looked up at each call, while the workspaces above are taken
      // once when the dialog is made.
      getDateElementForList: ({ id }) => sources.sourceOf(id)?.dateElement,
      getFilterForList: ({ listId }) => sources.sourceOf(listId)?.filter,
    });
    // The list is remembered only once the dialog has yielded an entry. The opener still receives
    // that entry, because remember returns it.
    return { ...dialog, open: options => dialog.open(options).then(remember) };
  }

  const calendar = createCalendar(scope, {
    sources$: sources.shown$,
    mode$,
    view,
    day: {
      // Hidden sources count too, as they do in the dialog. Until the sources are loaded, nothing
      // may be added.
      mayAdd: () => !!sources.sources$.getValue()?.some(({ list }) => mayAddTo(list)),
      AddEntryForDateDialog,
      maySetValues: () => false,
      setValuesForDate() {},
    },
  });

  return {
    view,
    calendar,
    sources,
    /** The people to whom the calendar can be limited. Null until they are loaded. */
    users$: ObservableValue.fromPromise<PublicUser[], null>(suggestions, null).readOnly(),
    /** The mode is stored as its translated name, because other clients expect that. */
    setViewMode: (mode: CalendarMode) => store({ viewMode: t(calendarModes[mode].text) }),
  };
}
