/*
 * Walks a browser through a table of addresses and checks the text that comes up at each. A row
 * holds an address, the text for a signed-in person and, where a guest reads something else, a
 * third item. The test puts real ids into the addresses and sends four visitors through the table
 * at once: desktop and phone, signed in and as guests. A walk stays in one page, so the last row's
 * text decides how the next address is opened. Console errors and warnings are gathered on the
 * way, and the test fails if any are left. A short second test follows a link out of quick add.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { StateName } from '@/start/routes/routeTable';
import { runAdminCommand } from '../server/admin/adminCommands';
import { addTasks } from './testing/addTasks';
import { startApp } from './testing/startApp';

/**
 * What a person reads at an address, in the window's title or on the page; and what a guest does, where that is another
 * text.
 */
type Shown = [address: string, person: RegExp, guest?: RegExp];

/**
 * The text to match begins with the window's title, and without the m flag `^` fits only at its
 * very start. A pattern with `^` thus checks the title, one without it may match anywhere on the
 * page.
 */
const home = /^(Home|Inbox) \|/;
/** Where the app leads somebody who opens a page for guests while signed in: to their last screen. */
const whereTheyWere = /^(Home|Inbox|Done|Cake) \|/;
/**
 * The `|` that is not escaped splits the whole pattern: either the title begins with "Register |",
 * or "Welcome!" stands anywhere.
 */
const start = /^Register \||Welcome!/;
const login = /^Login \|/;
const noAccess = /you can't access this area/;
const notFound = /couldn't find anything to display/;
const brokenLink = /This link might have been disabled|You need a new verification email/;
const goodbye = /Good bye!/;
const otherAccount = /accept an organization invite/;
/** These cover the screen until somebody answers them. */
const questions = [noAccess, notFound, brokenLink, goodbye, otherAccount];
/** In either app's details. */
const task = /Notes\s+Attachments|With custom fields/;

/** LIST and TASK stand for short ids. */
const personalView = <Name extends string>(name: Name, address: string, title: RegExp) =>
  ({ [name]: [address, title, login], [`${name}.entry`]: [`${address}/i/LIST/TASK`, task, login] }) as Record<
    Name | `${Name}.entry`,
    Shown
  >;

/**
 * A signed-in person ends up at home from these addresses and a guest at the start screen, so a
 * row needs no text of its own.
 */
const inTeams = (address: string): Shown => [`/msteams/${address}`, home, start];
const backOffice = (address: string, title: RegExp): Shown => [`/admin/${address}`, title, login];

/**
 * The Record type demands a row for every state name but the three left out, so a new route
 * without a row fails the type check. Order matters too: `login` and `ssoLogin` lead back to the
 * last screen, and `whereTheyWere` knows Done and Cake because the rows of `userDone` come right
 * before them.
 */
