/*
 * Ties screen names to loaders that fetch a screen's code by dynamic import, so none of it weighs
 * on the start. `Screens` says what a loader yields: a component, a function that makes a dialog,
 * or a module with several screens. The mapped type of `screens` then demands a loader of the
 * right type under the same name. Screen modules are imported above as types alone; a plain import
 * of one would pull its code into the start.
 */
import type { ComponentType } from 'preact';
import type * as adminScreens from '@/admin/adminScreens';
import type * as documentationScreens from '@/api-documentation/documentationScreens';
import type { openRequest } from '@/accounts/oauth/consent/openRequest';
import type * as teamsScreens from '@/msteams/teamsScreens';
import type * as galleryScreens from '@/lists/templates/galleryScreens';
import type { Entry } from '@/shared/records/entry';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import { globals } from '@/shell/globals';
import { loader, type Loader } from '@/shell/loader';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { ViewModel } from '@/collection/viewModel/ViewModel';
import type { PersonalViewSettings } from '@/collection/viewModel/viewSettings';
import type { DialogOpener } from '@/ui/dialogs/createDialog';
import type { Route } from './routes/State';
import type { UserViewStateName } from './routes/voxnikUserViewStateNames';

/**
 * The route comes as an observable and not as a plain value, so a step from `list` to `list.entry`
 * can reach a screen that stays in place, without new props.
 */
export interface ListScreenProps {
  initialList: List;
  /** Follows the address (`list` or `list.entry`, with its parameters) for as long as this screen stays. */
  route$: ReadOnlyObservableValue<Route>;
}

/**
 * Shared by the seven names in `voxnikUserViewStateNames`. `userCalendar` comes from a module of
 * its own but has to accept the same props.
 */
export interface PersonalViewProps {
  initialView: ViewModel<PersonalViewSettings>;
}

/**
 * Making a dialog and opening it are two steps: the function takes the input and returns an
 * opener. The result is `unknown`, so a route can't build on what a dialog resolves with.
 */
type Dialog<Input = void> = (input: Input) => DialogOpener<unknown>;
/**
 * `Partial`, because an address may lack any of the keys. `PassedUrlParams<'verify' | 'hash'>` is
 * `{ passedUrlParams: { verify?: string; hash?: string } }`, so a dialog must cope with a missing
 * value.
 */
type PassedUrlParams<Key extends string> = { passedUrlParams: Partial<Record<Key, string>> };

/**
 * Screens that take no props. The template type spreads into four names, such as
 * `debug.voxnikIcons`; their dot is why `screens` has to quote these keys.
 */
export type PlainScreenName =
  | 'home'
  | 'mobileAppLandingPage'
  | 'desktopAppLandingPage'
  | 'desktopAppFeatures'
  | `debug.${'voxnikUiList' | 'voxnikUiDialog' | 'voxnikUiControls' | 'voxnikIcons'}`;

/**
 * A name added to `PlainScreenName` or `voxnikUserViewStateNames` becomes a key here at once, and
 * `screens` stops compiling until it has a loader for it.
 */
export interface Screens
  extends Record<PlainScreenName, ComponentType>, Record<UserViewStateName, ComponentType<PersonalViewProps>> {
  login: Dialog<PassedUrlParams<'nextState' | 'errorCode' | 'email' | 'didRegister' | 'ticket'>>;
  /**
   * `nextState` is handed over directly here, not inside `passedUrlParams` as for `login` and
   * `register`.
   */
  ssoLogin: Dialog<{ organizationId?: string; nextState?: string }>;
  register: Dialog<PassedUrlParams<'verify' | 'hash' | 'timestamp' | 'nextState'>>;
  passwordresetInit: () => DialogOpener<unknown>;
  /**
   * Both values are required, so a route has to have them before it can make the dialog. The same
   * holds for `organizationInvite`.
   */
  passwordresetFinish: Dialog<{ userShortId: string; hash: string }>;
  organizationInvite: Dialog<{ userShortId: string; hash: string }>;
  oauthClients: ComponentType;
  /**
   * A function and not a component. Its type is taken from the function itself, so a change of its
   * signature shows up at the callers.
   */
  oauthAuthorization: typeof openRequest;
  templates: typeof galleryScreens;
  /**
   * `Pick` narrows only the type: the loader still resolves to the whole module, but code that
   * goes through `screens` sees these two exports.
   */
  msTeams: Pick<typeof teamsScreens, 'TeamsScreen' | 'MSTeamsService'>;
  admin: typeof adminScreens;
  apiDocumentation: typeof documentationScreens;
  list: ComponentType<ListScreenProps>;
  /**
   * Takes the records themselves and not their ids, so list and entry must be loaded before the
   * dialog is made.
   */
  entryDetails: Dialog<{ list: List; listEntry: Entry }>;
  workspaceSettings: Dialog<{ workspace: WorkspaceWithLists }>;
}

