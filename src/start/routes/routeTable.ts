import { loadServerSetup } from '@/platform/serverSetup';
import { isPublicSubdomain } from '@/platform/url/hosts';
import { globals } from '@/shell/globals';
import { loader } from '@/shell/loader';
import type { LaterPage } from '../createLaterPage';
import type { PlainScreenName } from '../screens';
import { home, login, plainScreen, register } from './guestStates';
import type { Resolve, State } from './State';
import type { UserViewStateName } from './voxnikUserViewStateNames';

export type StateName = keyof ReturnType<typeof routeTable>;

export const loadSeldomStates = loader(async () => (await import('./seldomStates')).seldomStates);

type LaterState = keyof Awaited<ReturnType<LaterPage['start']>>;
type SeldomState = keyof Awaited<ReturnType<typeof loadSeldomStates>>;

const dynamic = (...keys: string[]) => Object.fromEntries(keys.map(key => [key, { dynamic: true }]));
const once = { value: null, inherit: false };
const linkName = { dynamic: true, value: '' };
const embedding = dynamic('hide', 'dockLeft', 'dockRight');
const listQuery = '?v&hide&dockLeft&dockRight&iframesource';
const homeParams = { scrollDownToWorkspaceById: { value: null } };

const redirect = (
  url: string,
  redirectTo: 'list' | 'admin.summary' | `${'list' | UserViewStateName}.entry`,
): State => ({
  url,
  resolve: ({ params }) => ({ redirectTo, params }),
});

const screen = (url: string, name: PlainScreenName): State => ({ url, resolve: () => plainScreen(name) });

const landingPage = (url: string, name: PlainScreenName): State => ({
  url,
  resolve: ({ user }) => (user ? { redirectTo: 'index' } : plainScreen(name)),
});

/** Old help links name their entry behind the "#". */
const knowledgeBase: Resolve = async ({ params }) => {
  const [, listShortId, entryShortId] =
    /^\/lists\/([\w-]+)\/sections\/[\w-]+\/entries\/([\w-]+)(\?.*)?$/.exec(params['#'] ?? '') ?? [];
  if (entryShortId) return { redirectTo: 'list.entry', params: { listShortId, entryShortId, '#': null } };
  const { knowledgeBaseListShortId } = await loadServerSetup();
  if (!knowledgeBaseListShortId) return { redirectTo: 'index' };
  return { redirectTo: 'list', params: { listShortId: knowledgeBaseListShortId } };
};

