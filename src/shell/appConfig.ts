import type { ComponentType } from 'preact';
import type { ViewType } from '@/shared/constants/viewTypes';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import type { FilterTerm, UserView } from '@/shared/records/view';
import { isInbox } from '@/shared/todoTags';

type ListRule = `canList${'BeRenamed' | 'HaveCustomIcon' | 'BeShared' | 'BeMoved' | 'BeCloned' | 'BeDeprecated'}`;

const switches = {
  hasMobileAppLandingPage: true,
  autoCreatePreferredViewType: false,
  supportsCustomEntryNames: true,
  supportsDefaultListView: true,
  supportsListSubscriptions: true,
  supportsListEntrySubscriptions: true,
  supportsPrivateLists: true,
  supportsListFilters: true,
  supportListEntryBulkActions: true,
  supportsWebhooks: true,
  supportsEditingElements: true,
  supportsWorkspaceActivities: true,
  supportsListActivities: true,
  supportsListNotificationsDialog: true,
  supportsNewsletter: false,
  supportsTableExport: true,
  supportsSimpleExport: false,
  'supportsListAddon.publish': true,
  'supportsListAddon.tasks': true,
  'supportsListAddon.themes': true,
  'supportsListAddon.calendarSync': true,
  'supportsListAddon.iCalLink': true,
  'supportsListAddon.colorfulEntries': true,
  'supportsListAddon.emailToList': true,
  supportsOtherUsersInUserAssignmentsView: true,
  hasShareButtonInFooter: false,
  allEntriesAreTasks: false,
  /** Whether a folder has to be connected to the app to be shown there. */
  hidesUnconnectedFolders: false,
  offlineFirst: false,
};

/** A feature adds an optional flag of its own with `declare module '@/shell/appConfig'`. */
export interface AppFlags
  extends Record<keyof typeof switches, boolean>, Record<ListRule, (context: { list: List }) => boolean> {
  preferredViewType: ViewType | 'any';
  /** By panel, laid over the docks' own defaults. */
  defaultDockSettings: Record<string, { isOpen?: boolean; sortOrder?: number }>;
  /** Chooses the fields that a card shows beside its title. */
  'voxnikUiBadge.splitElementsFilter'?: (context: { listElement: Element; listEntry: Entry }) => boolean;
}

/** What a flavour may answer differently. A feature adds its own, such as a dialog, as an optional member. */
export interface ContextFactories {
  transformWorkspacesWithLists(context: { workspaces: WorkspaceWithLists[] }): WorkspaceWithLists[];
  /** For a name that comes without its field, as in an activity. */
  fieldName(context: { name: string }): string;
  transformListElementsForSimpleListExport(context: { listElements: Element[] }): Element[];
  additionalFilterTerms(context: { list: List; view: Pick<UserView, 'type'>; listElements: Element[] }): FilterTerm[];
  isElementMappingPerfect(context: { sourceList: List; targetList: List }): boolean;
}

/** The components that a flavour may replace, each with its props. A feature adds its own. */
export interface ReplaceableComponents {
  'voxnik-navigation-bar': object;
  'voxnik-mobile-footer': object;
}

type Replacement<Props> = (props: Props) => ComponentType<Props> | null;
type Factory<Key extends keyof ContextFactories> = NonNullable<ContextFactories[Key]>;
type Answer<Key extends keyof ContextFactories> = ReturnType<Factory<Key>> | Extract<ContextFactories[Key], undefined>;

const always = () => true;
export const unlessInbox = ({ list }: { list: List }): boolean => !isInbox(list);

const flags: AppFlags = {
  ...switches,
  preferredViewType: 'any',
  defaultDockSettings: {},
  canListBeRenamed: always,
  canListHaveCustomIcon: always,
  canListBeShared: always,
  canListBeMoved: unlessInbox,
  canListBeCloned: always,
  canListBeDeprecated: unlessInbox,
};

const factories: ContextFactories = {
  transformWorkspacesWithLists: ({ workspaces }) => workspaces,
  fieldName: ({ name }) => name,
  transformListElementsForSimpleListExport: ({ listElements }) => listElements,
  additionalFilterTerms: () => [],
  isElementMappingPerfect: () => false,
};

const replacements = new Map<keyof ReplaceableComponents, unknown>();

/** For a flavour, before any screen exists. Screens do not follow later changes. */
export const appConfigProvider = {
  set<Key extends keyof AppFlags>(key: Key, value: AppFlags[Key]): void {
    flags[key] = value;
  },
  assign(partialConfig: Partial<AppFlags>): void {
    Object.assign(flags, partialConfig);
  },
  setInContext<Key extends keyof ContextFactories>(key: Key, factory: ContextFactories[Key]): void {
    factories[key] = factory;
  },
  assignInContext(answers: Partial<ContextFactories>): void {
    Object.assign(factories, answers);
  },
  /** A replacement that answers null shows nothing. */
  transformComponent<Name extends keyof ReplaceableComponents>(
    name: Name,
    replace: Replacement<ReplaceableComponents[Name]>,
  ): void {
    replacements.set(name, replace);
  },
};

/** The only place where the general client meets its flavour. */
export const appConfig = {
  get: <Key extends keyof AppFlags>(key: Key): AppFlags[Key] => flags[key],

  /** Undefined when the flavour supplies nothing under the key. */
  getInContext<Key extends keyof ContextFactories>(key: Key, ...context: Parameters<Factory<Key>>): Answer<Key> {
    const factory = factories[key] as ((...context: unknown[]) => unknown) | undefined;
    return factory?.(...context) as Answer<Key>;
  },

  /** Undefined when the flavour leaves the component as it is, null when it drops it. */
  getComponent<Name extends keyof ReplaceableComponents>(name: Name, props: ReplaceableComponents[Name]) {
    return (replacements.get(name) as Replacement<ReplaceableComponents[Name]> | undefined)?.(props);
  },
};
