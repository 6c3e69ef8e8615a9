import { serverSetup$ } from '@/platform/serverSetup';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import type { Organization } from '@/shared/records/access';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import type { FilterTree } from '@/shared/records/view';
import type { TextKey } from '@/shared/texts/TextKey';
import { appConfig } from '@/shell/appConfig';
import { voxnikIsInsideDesktopApp, voxnikIsOnMobile } from '@/shell/device/device';
import { globals } from '@/shell/globals';
import type { DialogOpener } from '../dialogs/createDialog';
import { hasPermissions } from '../permissions/hasPermissions';
import { mayInList } from '../permissions/mayInList';

declare module '@/shell/appConfig' {
  interface ContextFactories {
    /** Gives the dialog's factory, while it has anything to offer. */
    HelpDialog?(): (() => DialogOpener<unknown>) | undefined;
  }
}

type OfList = { list: List };
type OfWorkspace = { workspace: WorkspaceWithLists };

interface Row<Context> {
  icon: string;
  text: TextKey;
  /** By flavour, device and rights. */
  isOffered?(context: Context): boolean;
}

const row = <Context extends object = object>(
  icon: string,
  text: TextKey,
  isOffered?: (context: Context) => boolean,
): Row<Context> => ({ icon, text, isOffered });

const flag = appConfig.get;

/** Whoever reads a published list without a role in it cannot take it along. */
const mayExport = ({ list }: OfList) => mayInList(list, 'getListEntries');

const canImportFrom = (service: string) => !!serverSetup$.getValue().importServices?.includes(service);

