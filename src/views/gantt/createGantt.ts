import type { GanttViewSettings } from '@/collection/viewModel/viewSettings';
import type { ViewInputs } from '@/collection/viewTypes/ViewModule';
import { t } from '@/localization/t';
import { dayOfNumber, daySpanOf, type DaySpan } from '@/shared/dates/daySpan';
import { startOfDay } from '@/shared/dates/dayOf';
import { moveDate } from '@/shared/dates/moveDate';
import type { Element } from '@/shared/records/element';
import { valueKey, type Entry, type EntryValues } from '@/shared/records/entry';
import { makeFilterTreeBuilder } from '@/shared/filters/makeFilterTreeBuilder';
import { compileOrder } from '@/shared/sorting/compileOrder';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { CollectionServiceSelectedEntries, VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { mayInList } from '@/ui/permissions/mayInList';
import type { VirtualGridApi } from '@/ui/scroll/VirtualGrid';
import { createAllEntries } from '../common/createAllEntries';
import { createFilterTest } from '../common/createFilterTest';
import { createOutline } from '../common/outline/createOutline';
import { createOutlineMoves } from '../common/outline/createOutlineMoves';
import { createGanttColumns } from './createGanttColumns';
import { createTimeline, today } from './createTimeline';
import { followCriticalPaths } from './followCriticalPaths';
import { followGanttFields } from './followGanttFields';

export type Gantt = ReturnType<typeof createGantt>;

/** In px, of the header, of every row and of the row that adds entries. */
export const ROW_HEIGHT = 34;

/** The date of a new entry: today, with a duration of one day. */
const firstDate = () => ({
  date: new Date(startOfDay(dayOfNumber(today()))).toISOString(),
  hasTime: false,
  duration: '1 day',
  endDate: null,
});

/**
 * Remembers the days of each entry. They cannot become outdated, because entries are frozen and a change makes a new
 * object.
 */
function spanReader() {
  let field: Element | undefined;
  let spans = new WeakMap<Entry, DaySpan | { start: null }>();
  return (entry: Entry, element: Element): DaySpan | null => {
    if (element !== field) spans = new WeakMap();
    field = element;
    let span = spans.get(entry);
    if (!span) spans.set(entry, (span = daySpanOf(entry, element) ?? { start: null }));
    return span.start === null ? null : span;
  };
}

/** A list as a plan: the outline of its connected entries, each with a bar for its date. */
export function createGantt(scope: Scope, inputs: ViewInputs<GanttViewSettings>) {
  const { list$, listElements$, filter$, view } = inputs;
  const { id: listId } = list$.getValue();
  const voxnik = VoxnikStore();
  const fields = followGanttFields(scope, inputs);
  const { subentriesElement$, dateElement$, secondaryDateElement$ } = fields;
  const all = createAllEntries(scope, { list$, connectedBy$: subentriesElement$, onFailure: inputs.onFailure });
  const isLoaded$ = scope.ComputedObservableValue([all.state$], state => state === 'loaded');
  const outline = createOutline(scope, { field$: subentriesElement$, entries$: all.entries$ });
  const moves = createOutlineMoves(outline);
  const matches$ = createFilterTest(scope, inputs);
  const timeline = createTimeline(scope, view);
  const criticalEntryUuids$ = followCriticalPaths(scope, { listId, view, ...fields });
  const grid$ = new ObservableValue<VirtualGridApi | null>(null);

  // ---- Rows

  const orderBy$ = scope.ComputedObservableValue([view.settings$, subentriesElement$], ({ orderBy }, { id }) =>
    orderBy ? [orderBy].flat() : [{ elementId: id, direction: 'asc' as const }],
  );
  /** Only in this order do parents stand above their children, and only then can rows be moved. */
  const isInOutlineOrder$ = scope.ComputedObservableValue(
    [orderBy$, subentriesElement$],
    ([first], { id }) => first?.elementId === id && String(first.direction).toLowerCase() !== 'desc',
  );
  /** If a branch's own entry is filtered out, no row could open the branch. It then counts as open. */
  const isEntryCollapsed = (uuid: string) =>
    outline.isEntryCollapsed(uuid) && matches$.getValue()?.(outline.tree$.getValue().get(uuid)!) !== false;
  const rows$ = scope.ComputedObservableValue(
    [outline.rows$, matches$, orderBy$, listElements$],
    (unfolded, matches, orderBy, listElements): readonly Entry[] => {
      const rows = matches ? outline.tree$.getValue().unfolded(isEntryCollapsed).filter(matches) : unfolded;
      return isInOutlineOrder$.getValue() ? rows : compileOrder(orderBy, { listElements }).sort(rows);
    },
  );
  const indexes$ = scope.ComputedObservableValue(
    [rows$],
    rows => new Map(rows.map(({ uuid }, index) => [uuid, index])),
  );
  const rowOf = (uuid: string): number => indexes$.getValue().get(uuid) ?? -1;
  scope.add(rows$.stream(inputs.onVisibleEntries));
  scope.add(ObservableValue.when(isLoaded$, isLoaded => isLoaded, inputs.onLoaded));

  /**
   * Passes the entries that the chart can show: those in the outline that pass the list's filter. New entries are made
   * to pass it, and the figures of the columns count by it.
   */
  const filterTree$ = scope.ComputedObservableValue([filter$, subentriesElement$], (filter, { id: elementId }) => {
    const builder = makeFilterTreeBuilder({ listElements: [] });
    const terms = [builder.subentryTerm({ elementId, connected: true })];
    return builder.filterTree({ terms, baseTree: filter.buildFilterCriteria() });
  });
  const columns = createGanttColumns(scope, inputs, { rows$, rowOf, orderBy$, filterTree$, grid$ });

  // ---- Dates

  const readSpan = spanReader();
  const readSecondarySpan = spanReader();
  const spanOf = (entry: Entry) => readSpan(entry, dateElement$.getValue());

  const mayUpdate = () => mayInList(list$.getValue(), 'updateListEntries');
  const save = (entry: Entry, values: EntryValues): Promise<unknown> =>
    voxnik.dispatch(voxnik.entry(entry).update(values)).catch(reportDialogFailure);

  async function setDay(entry: Entry, day: number): Promise<void> {
    const values = moveDate({ listEntry: entry, listElement: dateElement$.getValue() }, { toDay: dayOfNumber(day) });
    if (values) await save(entry, values);
  }

  // ---- Bringing into view

  function ensureVisibilityOfListEntryRow({ uuid }: { uuid: string }) {
    const rowIndex = rowOf(uuid);
    if (rowIndex >= 0) grid$.getValue()?.scrollTo({ rowIndex });
  }
  const ensureVisibilityOfListEntryDate = (entry: Entry) => timeline.showDay(spanOf(entry)?.start ?? today());
  function ensureVisibilityOfListEntry(entry: Entry) {
    ensureVisibilityOfListEntryRow(entry);
    ensureVisibilityOfListEntryDate(outline.tree$.getValue().get(entry.uuid) ?? entry);
  }

  const selections = CollectionServiceSelectedEntries();
  let selected: readonly string[] = [];
  scope.add(
    selections.onChange(() => {
      const before = new Set(selected);
      selected = selections.getSelectedListEntryUuids({ listId });
      const [uuid, ...others] = selected.filter(uuid => !before.has(uuid));
      if (uuid && !others.length) ensureVisibilityOfListEntryRow({ uuid });
    }),
  );

  return {
    list$,
    listElements$,
    filter$,
    view,
    ...fields,
    ...timeline,
    ...columns,
    filterTree$,
    outline,
    moves,
    /** Until this is true, an empty chart does not mean that no entry is connected. */
    isLoaded$,
    orderBy$,
    isInOutlineOrder$,
    isEntryCollapsed,
    /**
     * The visible entries from top to bottom. `outline.tree$` also contains those that are folded away or filtered out.
     */
    rows$,
    /** -1 for an entry that is not shown. */
    rowOf,
    /** The days that its bar covers. Null without a date. */
    spanOf,
    secondarySpanOf(entry: Entry) {
      const field = secondaryDateElement$.getValue();
      return field ? readSecondarySpan(entry, field) : null;
    },
    criticalEntryUuids$,
    mayUpdate,
    /**
     * If the rows are sorted otherwise, or some are filtered out, the place in the outline cannot be derived from the
     * neighbouring rows.
     */
    mayMoveRows: () => mayUpdate() && isInOutlineOrder$.getValue() && !matches$.getValue(),
    /** Saves values of one entry. A failure is told to the person. */
    save,
    /** Moves the entry to a day, or gives it its first one. */
    setDay,
    /** Null until it is drawn. Its `pane` is what scrolls. */
    grid$,
    ensureVisibilityOfListEntryRow,
    ensureVisibilityOfListEntryDate,
    ensureVisibilityOfListEntry,
    showLastRow: () => grid$.getValue()?.scrollTo({ rowIndex: rows$.getValue().length - 1 }),

    /** Adds an entry to the end of the outline. If it has no date, it gets today's. */
    async connectListEntry(entry: Entry): Promise<void> {
      await moves.moveInto(entry, undefined);
      if (!spanOf(entry)) await setDay(entry, today());
      ensureVisibilityOfListEntry(entry);
    },

    firstDate,
    /** The values of an entry that is typed below the last row. */
    createListEntryPrototype() {
      const { date, duration } = firstDate();
      const field = dateElement$.getValue();
      return {
        [valueKey(subentriesElement$.getValue(), 'connected')]: true,
        [valueKey(field, 'date')]: date,
        [valueKey(field, 'duration')]: duration,
      };
    },

    /**
     * The server moves the dates, once all waiting changes are saved. Entries that are filtered out or folded away are
     * moved too.
     */
    async adjustDates(strategy: 'forwards' | 'backwards'): Promise<void> {
      requireConnection();
      await VoxnikConfirmService().confirm({
        title: t('ADJUST_DATES'),
        text: `${t('ADJUST_DATES_EXPLANATION')} ${t('ADJUST_DATES_HIDDEN_ITEMS')}`,
        okButtonText: t('BUTTONS.CONTINUE'),
      });
      await voxnik.dispatch(
        voxnik.entries({ listId }).adjustDatesForDependencies({
          dateElementAllId: dateElement$.getValue().uuid,
          dependencyElementAllId: fields.dependenciesElement$.getValue().uuid,
          strategy,
        }),
      );
    },
  };
}
