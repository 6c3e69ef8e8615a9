import { loadServerSetup } from '@/platform/serverSetup';
import { isPublicSubdomain } from '@/platform/url/hosts';
import { globals } from '@/shell/globals';
import type { LaterPage } from '../createLaterPage';
import type { PlainScreenName } from '../screens';
import { home, login, plainScreen, register } from './guestStates';
import type { Resolve, State } from './State';
import type { UserViewStateName } from './voxnikUserViewStateNames';

export type StateName = keyof ReturnType<typeof routeTable>;

type LaterState = keyof Awaited<ReturnType<LaterPage['start']>>;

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
  const unlessEmbedded = (resolve: Resolve<never>) => (isPublicSubdomain() ? later('loginNotSupported') : resolve);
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
    ssoLogin: { url: '/login/sso?organizationId&nextState', resolve: unlessEmbedded(later('ssoLogin')) },
    register: {
      url: '/register?verify&timestamp&hash&nextState',
      params: dynamic('verify', 'timestamp', 'hash', 'nextState'),
      resolve: unlessEmbedded(register),
    },
    logout: { url: '/logout?iframesource', resolve: later('logout') },
    verifyEmail: { url: '/emails/verify/:emailShortId/:timestamp/:hash?didRegister', resolve: later('verifyEmail') },
    passwordresetInit: { url: '/passwordreset', resolve: later('passwordresetInit') },
    passwordresetFinish: { url: '/passwordreset/finish/:userShortId/:hash', resolve: later('passwordresetFinish') },
    myProfileRedirect: { url: '/profile?tab', resolve: later('myProfileRedirect') },
    accountHasBeenDeleted: { url: '/account-deleted', resolve: later('accountHasBeenDeleted') },
    browserNotSupported: { url: '/browser-not-supported', resolve: later('browserNotSupported') },
    mobileAppLandingPage: landingPage('/mobile-app-landing-page', 'mobileAppLandingPage'),
    ...(globals.appType !== 'todos' && {
      desktopAppLandingPage: landingPage('/desktop-app-landing-page', 'desktopAppLandingPage'),
    }),
    desktopAppFeatures: screen('/desktop-app-features', 'desktopAppFeatures'),

    templates: {
      url: '/templates',
      params: { currentWorkspace: { value: null, dynamic: true } },
      resolve: later('templates'),
    },
    'templates.details': { url: '/:templateId', resolve: later('templateDetails') },
    'templates.categories': { url: '/categories/:categoryId', resolve: later('templateCategory') },
    'templates.categories.template': { url: '/:templateId', resolve: later('templateDetails') },

    debug: { url: '/debug', abstract: true, resolve: laterParent },
    'debug.voxnikUiList': screen('/voxnik-ui-list', 'debug.voxnikUiList'),
    'debug.voxnikUiDialog': screen('/voxnik-ui-dialog', 'debug.voxnikUiDialog'),
    'debug.voxnikUiControls': screen('/voxnik-ui-controls', 'debug.voxnikUiControls'),
    'debug.voxnikIcons': screen('/icons', 'debug.voxnikIcons'),

    msTeams: { url: '/msteams', abstract: true, resolve: later('msTeams') },
    'msTeams.connectorLandingPage': { url: '/connector-landing', resolve: later('teamsConnector') },
    'msTeams.tabLandingPage': { url: '/tab-landing', resolve: later('teamsTab') },
    'msTeams.botLogout': { url: '/bot-logout?immediateLogout', resolve: later('teamsBotLogout') },
    'msTeams.tabLoggedOut': { url: '/tab-logged-out?iframesource', resolve: later('teamsLoggedOutTab') },
    'msTeams.tabCollectionsRedirect': { url: '/tab-redirect/:listShortId', resolve: later('teamsTabContent') },
    'msTeams.loginStart': { url: '/tab-login-start', resolve: later('teamsLoginStart') },
    'msTeams.loginEnd': { url: '/tab-login-end', resolve: later('teamsLoginEnd') },

    myOrganizationRedirect: { url: '/organization', resolve: later('myOrganizationRedirect') },
    organizationInvite: { url: '/organization-invite/:userShortId/:hash', resolve: later('organizationInvite') },
    organizationAcquisition: {
      url: '/organization-acquisition/:organizationId/:hash',
      resolve: later('organizationAcquisition'),
    },
    oauthClients: { url: '/developer', resolve: later('oauthClients') },
    oauthAuthorization: { url: '/authorize?requestKey', resolve: later('oauthAuthorization') },
    admin: { url: '/admin', abstract: true, resolve: later('admin') },
    'admin-redirect': redirect('/admin', 'admin.summary'),
    'admin.summary': { url: '/summary', resolve: later('adminPage') },
    'admin.statistics': { url: '/statistics', resolve: later('adminPage') },
    'admin.retention': { url: '/retention', resolve: later('adminPage') },
    'admin.organizations': { url: '/organizations', resolve: later('adminPage') },
    'admin.organizationDetails': { url: '/organizations/:organizationId', resolve: later('adminPage') },
    'admin.userSearch': { url: '/user-search', resolve: later('adminPage') },
    'admin.backgrounds': { url: '/backgrounds', resolve: later('adminPage') },
    'admin.oauth': { url: '/oauth', resolve: later('adminPage') },
    apiDocumentation: { url: '/docs/api', resolve: later('apiDocumentation') },
    'apiDocumentation.overview': { url: '/overview/:page', resolve: later('apiDocumentationDetails') },
    'apiDocumentation.type': { url: '/type/:typeId', resolve: later('apiDocumentationDetails') },
    'apiDocumentation.route': { url: '/:group/:route', resolve: later('apiDocumentationDetails') },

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