const addresses: Record<Exclude<StateName, 'debug' | 'msTeams' | 'admin'>, Shown> = {
  index: ['/', home, start],
  mycollections: ['/mycollections', home, start],
  workspace: ['/workspaces/FOLDER', /Archived Lists/, login],
  list: ['/c/LIST/party', /^Party \|/, login],
  'list.entry': ['/i/LIST/TASK/cake', task, login],
  'list-redirect': ['/c/LIST', /^Party \|/, login],
  'list-entry-redirect': ['/i/LIST/TASK', task, login],
  globalAddEntry: ['/add-item', /Cancel\s[^]*Create/, login],

  ...personalView('userCalendar', '/calendar', /^My Calendar \|/),
  ...personalView('userTags', '/my-favorites', /^Starred \|/),
  ...personalView('userAssignments', '/my-team', /^Assigned to Me \|/),
  ...personalView('userAgenda', '/agenda', /^Week \|/),
  ...personalView('userToday', '/today', /^Today \|/),
  ...personalView('userAll', '/all', /^All Items \|/),
  ...personalView('userDone', '/done', /^Done \|/),

  login: ['/login', whereTheyWere, login],
  ssoLogin: ['/login/sso', whereTheyWere, login],
  register: ['/register', home, /^Register \|/],
  verifyEmail: ['/emails/verify/a/1/b', brokenLink],
  passwordresetInit: ['/passwordreset', /Password recovery/],
  passwordresetFinish: ['/passwordreset/finish/a/b', /Please enter a new password/],
  myProfileRedirect: ['/profile', /Profile\s+Authentication\s+Integrations/, login],
  accountHasBeenDeleted: ['/account-deleted', home, goodbye],
  browserNotSupported: ['/browser-not-supported', /Browser not supported/],
  mobileAppLandingPage: ['/mobile-app-landing-page', home, /Welcome!/],
  desktopAppLandingPage: ['/desktop-app-landing-page', home, /Welcome to Voxnik|^Register \||Welcome!/],
  desktopAppFeatures: ['/desktop-app-features', /Work offline/],

  templates: ['/templates', /^Templates \|/],
  'templates.details': ['/templates/TEMPLATE', /Moving house/],
  'templates.categories': ['/templates/categories/1', /Moving house/],
  'templates.categories.template': ['/templates/categories/1/TEMPLATE', /Moving house/],

  'debug.voxnikUiList': ['/debug/voxnik-ui-list', /How much is the fish/],
  'debug.voxnikUiDialog': ['/debug/voxnik-ui-dialog', /Choose a mode/],
  'debug.voxnikUiControls': ['/debug/voxnik-ui-controls', /Stays pressed|Busy/],
  'debug.voxnikIcons': ['/debug/icons', /activities/],

  'msTeams.connectorLandingPage': inTeams('connector-landing'),
  'msTeams.tabLandingPage': inTeams('tab-landing'),
  'msTeams.botLogout': inTeams('bot-logout'),
  'msTeams.tabLoggedOut': inTeams('tab-logged-out'),
  'msTeams.tabCollectionsRedirect': inTeams('tab-redirect/LIST'),
  'msTeams.loginStart': inTeams('tab-login-start'),
  'msTeams.loginEnd': inTeams('tab-login-end'),

  myOrganizationRedirect: ['/organization', home, login],
  organizationInvite: [
    '/organization-invite/a/b',
    /accept an organization invite/,
    /set a password to be able to login/,
  ],
  organizationAcquisition: ['/organization-acquisition/a/b', brokenLink, login],
  oauthClients: ['/developer', /No apps registered/, login],
  oauthAuthorization: ['/authorize', /Your authentication request could not be processed/, login],
  'admin-redirect': ['/admin', /^Summary \|/, login],
  'admin.summary': backOffice('summary', /^Summary \|/),
  'admin.statistics': backOffice('statistics', /Lost Users/),
  'admin.retention': backOffice('retention', /^Retention \|/),
  'admin.organizations': backOffice('organizations', /No organizations/),
  'admin.organizationDetails': backOffice('organizations/1', notFound),
  'admin.userSearch': backOffice('user-search', /^Users \|/),
  'admin.backgrounds': backOffice('backgrounds', /Textures/),
  'admin.oauth': backOffice('oauth', /First-Party Clients/),
  apiDocumentation: ['/docs/api', /Naming Conventions/],
  'apiDocumentation.overview': ['/docs/api/overview/introduction', /Hello, and welcome to the Voxnik API/],
  'apiDocumentation.type': ['/docs/api/type/errorcode', /No session found/],
  'apiDocumentation.route': ['/docs/api/authentication/post-api-v1-oauth-clients', /Register a new OAuth client/],

  'list-redirect-legacy': ['/collections-redirect/LIST', /^Party \|/, login],
  'list-view-legacy': ['/collections/LIST/views/1', /^Party \|/, login],
  'entry-redirect-legacy': ['/collections/LIST/entries/TASK', task, login],
  'list-view-entry-legacy': ['/collections/LIST/views/1/entries/TASK', task, login],
  'user-assignments-entry-legacy': ['/my-team/entries/LIST/TASK', task, login],
  'user-calendar-entry-legacy': ['/calendar/entries/LIST/TASK', task, login],
  'user-favorites-entry-legacy': ['/my-favorites/entries/LIST/TASK', task, login],
  'knowledgebase-redirect-legacy': ['/documentation', home, start],
  // It ends the session, so it comes last.
  logout: ['/logout', /^Login \||Welcome!/],
};

/** Quick add tries to close its window. */
const expected = /Scripts may close only the windows/;

/** What the console says until it is called again. */
function listenToConsole(page: Page) {
  const messages: string[] = [];
  page.on('console', message => {
    // The page's address is read when the message arrives, so a late message names the address the
    // page has by then.
    if (['error', 'warning'].includes(message.type()) && !expected.test(message.text()))
      messages.push(`${page.url()}: ${message.text()}`);
  });
  // `splice(0)` empties the array and returns what was in it. The listener goes on filling the
  // same array, and no message is handed out twice.
  return () => messages.splice(0);
}