/** Every state by its name. A dot makes a child, whose address continues its parent's unless it begins with "^". */
export function routeTable(laterPage: LaterPage) {
  const later =
    (name: LaterState): Resolve<never> =>
    async arrival =>
      (await laterPage.start())[name](arrival);
  const seldom =
    (name: SeldomState): Resolve<never> =>
    async arrival => {
      const [states] = await Promise.all([loadSeldomStates(), laterPage.start()]);
      return states[name](arrival);
    };
  const unlessEmbedded = (resolve: Resolve<never>) => (isPublicSubdomain() ? seldom('loginNotSupported') : resolve);
  const laterParent: Resolve = () => laterPage.start().then(() => ({}));
  const personalView = <Name extends UserViewStateName>(name: Name, path: string, queryKey?: string) =>
    ({
      [name]: {
        url: queryKey ? `${path}?${queryKey}` : path,
        params: queryKey ? dynamic(queryKey) : {},
        resolve: later('personalView'),
      },
      [`${name}.entry`]: { url: '/i/:listShortId/:entryShortId', resolve: later('personalViewEntry') },
    }) as Record<Name | `${Name}.entry`, State>;

  return {
    index: { url: '/', params: homeParams, resolve: home },
    mycollections: { url: '/mycollections', params: homeParams, resolve: home },
    workspace: { url: '/workspaces/:workspaceShortId', resolve: later('workspace') },
    list: {
      url: `/c/:listShortId/:listName${listQuery}`,
      params: {
        ...embedding,
        ...dynamic('v'),
        listName: linkName,
        filter: { value: {}, dynamic: true, inherit: false },
      },
      resolve: later('list'),
    },
    'list.entry': {
      url: `^/i/:listShortId/:entryShortId/:entryName${listQuery}`,
      params: { ...embedding, ...dynamic('v'), entryName: linkName },
      resolve: later('listEntry'),
    },
    'list-redirect': redirect(`/c/:listShortId${listQuery}`, 'list'),
    'list-entry-redirect': redirect(`/i/:listShortId/:entryShortId${listQuery}`, 'list.entry'),
    globalAddEntry: { url: '/add-item', resolve: later('globalAddEntry') },

    ...personalView('userCalendar', '/calendar'),
    ...personalView('userTags', '/my-favorites', 'filterByTagId'),
    ...personalView('userAssignments', '/my-team', 'assignedToUserId'),
    ...personalView('userAgenda', '/agenda'),
    ...personalView('userToday', '/today'),
    ...personalView('userAll', '/all'),
    ...personalView('userDone', '/done'),

    login: {
      url: '/login?token&didRegister&nextState&errorCode&nonce&ticket',
      params: { email: { value: null }, token: once, nonce: once, ticket: once },
      resolve: unlessEmbedded(login),
    },
    ssoLogin: { url: '/login/sso?organizationId&nextState', resolve: unlessEmbedded(seldom('ssoLogin')) },
    register: {
      url: '/register?verify&timestamp&hash&nextState',
      params: dynamic('verify', 'timestamp', 'hash', 'nextState'),
      resolve: unlessEmbedded(register),
    },
    logout: { url: '/logout?iframesource', resolve: seldom('logout') },
    verifyEmail: { url: '/emails/verify/:emailShortId/:timestamp/:hash?didRegister', resolve: seldom('verifyEmail') },
    passwordresetInit: { url: '/passwordreset', resolve: seldom('passwordresetInit') },
    passwordresetFinish: { url: '/passwordreset/finish/:userShortId/:hash', resolve: seldom('passwordresetFinish') },
    myProfileRedirect: { url: '/profile?tab', resolve: seldom('myProfileRedirect') },
    accountHasBeenDeleted: { url: '/account-deleted', resolve: seldom('accountHasBeenDeleted') },
    browserNotSupported: { url: '/browser-not-supported', resolve: seldom('browserNotSupported') },
    mobileAppLandingPage: landingPage('/mobile-app-landing-page', 'mobileAppLandingPage'),
    ...(globals.appType !== 'todos' && {
      desktopAppLandingPage: landingPage('/desktop-app-landing-page', 'desktopAppLandingPage'),
    }),
    desktopAppFeatures: screen('/desktop-app-features', 'desktopAppFeatures'),

    templates: {
      url: '/templates',
      params: { currentWorkspace: { value: null, dynamic: true } },
      resolve: seldom('templates'),
    },
    'templates.details': { url: '/:templateId', resolve: seldom('templateDetails') },
    'templates.categories': { url: '/categories/:categoryId', resolve: seldom('templateCategory') },
    'templates.categories.template': { url: '/:templateId', resolve: seldom('templateDetails') },

    debug: { url: '/debug', abstract: true, resolve: laterParent },
    'debug.voxnikUiList': screen('/voxnik-ui-list', 'debug.voxnikUiList'),
    'debug.voxnikUiDialog': screen('/voxnik-ui-dialog', 'debug.voxnikUiDialog'),
    'debug.voxnikUiControls': screen('/voxnik-ui-controls', 'debug.voxnikUiControls'),
    'debug.voxnikIcons': screen('/icons', 'debug.voxnikIcons'),

    msTeams: { url: '/msteams', abstract: true, resolve: seldom('msTeams') },
    'msTeams.connectorLandingPage': { url: '/connector-landing', resolve: seldom('teamsConnector') },
    'msTeams.tabLandingPage': { url: '/tab-landing', resolve: seldom('teamsTab') },
    'msTeams.botLogout': { url: '/bot-logout?immediateLogout', resolve: seldom('teamsBotLogout') },
    'msTeams.tabLoggedOut': { url: '/tab-logged-out?iframesource', resolve: seldom('teamsLoggedOutTab') },
    'msTeams.tabCollectionsRedirect': { url: '/tab-redirect/:listShortId', resolve: seldom('teamsTabContent') },
    'msTeams.loginStart': { url: '/tab-login-start', resolve: seldom('teamsLoginStart') },
    'msTeams.loginEnd': { url: '/tab-login-end', resolve: seldom('teamsLoginEnd') },

    myOrganizationRedirect: { url: '/organization', resolve: seldom('myOrganizationRedirect') },
    organizationInvite: { url: '/organization-invite/:userShortId/:hash', resolve: seldom('organizationInvite') },
    organizationAcquisition: {
      url: '/organization-acquisition/:organizationId/:hash',
      resolve: seldom('organizationAcquisition'),
    },
    oauthClients: { url: '/developer', resolve: seldom('oauthClients') },
    oauthAuthorization: { url: '/authorize?requestKey', resolve: seldom('oauthAuthorization') },
    admin: { url: '/admin', abstract: true, resolve: seldom('admin') },
    'admin-redirect': redirect('/admin', 'admin.summary'),
    'admin.summary': { url: '/summary', resolve: seldom('adminPage') },
    'admin.statistics': { url: '/statistics', resolve: seldom('adminPage') },
    'admin.retention': { url: '/retention', resolve: seldom('adminPage') },
    'admin.organizations': { url: '/organizations', resolve: seldom('adminPage') },
    'admin.organizationDetails': { url: '/organizations/:organizationId', resolve: seldom('adminPage') },
    'admin.userSearch': { url: '/user-search', resolve: seldom('adminPage') },
    'admin.backgrounds': { url: '/backgrounds', resolve: seldom('adminPage') },
    'admin.oauth': { url: '/oauth', resolve: seldom('adminPage') },
    apiDocumentation: { url: '/docs/api', resolve: seldom('apiDocumentation') },
    'apiDocumentation.overview': { url: '/overview/:page', resolve: seldom('apiDocumentationDetails') },
    'apiDocumentation.type': { url: '/type/:typeId', resolve: seldom('apiDocumentationDetails') },
    'apiDocumentation.route': { url: '/:group/:route', resolve: seldom('apiDocumentationDetails') },

    'list-redirect-legacy': redirect('/collections-redirect/:listShortId?hide&iframesource', 'list'),
    'list-view-legacy': redirect('/collections/:listShortId/views/:v?hide&iframesource&dockLeft&dockRight', 'list'),
    'entry-redirect-legacy': redirect('/collections/:listShortId/entries/:entryShortId', 'list.entry'),
    'list-view-entry-legacy': redirect('/collections/:listShortId/views/:v/entries/:entryShortId', 'list.entry'),
    'user-assignments-entry-legacy': redirect(
      '/my-team/entries/:listShortId/:entryShortId?assignedToUserId',
      'userAssignments.entry',
    ),
    'user-calendar-entry-legacy': redirect('/calendar/entries/:listShortId/:entryShortId', 'userCalendar.entry'),
    'user-favorites-entry-legacy': redirect(
      '/my-favorites/entries/:listShortId/:entryShortId?filterByTagId',
      'userTags.entry',
    ),
    'knowledgebase-redirect-legacy': { url: '/documentation|knowledgebase', resolve: knowledgeBase },
  };
}
