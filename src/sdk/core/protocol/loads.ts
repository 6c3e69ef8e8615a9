import type { Access, OrganizationGroup, OwnAccess } from '@/shared/records/access';
import type { ActivityFeed } from '@/shared/records/activity';
import type { AllId } from '@/shared/records/base';
import type { CategorySortOrder, Element, ElementCategory } from '@/shared/records/element';
import type { Entry, EntryValues } from '@/shared/records/entry';
import type { Background, List, ListStatistics } from '@/shared/records/list';
import type { DueReminder, RecurrenceRule, Reminder } from '@/shared/records/schedule';
import type { PublicUser, User } from '@/shared/records/user';
import type { UserTag, UserTagAssignment } from '@/shared/records/userTag';
import type { Filter, FilterTree, UserView, View } from '@/shared/records/view';
import type { FeedPage } from '@/shared/requests/activityRequests';
import type {
  CalendarCounts,
  CalendarData,
  EntryCounts,
  GraphData,
  KanbanAggregations,
  KanbanData,
  ListViewData,
  SearchResults,
  TableAggregations,
} from '@/shared/requests/entryAnswers';
import type { EntryQuestion, KanbanQuestion, OrderBy } from '@/shared/requests/entryRequests';
import type { FormulaBuildingBlock } from '@/shared/requests/listRequests';
import type { Paging } from '@/shared/requests/request';
import type { AnswerOf, BodyOf, QueryOf } from '@/shared/requests/requests';
import type { Time } from './actions';
import type { ById, ResourceIdentifiers } from './resources';
import type { ReadersDay, TodosStatistics, WidgetList } from './todosAnswers';

/** Parameters whose keys are all optional may be left out. Without `Identifiers`, those of the resource count. */
interface Load<Answer, Params = void, Identifiers = never> {
  answer: Answer;
  params: {} extends Params ? Params | void : Params;
  identifiers: Identifiers;
}

/** Answers from the local copy without asking the server. */
type FromCache = { loadFromCache?: boolean };
type Filtered = { filter?: FilterTree | null };
type Feed = Load<ActivityFeed, FeedPage & FromCache>;
type EntriesOfLists = { filteredTotal: number; listEntries: Entry[] };

export interface CalendarParams {
  range: { start: Time; end: Time };
  /** By default that of the reader's account. */
  timezone?: string;
  sources?: (Filtered & { listId: number; dateElementId: number; color?: string | null; visible?: boolean })[];
}

export type DescribedElementCategory = ElementCategory & { translateId: string; explanationTranslateId: string };

/** Every read, by resource and function. */
export interface Loads {
  ACCESS_TOKEN: { load: Load<string | null> };
  ACCESSES: { load: Load<OwnAccess[]> };
  ACCESSES_PER_LIST: { load: Load<Access[]> };
  ACCESSES_PER_WORKSPACE: { load: Load<Access[]> };
  ACCESSES_PER_ORGANIZATION: { load: Load<Access[]> };
  CURRENT_USER: {
    load: Load<User | null>;
    /** Past every cache, from the server. A user who has changed is published. */
    reload: Load<User | null>;
    loadMatchingAccesses: Load<AnswerOf<'GET users/me/matching-accesses/:userAllId'>, { userId: number }>;
    loadNewsletterStatus: Load<boolean>;
    loadUserCalendarView: Load<UserView>;
    loadUserTagsView: Load<UserView>;
    loadUserAssignmentsView: Load<UserView>;
    loadActivities: Feed;
  };
  USER: { load: Load<PublicUser> };
  USERS: {
    load: Load<PublicUser[]>;
    search: Load<PublicUser[], QueryOf<'GET users'>>;
    loadSuggestionsForAssignmentsView: Load<PublicUser[]>;
  };
  GROUP: { load: Load<OrganizationGroup> };
  GROUPS: { load: Load<OrganizationGroup[]> };
  ORGANIZATION: { loadActivities: Feed };
  BACKGROUNDS: { loadForMe: Load<Background[]>; loadForList: Load<Background[], void, ById> };