/**
 * Six of the seven personal views take their component from this module, so the first one opened
 * brings the code of the other five along.
 */
const loadPersonalViews = loader(() => import('@/apps/todos/personalViews/personalViews'));
/**
 * Serves the three landing page names in the same way: one module, of which each loader picks its
 * own component.
 */
const loadLandingPages = loader(() => import('@/accounts/landing/landingPages'));

/** What the routes show, each fetched with the first route that needs it. */
export const screens: { [Name in keyof Screens]: Loader<Screens[Name]> } = {
  login: loader(async () => (await import('@/accounts/login/LoginDialog')).LoginDialog),
  ssoLogin: loader(async () => (await import('@/accounts/login/SsoLoginDialog')).SsoLoginDialog),
  register: loader(async () => (await import('@/accounts/register/RegisterDialog')).RegisterDialog),
  passwordresetInit: loader(
    async () => (await import('@/accounts/passwordReset/PasswordResetDialog')).PasswordResetDialog,
  ),
  passwordresetFinish: loader(
    async () => (await import('@/accounts/passwordReset/PasswordResetFinishDialog')).PasswordResetFinishDialog,
  ),
  organizationInvite: loader(
    async () => (await import('@/accounts/organizationInvite/OrganizationInviteDialog')).OrganizationInviteDialog,
  ),
  oauthClients: loader(async () => (await import('@/accounts/oauth/clients/OAuthClientsDialog')).DeveloperPortal),
  oauthAuthorization: loader(async () => (await import('@/accounts/oauth/consent/openRequest')).openRequest),
  entryDetails: loader(async () => {
    // The running app's details come along, so that they open together with their route.
    const [{ EntryService }] = await Promise.all([
      import('@/entries/EntryService'),
      globals.appType === 'todos'
        ? import('@/apps/todos/details/TodosEntryDetailsDialog')
        : import('@/entries/details/EntryDetailsDialog'),
    ]);
    return EntryService.EntryDetailsDialog;
  }),
  workspaceSettings: loader(async () => (await import('@/lists/workspaces/WorkspaceDialog')).WorkspaceDialog),
  mobileAppLandingPage: loader(async () => (await loadLandingPages.quietly()).MobileAppLandingPage),
  desktopAppLandingPage: loader(async () => (await loadLandingPages.quietly()).DesktopAppLandingPage),
  desktopAppFeatures: loader(async () => (await loadLandingPages.quietly()).DesktopAppFeatures),
  templates: loader(() => import('@/lists/templates/galleryScreens')),
  msTeams: loader(() => import('@/msteams/teamsScreens')),
  admin: loader(() => import('@/admin/adminScreens')),
  apiDocumentation: loader(() => import('@/api-documentation/documentationScreens')),
  home: loader(async () => (await import('@/lists/home/HomeScreen')).HomeScreen),
  list: loader(async () => (await import('@/collection/page/ListPage')).ListPage),
  userToday: loader(async () => (await loadPersonalViews.quietly()).UserTodayView),
  userAgenda: loader(async () => (await loadPersonalViews.quietly()).UserAgendaView),
  userAll: loader(async () => (await loadPersonalViews.quietly()).UserAllView),
  userDone: loader(async () => (await loadPersonalViews.quietly()).UserDoneView),
  userTags: loader(async () => (await loadPersonalViews.quietly()).UserTagsView),
  userAssignments: loader(async () => (await loadPersonalViews.quietly()).UserAssignmentsView),
  userCalendar: loader(async () => (await import('@/views/calendar/personal/UserCalendarView')).UserCalendarView),
  'debug.voxnikUiList': loader(
    async () => (await import('@/debug/listPage/DebugVoxnikUiListPage')).DebugVoxnikUiListPage,
  ),
  'debug.voxnikUiDialog': loader(
    async () => (await import('@/debug/dialogPage/DebugVoxnikUiDialogPage')).DebugVoxnikUiDialogPage,
  ),
  'debug.voxnikUiControls': loader(
    async () => (await import('@/debug/controlsPage/DebugVoxnikUiControlsPage')).DebugVoxnikUiControlsPage,
  ),
  'debug.voxnikIcons': loader(async () => (await import('@/debug/DebugVoxnikIconsPage')).DebugVoxnikIconsPage),
};
