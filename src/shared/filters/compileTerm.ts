import { baseLengthOfHierarchyValue } from '../constants/order';
import { elementCategoryOf } from '../constants/elementCategories';
import { allElementsFilterId, filterTermModi } from '../constants/filters';
import { entryIdOf } from '../entries/entryIdOf';
import { getPrimaryColumn } from '../entries/getPrimaryColumn';
import type { Element, ElementCategory } from '../records/element';
import { valueKey, valueOf, type Entry } from '../records/entry';
import type { UserSettings } from '../records/user';
import type { UserTagAssignment } from '../records/userTag';
import type { FilterTerm } from '../records/view';
import { compileDateTerm } from './compileDateTerm';
import { compileSearch } from './compileSearch';
import { getFilterKeyForTerm } from './makeFilterTreeBuilder';
import { compileComparison, leadingNumber, type LowerCase, textForm } from './matchesInModus';

export type EntryTest = (entry: Entry) => boolean;

/** Whose filter it is, and for which list. */
export interface FilterScope {
  listElements: readonly Element[];
  currentUser?: { timezone?: string; settings?: UserSettings } | null;
  userTagAssignments?: readonly Pick<UserTagAssignment, 'listId' | 'listEntryId' | 'tagIds'>[] | null;
  /** The instant, in milliseconds, from which "today" and "this week" are counted. */
  now?: number;
  /** Each term makes each text that it compares lower-case with this, so it may remember them, and count. */
  lowerCase?: LowerCase;
}

/** Hears of everything in a filter that had to be passed over or guessed. */
export type Report = (problem: string) => void;

const commonKeys = ['elementId', 'modus', 'negated', 'type', 'timezone', 'byCalendarDays'];
const displayKeys = ['filterPersonsObjects', 'filterReferencesObjects', 'ancestor'];

/** A term's test, its negation aside. Null for a term that cannot be read. */
export function compileTerm(term: FilterTerm, scope: FilterScope, report: Report): EntryTest | null {
  const modus = term.modus || filterTermModi.EQUALS;
  const allowKeys = (...keys: string[]) => {
    for (const key of Object.keys(term))
      if (![...commonKeys, ...displayKeys, ...keys].includes(key)) report(`Unexpected key: ${key}`);
  };
  const compare: Compare = (read, query, primaryType) => {
    const matches = compileComparison({ query, primaryType, modusServerName: modus, lowerCase: scope.lowerCase });
    if (matches) return entry => matches(read(entry));
    report(`Unexpected modus: ${modus}`);
    return () => true;
  };
  const requireQuery = <Query>(query: Query) => {
    const needsOne = modus !== filterTermModi.EMPTY && modus !== filterTermModi.FILLED;
    if (needsOne && (query === undefined || Number.isNaN(query))) report('A term has no value.');
    return query;
  };

  if (term.type === 'userTags') {
    allowKeys('tagIds');
    const tagIds = new Map(scope.userTagAssignments?.map(tags => [`${tags.listId} ${tags.listEntryId}`, tags.tagIds]));
    return compare(
      entry => tagIds.get(`${entry.listId} ${entryIdOf(entry)}`) ?? [],
      requireQuery(term.tagIds),
      'array',
    );
  }
  if (term.elementId === allElementsFilterId) {
    allowKeys('text');
    // The result is not used: the call only reports a modus that does not suit texts.
    compare(() => '', requireQuery(term.text), 'text');
    return compileSearch(term.text, scope.listElements, modus, scope.lowerCase);
  }

  const element = scope.listElements.find(({ id, deprecated_at }) => id === term.elementId && !deprecated_at);
  const category = element && elementCategoryOf(element);
  if (!element || !category) {
    report(`Field not found: ${JSON.stringify(term.elementId)}`);
    return null;
  }
  const filterKey = getFilterKeyForTerm(term, [element]) ?? '';
  allowKeys(...category.filterKeys, ...(otherKeys[filterKey] ?? []));
  const query = filterKey === 'filterReferences' ? (term.filterReferences ?? term.filterReference) : term[filterKey];
  const column = getPrimaryColumn({ listElement: element });

  switch (category.name) {
    case 'Date':
    case 'Created_at':
    case 'Updated_at':
    case 'Deprecated_at':
      return compileDateTerm(term, element, scope, report);
    case 'Subentries':
      return compileSubentryTerm(term, element, compare);
    case 'Hierarchy': {
      if (modus === filterTermModi.EMPTY) return compare(entry => entry[column], null, 'text');
      const level = parseInt(textForm(query), 10);
      const length = baseLengthOfHierarchyValue * (level + 1) + Math.max(level, 0);
      if (!Number.isNaN(level)) return compare(entry => textForm(entry[column]).length, length, 'float');
      report('Hierarchy Filter: level is required.');
      return null;
    }
    case 'Checkbox':
      if (query !== 'selected' && query !== 'notSelected') report('A term has no value.');
      return entry => (entry[column] === true) === (query === 'selected');
    case 'Number':
    case 'Formula':
      return compare(entry => entry[column], requireQuery(leadingNumber(query)), 'float');
    case 'Created_by':
    case 'Updated_by':
    case 'Deprecated_by':
      return compare(entry => [entry[column]], requireQuery(query), 'array');
    case 'Files': {
      const fileNames = (entry: Entry) => valueOf(entry, element, 'filesData')?.map(file => file.fileName) ?? [];
      return compare(entry => fileNames(entry).join(' '), requireQuery(query), 'text');
    }
    default:
      return compare(entry => entry[column], requireQuery(query), primaryTypeOf(category));
  }
}

type Compare = (read: (entry: Entry) => unknown, query: unknown, primaryType: string) => EntryTest;

/** What a term may hold beside its type's filter keys, by the first of them. */
const otherKeys: Record<string, string[]> = { filterReferences: ['filterReference'], lower: ['path'] };

const primaryTypeOf = ({ businessDataDefinition }: ElementCategory) =>
  Object.values(businessDataDefinition).find(({ primary }) => primary)?.type ?? 'text';

function compileSubentryTerm(term: FilterTerm, element: Element, compare: Compare): EntryTest {
  const { connected, ancestorUuid, path } = term;
  const lower = Number.isFinite(term.lower) ? Number(term.lower) : -Infinity;
  const upper = Number.isFinite(term.upper) ? Number(term.upper) : Infinity;
  const [connectedKey, pathKey] = [valueKey(element, 'connected'), valueKey(element, 'path')];
  const isInPlace: EntryTest =
    typeof ancestorUuid === 'string'
      ? entry => valueOf(entry, element, 'parents')?.includes(ancestorUuid) ?? false
      : path == null
        ? () => true
        : compare(entry => entry[pathKey], path, 'text');
  return entry => {
    if (typeof connected === 'boolean' && entry[connectedKey] !== connected) return false;
    const depth = textForm(entry[pathKey]).split('.').length - 1;
    return depth >= lower && depth <= upper && isInPlace(entry);
  };
}