  WORKSPACE: { loadActivities: Feed };
  LIST: {
    load: Load<List>;
    loadStatistics: Load<ListStatistics>;
    loadFormulaBuildingBlocks: Load<FormulaBuildingBlock[]>;
    loadCriticalPaths: Load<{ entryUuids: string[] }[], { dependencyElementAllId: AllId; dateElementAllId: AllId }>;
    loadActivities: Feed;
  };
  ELEMENTCATEGORIES: { load: Load<DescribedElementCategory[]> };
  LIST_ELEMENT: { load: Load<Element> };
  LIST_ELEMENTS: { load: Load<Element[]> };
  CATEGORY_SORT_ORDER: { load: Load<CategorySortOrder> };
  VIEWS: { load: Load<View[]>; loadPreferred: Load<View, QueryOf<'GET users/me/lists/:listAllId/views/preferred'>> };
  LIST_FILTER: { load: Load<Filter> };
  LIST_FILTERS: {
    load: Load<Filter[]>;
    /** Also asks the server for a filter that the copy lacks. Null if there is none that the person may see. */
    loadById: Load<Filter | null, { id: number }>;
  };
  RECURRENCE_RULE: { load: Load<RecurrenceRule> };
  RECURRENCE_RULES: { load: Load<RecurrenceRule[]> };

  LIST_ENTRY: { load: Load<Entry>; loadActivities: Feed };
  LIST_ENTRIES: {
    load: Load<Entry[], EntryQuestion & Paging & FromCache & { orderBy?: OrderBy }>;
    count: Load<EntryCounts, Filtered & { allowDeprecated?: boolean }>;
    loadViaUUID: Load<Entry[], { uuids: string[]; allowDeprecated?: boolean }>;
    search: Load<Entry[], { elementId: number; query: string; limit?: number }>;
    loadEntryUsingAllId: Load<Entry, { listEntryAllId: AllId }>;
    loadAggregationsForTableView: Load<
      TableAggregations,
      BodyOf<'POST lists/:listAllId/entries/filter/table-aggregations'> & FromCache
    >;
    loadAggregationsForKanbanView: Load<KanbanAggregations, KanbanQuestion & { orderBy?: OrderBy }>;
    loadForListView: Load<
      ListViewData,
      Filtered & Paging & { sort?: OrderBy; taskData?: { listElementKey: string; done?: { id: number } } | null }
    >;
    loadForKanbanView: Load<KanbanData, BodyOf<'POST lists/:listAllId/entries/filter/kanban'>>;
    loadForGraphView: Load<Omit<GraphData, 'list'>, BodyOf<'POST lists/:listAllId/entries/filter/graph'>>;
    applyFilter: Load<Entry[], Filtered & { listEntries: Entry[] }>;
    /** A new entry's values, changed so that the filter shows it. */
    tryToMatchFilter: Load<EntryValues, { listEntry: EntryValues; filter: FilterTree }>;
  };
  GLOBAL_ENTRIES: {
    search: Load<SearchResults, QueryOf<'GET entries/search'> & FromCache & { query: string }>;
    load: Load<EntriesOfLists, BodyOf<'POST users/me/entries'> & Required<Paging>>;
    loadForCalendarView: Load<CalendarData, CalendarParams & { limitPerDay?: number; skipPerDay?: number }>;
    loadAggregationsForCalendarView: Load<CalendarCounts, CalendarParams>;
    loadForTagsView: Load<EntriesOfLists, Paging & Record<string, unknown>>;
    loadForAssignmentsView: Load<EntriesOfLists, Paging & { assignedToUserAllId: AllId }>;
    loadStatisticsForTodosApp: Load<TodosStatistics, ReadersDay | void>;
    loadDataForTodosAppWidget: Load<{ lists?: WidgetList[] }>;
  };

  /** By uuid. */
  USER_VIEWS: { load: Load<Record<string, UserView>>; loadPreferred: Load<UserView, { viewType: number }> };
  REMINDERS: { load: Load<Reminder[], FromCache>; loadDue: Load<DueReminder[], { now: number; appType: string }> };
  USER_TAGS: { load: Load<UserTag[]> };
  USER_TAG_ASSIGNMENTS: { load: Load<UserTagAssignment[]> };
}

export type LoadedResource = keyof Loads;
export type LoadFunction<R extends LoadedResource> = keyof Loads[R] & string;

type Part<Row, Key extends string> = Row extends Record<Key, infer Value> ? Value : never;

export type LoadAnswer<R extends LoadedResource, F extends keyof Loads[R]> = Part<Loads[R][F], 'answer'>;
export type LoadParams<R extends LoadedResource, F extends keyof Loads[R]> = Part<Loads[R][F], 'params'>;
export type LoadIdentifiers<R extends LoadedResource, F extends keyof Loads[R]> = [
  Part<Loads[R][F], 'identifiers'>,
] extends [never]
  ? ResourceIdentifiers[R]
  : Part<Loads[R][F], 'identifiers'>;

/** The host's side of every read. */
export type Loaders = {
  [R in LoadedResource]: {
    [F in keyof Loads[R]]: (
      identifiers: LoadIdentifiers<R, F>,
      params: LoadParams<R, F>,
    ) => LoadAnswer<R, F> | Promise<LoadAnswer<R, F>>;
  };
};