/** Every row and button that leads from one feature's menu into another feature. */
export const menuRows = {
  search: row('vx vx-search', 'GLOBAL_SEARCH.SEARCH'),
  notifications: row('vx vx-notifications-o', 'PROFILE.TABS.NOTIFICATIONS'),
  userActivities: row('vx vx-activities', 'HOME_SCREEN.USER_ACTIVITIES'),
  smartListSettings: row('vx vx-options3', 'SMART_LISTS'),
  recentListsSettings: row('vx vx-options3', 'USER_ADD_ONS.RECENT_LISTS.NAME'),
  userAddons: row('vx vx-integrations', 'LIST_SETTINGS_DIALOG.TABS.ADDONS'),
  addEntry: row<Partial<OfList>>('vx vx-add', 'BUTTONS.ADD'),

  profile: row('vx vx-profile', 'PROFILE.TABS.PROFILE'),
  organization: row<{ organization: Organization }>('fa fa-briefcase', 'ORGANIZATION', ({ organization }) =>
    hasPermissions({
      organizationId: organization.id,
      operator: 'or',
      permissions: [
        'getOrganizationUsers',
        'getOrganizationGroups',
        'getOrganizationDetails',
        'getOrganizationActivities',
        'updateOrganization',
      ],
    }),
  ),
  appSettings: row('vx vx-settings', 'APP_SETTINGS'),
  theme: row('vx vx-theme', 'PROFILE.TABS.THEME'),
  archivedLists: row('vx vx-archive', 'WORKSPACE_SETTINGS_DIALOG.TABS.DEPRECATED_LISTS'),
  help: row('vx vx-info', 'PROFILE.TABS.HELP', () => !!appConfig.getInContext('HelpDialog')),
  apiDocumentation: row('vx vx-code-block', 'NAVIGATION.API_DOCUMENTATION'),
  supportChat: row(
    'vx vx-comments',
    'USER_NAVIGATION_DROPDOWN.CHAT_TOGGLE',
    () => !globals.isMobileApp && !voxnikIsInsideDesktopApp && !!serverSetup$.getValue().supportChatScriptUrl,
  ),

  wunderlistImport: row('vx vx-move', 'WUNDERLIST_IMPORT.HEADING'),
  msTodoImport: row('vx vx-move', 'MS_TODO_IMPORT.HEADING', () => canImportFrom('mstodo')),
  listImport: row<OfWorkspace>('vx vx-move', 'BUTTONS.IMPORT', () => !voxnikIsOnMobile),
  asanaImport: row<OfWorkspace>(
    'vx vx-asana',
    'ASANA_IMPORT.HEADING',
    () => !voxnikIsOnMobile && canImportFrom('asana'),
  ),

  workspaceSettings: row<OfWorkspace>('vx vx-options3', 'BUTTONS.SETTINGS', ({ workspace }) =>
    hasPermissions({ workspaceId: workspace.id, permissions: ['getWorkspace'] }),
  ),
  workspaceAccess: row<OfWorkspace>('vx vx-3members', 'ACCESS'),
  workspaceActivities: row<OfWorkspace>('vx vx-activities', 'WORKSPACE_SETTINGS_DIALOG.TABS.ACTIVITIES', () =>
    flag('supportsWorkspaceActivities'),
  ),

  workspaceLists: row<OfWorkspace & OfList>('vx vx-folder-closed', 'WORKSPACE'),

  publishList: row<OfList>('fa fa-globe', 'PUBLISHED', () => flag('supportsListAddon.publish')),
  listCalendarSync: row<OfList>('vx vx-updated', 'LIST_ADD_ONS.CALENDAR_SYNC.NAME', () =>
    flag('supportsListAddon.calendarSync'),
  ),
  listSettings: row<OfList & { initialTab?: 'accesses' | 'listElements' | 'apps' }>(
    'vx vx-settings',
    'BUTTONS.SETTINGS',
  ),
  listArchive: row<OfList>('vx vx-archive', 'LIST_ARCHIVE_DIALOG.TITLE'),
  listAccess: row<OfList>(
    'vx vx-3members',
    'ACCESS',
    context => flag('canListBeShared')(context) && mayInList(context.list, 'getListAccesses'),
  ),
  listActivities: row<OfList>(
    'vx vx-activities',
    'ACTIVITIES.ACTIVITIES',
    ({ list }) => flag('supportsListActivities') && mayInList(list, 'getListActivities'),
  ),
  listElements: row<OfList>('vx vx-mode-list', 'LIST_SETTINGS_DIALOG.TABS.LIST_ELEMENTS', () =>
    flag('supportsEditingElements'),
  ),
  /** Without a field it adds one. */
  fieldSettings: row<OfList & { listElement?: Element; listEntry?: Entry }>('vx vx-settings', 'CUSTOM_ELEMENT', () =>
    flag('supportsEditingElements'),
  ),
  kanbanGrouping: row<OfList & { listElement: Element }>(
    'vx vx-mode-kanban',
    'DETAILS_VIEW.ELEMENT_ACTIONS.USE_AS_KANBAN_GROUPING',
    ({ list, listElement: { elementcategory } }) =>
      (elementcategory === elementCategoryIds.Categories || elementcategory === elementCategoryIds.Persons) &&
      mayInList(list, 'updateListViews'),
  ),
  listTaskSettings: row<OfList>('vx vx-box-main-checked', 'LIST_ADD_ONS.TASKS.NAME'),
  listAddons: row<OfList>('vx vx-integrations', 'MANAGE_ADDONS', ({ list }) => mayInList(list, 'updateList')),
  listExport: row<OfList & { mode: 'PDF' | 'CSV'; filter: FilterTree | null }>(
    'vx vx-download',
    'EXPORT_LIST_DIALOG.HEADING_CSV',
    () => flag('supportsTableExport'),
  ),
  emailList: row<OfList>('vx vx-mail', 'EMAIL_LIST', context => flag('supportsSimpleExport') && mayExport(context)),
  printList: row<OfList>('vx vx-print', 'PRINT_LIST', context => flag('supportsSimpleExport') && mayExport(context)),
};

export type MenuRowName = keyof typeof menuRows;
export type MenuContext<Name extends MenuRowName> =
  (typeof menuRows)[Name] extends Row<infer Context> ? Context : never;

/** Either gives the row's dialog, not yet open, or does the row's work itself. */
type Opener<Name extends MenuRowName> = (context: MenuContext<Name>) => DialogOpener<unknown> | Promise<unknown> | void;

const openers = new Map<MenuRowName, Opener<never>>();

/** Called by features when the app starts, before any screen exists. */
export function registerMenuRow<Name extends MenuRowName>(name: Name, opener: Opener<Name>): void {
  openers.set(name, opener);
}

export const isMenuRowAnswered = (name: MenuRowName): boolean => openers.has(name);

/** A row that no feature answers is not drawn. Called in markup, this follows the user's rights. */
export function hasMenuRow<Name extends MenuRowName>(name: Name, context: MenuContext<Name>): boolean {
  const { isOffered } = menuRows[name] as Row<MenuContext<Name>>;
  return isMenuRowAnswered(name) && (isOffered?.(context) ?? true);
}

/** What a dialog toggle takes as `open`: the row's dialog, or null when the row has done its work itself. */
export function chooseMenuRow<Name extends MenuRowName>(name: Name, context: MenuContext<Name>) {
  const outcome = (openers.get(name) as Opener<Name> | undefined)?.(context);
  return outcome instanceof Promise ? outcome.then(() => null) : (outcome ?? null);
}
