import { allElementsFilterId, dateTimeFilterModi as periods } from '../constants/filters';
import type { Element } from '../records/element';
import type { FilterTerm, FilterTree, SortObject } from '../records/view';
import type { FullList } from './lists';

/** The fields of `makeFullList`, or their like in a real list. */
type Fields = Pick<
  FullList['fields'],
  | 'title'
  | 'stage'
  | 'notes'
  | 'dueDate'
  | 'assignments'
  | 'number'
  | 'link'
  | 'checkbox'
  | 'labels'
  | 'createdAt'
  | 'createdBy'
>;

/** Filters by name, each of which keeps some of `randomEntries` and drops others. */
export function sampleFilters(fields: Fields, { userId = 1, tagId = 1 } = {}): Record<string, FilterTree> {
  const term = ({ id }: Element, modus: string | null, values = {}): FilterTerm => ({
    elementId: id,
    modus,
    ...values,
  });
  const not = (term: FilterTerm) => ({ ...term, negated: true });
  const all = (...TERMS: FilterTerm[]): FilterTree => ({ AND: { TERMS } });
  const labelIds = (element: Element) => element.elementData.predefinedCategories?.map(label => label.id) ?? [];
  const due = (dateType: number) => term(fields.dueDate, null, { dateType });
  const done = term(fields.stage, 'equals', { filterCategories: labelIds(fields.stage).slice(1, 2) });
  const mine = term(fields.assignments, 'contains', { filterPersons: [userId] });
  const report = term(fields.title, 'contains', { text: 'REPORT' });
  const checked = term(fields.checkbox, null, { checked: 'selected' });
  const tagged: FilterTerm = { type: 'userTags', modus: 'contains', tagIds: [tagId] };
  return {
    'title contains': all(report),
    'title does not contain': all(not(report)),
    'title starts with': all(term(fields.title, 'startsWith', { text: 'äpf' })),
    'title ends with': all(term(fields.title, 'endsWith', { text: 'trip' })),
    'notes are empty': all(term(fields.notes, 'isEmpty')),
    'link equals': all(term(fields.link, 'equals', { link: 'https://EXAMPLE.org/3' })),
    'number at least': all(term(fields.number, 'greaterOrEqual', { numberFrom: '7.5' })),
    'number at most': all(term(fields.number, 'lessOrEqual', { numberTo: 0 })),
    'number is not empty': all(not(term(fields.number, 'isEmpty'))),
    checked: all(checked),
    done: all(done),
    open: all(not(done)),
    'one of two labels': all(
      term(fields.labels, 'contains', { filterCategories: labelIds(fields.labels).slice(0, 2) }),
    ),
    'no label': all(term(fields.labels, 'isEmpty')),
    'assigned to me': all(mine),
    'created by me': all(term(fields.createdBy, 'equals', { filterPersons: [userId] })),
    'due today': all(due(periods.TODAY)),
    'due yesterday or tomorrow': { OR: { TERMS: [due(periods.YESTERDAY), due(periods.TOMORROW)] } },
    'due this week': all(due(periods.THIS_WEEK)),
    'not due next week': all(not(due(periods.NEXT_WEEK))),
    'due last month': all(due(periods.LAST_MONTH)),
    'never due': all(due(periods.EMPTY)),
    'due since 2020': all(
      term(fields.dueDate, null, { dateType: periods.CUSTOM, dateFrom: '2020-01-01T00:00:00.000Z' }),
    ),
    'created this week': all(term(fields.createdAt, null, { dateType: periods.THIS_WEEK })),
    'any field': all({ elementId: allElementsFilterId, modus: 'contains', text: 'urgent' }),
    tagged: all(tagged),
    'open and not tagged': all(not(done), not(tagged)),
    'mine, open, due this month': all(mine, not(done), due(periods.THIS_MONTH)),
    'open and either': { AND: { TERMS: [not(done)], OR: { TERMS: [report, not(checked)] } } },
    'three levels': { OR: { AND: { TERMS: [mine], OR: { TERMS: [done, due(periods.TODAY)] } }, TERMS: [report] } },
  };
}

export const sampleOrders = (fields: Fields): Record<string, SortObject[]> => ({
  manual: [{ column: 'sortOrder' }],
  'manual, reversed': [{ column: 'sortOrder', direction: 'DESC' }],
  title: [{ elementId: fields.title.id }],
  'notes, descending': [{ elementShortId: fields.notes.shortId, direction: 'desc' }],
  'number, descending': [{ elementId: fields.number.id, direction: 'desc' }],
  'due date, then title': [{ elementId: fields.dueDate.id, direction: 'asc' }, { elementId: fields.title.id }],
  labels: [{ elementId: fields.labels.id }],
  'members, then checkbox': [
    { elementId: fields.assignments.id },
    { elementId: fields.checkbox.id, direction: 'desc' },
  ],
  'creator, newest first': [{ elementId: fields.createdBy.id }, { elementId: fields.createdAt.id, direction: 'desc' }],
  'open first': [{ column: 'taskIsDone' }, { column: 'sortOrder' }],
});