test.each([
  ['to-do', undefined],
  ['general', 'base'],
] as const)('in the %s app, every address shows its screen or says why not', { timeout: 900_000 }, async (_, site) => {
  const { server, open } = await startApp();
  const ann = await server.register('Ann', { appType: site ?? 'todos' });
  // The signed-in visitors expect real back office screens at the admin addresses, so Ann becomes
  // staff before a page is opened.
  runAdminCommand(server.context, ['staff', 'add', ann.email]);
  // The names are part of the table: "Party" is the title expected at the list's addresses, and
  // "Cake" is one of the titles in `whereTheyWere`.
  const party = await ann.createList('Party');
  addTasks(server, party.id, ['Cake']);
  const { listEntries } = await ann.call('POST users/me/entries', { body: { sources: [{ listId: party.id }] } });
  const { templates } = await ann.call('GET templates');
  // The keys are the capital words used in the table's addresses. A new placeholder needs an entry
  // here and at least four capital letters, or the visits do not replace it.
  const ids: Record<string, string> = {
    FOLDER: ann.folder.shortId,
    LIST: party.shortId,
    TASK: listEntries[0]!.shortId,
    TEMPLATE: String(templates.find(({ name }) => name === 'Moving house')!.id),
  };

  /** Gives what the console said beside the refusals, which are told there as well. */
  async function visitAll(kind: 'desktop' | 'phone', as?: typeof ann) {
    const { page } = await open({ site, kind, as });
    // Listening starts once `open` is done, so what the console said before that is not counted.
    const takeMessages = listenToConsole(page);
    const complaints: string[] = [];
    // This is the pattern of the screen that `open` leaves behind. The first row, '/', expects the
    // very same constant and is therefore loaded with `goto`.
    let before = as ? home : start;
    // A row of two items, such as '/passwordreset', expects the same text of a guest as of a
    // person.
    for (const [pattern, person, guest = person] of Object.values(addresses)) {
      // Patterns are compared by identity below: rows that share a constant, such as `task`, count
      // as the same screen, while two equal literals do not.
      const shown = as ? person : guest;
      // '/i/LIST/TASK/cake' becomes '/i/', the list's short id, '/', the task's short id and
      // '/cake'. Capitals inside an inserted id are not replaced again. A word that `ids` lacks
      // would put "undefined" into the address.
      const address = pattern.replaceAll(/[A-Z]{4,}/g, name => ids[name]!);
      // A question stays in the way, and the same text twice would not show that the screen has changed.
      if (shown === before || questions.includes(before)) await page.goto(address);
      else await page.evaluate(address => voxnikApi.router.openUrl(address), address);
      // While the page navigates, `evaluate` can fail. The word 'loading' matches no pattern in
      // the table, so the poll tries again instead of ending the test.
      const read = () => page.evaluate(() => `${document.title}\n${document.body.innerText}`).catch(() => 'loading');
      await expect
        .poll(read, { message: `${address} on a ${kind}, ${as ? 'signed in' : 'as a guest'}` })
        .toMatch(shown);
      // The messages are taken even where they are then dropped; otherwise those of a refused
      // visit would be blamed on the next row.
      const messages = takeMessages();
      // A guest at '/today' is sent to the login, and what the console says about that is no
      // complaint. A signed-in visitor's messages count unless the screen is one of the questions.
      if (!questions.includes(shown) && (as || shown !== login)) complaints.push(...messages);
      before = shown;
    }
    return complaints;
  }
  // Each device has a session of its own, which it ends.
  const second = await server.signIn(ann.email, undefined, site);
  // The four walks run side by side, and each returns its own list. Comparing the joined list with
  // an empty one makes a failure print the messages themselves.
  const complaints = [visitAll('desktop', ann), visitAll('phone', second), visitAll('desktop'), visitAll('phone')];
  expect((await Promise.all(complaints)).flat()).toEqual([]);
});

test('a link leads away from the window of quick add', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const device = await open({ as: await server.register('Ann'), path: '/add-item' });
  // The button shows that quick add is on the screen; without this wait the link could be opened
  // before there is a window to leave.
  await device.named('button', 'Create').waitFor();
  await device.page.evaluate(() => voxnikApi.router.openUrl('/today'));
  await device.sees('You are done for the day');
  await device.address().toBe('/today');
});
