import { upperFirst } from 'es-toolkit';
import type { ListWithFields } from '@/collection/entries/EntrySource';
import { formatSettings } from '@/localization/formatSettings';
import { t } from '@/localization/t';
import { formatDate } from '@/shared/dates/dateDisplay';
import { calendarDay, startOfDay } from '@/shared/dates/dayOf';
import { addTime, deviceTimezone } from '@/shared/dates/zonedTime';
import { dueDateFieldOf } from '@/shared/entries/taskFields';
import type { Element } from '@/shared/records/element';
import { valueOf, type Entry } from '@/shared/records/entry';
import type { Scope } from '@/shell/Scope';
import { today$ } from '@/shell/timing/clock';
import { columnByList } from './columnByList';
import { createAssigneeFilter, type AssigneeFilter } from './createAssigneeFilter';
import type { PersonalView, StoredPersonalView } from './PersonalView';
import { allOf, dueWithin, inStage } from './taskFilters';

export type DueView = PersonalView & { assigneeFilter: AssigneeFilter };

const OVERDUE = 'overdue';

/** The reader's day on which a task is due; all days before today are one. */
function dueDayOf(listEntry: Entry, field: Element): string {
  const day = calendarDay(valueOf(listEntry, field, 'date'), valueOf(listEntry, field, 'hasTime'));
  return day && day >= today$.getValue() ? day : OVERDUE;
}

function titleOfDay(day: string): string {
  if (day === OVERDUE) return t('OVERDUE');
  const [start, today] = [startOfDay(day), today$.getValue()];
  const tomorrow = calendarDay(addTime(startOfDay(today), 1, 'day'), true);
  const name =
    day === today
      ? t('DATE_AND_TIME.TODAY')
      : day === tomorrow
        ? t('DATE_AND_TIME.TOMORROW')
        : upperFirst(formatDate(start, 'dddd'));
  return `${name}, ${formatDate(start, formatSettings().dateFormat)}`;
}

/** The open tasks that are due within so many days after today, or overdue. It moves on at midnight. */
function createDueView(scope: Scope, view: StoredPersonalView, days: number): DueView {
  const dueFields = new Map<number, Element | undefined>();

  function filter(of: ListWithFields) {
    dueFields.set(of.list.id, dueDateFieldOf(of.listElements));
    return allOf(dueWithin(of, days, today$.getValue()), inStage(of, 'open'), assigneeFilter.termsFor(of));
  }

  const column = columnByList(scope, filter);
  const assigneeFilter = createAssigneeFilter(scope, view, column.lists$);
  return {
    assigneeFilter,
    column: {
      ...column,
      filterDependencies: [today$, assigneeFilter.narrowedListIds$],
      // The view itself tells the day, so a card shows its whole date only when that has passed.
      showOnlyTime(listEntry) {
        const field = dueFields.get(listEntry.listId);
        return !!field && dueDayOf(listEntry, field) !== OVERDUE;
      },
    },
  };
}

export const createTodayView = (scope: Scope, view: StoredPersonalView): DueView => ({
  ...createDueView(scope, view, 0),
  adding: {},
});

/** Seven days, each a group, across all lists. */
export function createAgendaView(scope: Scope, view: StoredPersonalView): DueView {
  const { column, assigneeFilter } = createDueView(scope, view, 6);
  return {
    assigneeFilter,
    column: {
      ...column,
      orderBy: ({ listElements }) => [
        { elementId: dueDateFieldOf(listElements)?.id, direction: 'asc', timezone: deviceTimezone() },
        { column: 'uuid', direction: 'asc' },
      ],
      groupBy: ({ listEntry, listElements }) => {
        const field = dueDateFieldOf(listElements);
        return field ? dueDayOf(listEntry, field) : OVERDUE;
      },
      getTitleForGroup: ({ groupId }) => titleOfDay(String(groupId)),
      allowDragAndDrop: false,
      showListName: true,
    },
  };
}
