/*
 * Builds the desktop shell's menu bar and dock menu as plain data with click handlers. User, app
 * type, server addresses and folders are read during the call, so a menu is a snapshot and has to
 * be built again when one of them changes. Items that don't apply are written as `false` or
 * `undefined` in their place, and `shown` drops them at the end.
 */
import type { DesktopShell, ShellMenuItem } from '@/platform/desktop/DesktopShell';
import { serverSetup$ } from '@/platform/serverSetup';
import { getAbsoluteMarketingPath, marketingPageIds } from '@/platform/url/getAbsoluteMarketingPath';
import { getDocumentationUrl } from '@/platform/url/getDocumentationUrl';
import { goToListState } from '@/platform/url/routeTargets';
import { globals } from '@/shell/globals';
import { GlobalShortcutsService } from '@/shell/input/listenForGlobalShortcuts';
import {
  AppSettingsDialogService,
  AuthenticationService,
  RouterService,
  WorkspacesAndListsLiveCache,
} from '@/shell/services';

/**
 * The falsy members let a condition stand right inside a menu's array, as in `!isMac &&
 * settings()`.
 */
type Entry = ShellMenuItem | false | undefined;

/**
 * The same object stands in many places of the menus, so it must not be changed.
 */
const separator: ShellMenuItem = { type: 'separator' };
const role = (name: string): ShellMenuItem => ({ role: name });
const shown = (items: Entry[]) => items.filter((item): item is ShellMenuItem => !!item);

/**
 * A function, so that the app type is read when a menu is built and not when the module loads. It
 * gives "Add Task" in the to-do app and "Add Item" elsewhere.
 */
const words = () => (globals.appType === 'todos' ? { home: 'Inbox', entry: 'Task' } : { home: 'Home', entry: 'Item' });

const home = (): ShellMenuItem => ({ label: words().home, click: () => RouterService().go('index') });

const addEntry = (): ShellMenuItem => ({
  label: `Add ${words().entry}`,
  click: GlobalShortcutsService.openAddEntryDialog,
});

/** One item for each folder. The to-do app shows none. */
function folders(): ShellMenuItem[] {
  // The cache may be provided later than the first menu is built. Until then there are no folders,
  // and the "Collections" menu is left out.
  if (globals.appType === 'todos' || !WorkspacesAndListsLiveCache.isProvided()) return [];
  return WorkspacesAndListsLiveCache()
    .workspaces$.getValue()
    .map(({ name, lists }) => ({
      label: name,
      submenu: lists.map(({ name, shortId: listShortId }) => ({
        label: name,
        click: () => goToListState({ listShortId }),
      })),
    }));
}

function settings(): Entry {
  // Both checks are needed: the service may be absent, or present without a dialog to open.
  if (!AppSettingsDialogService.isProvided() || !AppSettingsDialogService().hasDialog()) return undefined;
  return { label: 'Settings', accelerator: 'CommandOrControl+,', click: () => AppSettingsDialogService().openDialog() };
}

/** Only pages that the server has an address for. */
function helpPages({ openUrl }: DesktopShell): Entry[] {
  const { marketingSiteUrl } = serverSetup$.getValue();
  // Without an address this is `false` and falls out in `shown`. With one, `page('Documentation',
  // url, 'F1')` gives label, accelerator and click; the accelerator key is left out altogether
  // when none is passed.
  const page = (label: string, url: string | undefined, accelerator?: string): Entry =>
    !!url && { label, ...(accelerator && { accelerator }), click: () => openUrl?.(url) };
  return [
    page('Documentation', getDocumentationUrl(), 'F1'),
    page('Tutorials', getAbsoluteMarketingPath(marketingPageIds.tutorials)),
    separator,
    page('Integrations', getAbsoluteMarketingPath(marketingPageIds.integrations)),
    separator,
    page('Privacy Policy', getAbsoluteMarketingPath(marketingPageIds.privacyPolicy)),
    page('About us', marketingSiteUrl && `${marketingSiteUrl}en/about-us`),
  ];
}

/** The labels are the shell's, and English in every language. */
export function applicationMenu(shell: DesktopShell): ShellMenuItem[] {
  const isUser = !AuthenticationService().isGuest();
  // A shell that doesn't name its system counts as not being a Mac.
  const isMac = !!shell.is?.macos;
  // Returns an array to spread, so for a guest a separator vanishes together with its item:
  // "Navigation" then starts with "Back". The arguments are evaluated for guests as well.
  const ofUser = (...items: Entry[]) => (isUser ? items : []);
  const lists = folders();
  const help = shown(helpPages(shell));

  const application = [
    role('about'),
    separator,
    ...ofUser(settings()),
    separator,
    role('services'),
    separator,
    ...['hide', 'hideothers', 'unhide'].map(role),
    separator,
    role('quit'),
  ];
  // "Settings" stands here only outside macOS, where there is no application menu to hold it. For
  // the same reason the last item quits there, while on a Mac it closes the window.
  const file = [
    { label: 'New Window', accelerator: 'CommandOrControl+N', click: () => shell.openWindow?.('/login') },
    { label: 'Search', accelerator: 'CommandOrControl+F', click: GlobalShortcutsService.openSearchDialog },
    { ...addEntry(), accelerator: 'CommandOrControl+Shift+Space' },
    separator,
    !isMac && settings(),
    { label: 'Logout', click: () => RouterService().go('logout') },
    separator,
    role(isMac ? 'close' : 'quit'),
  ];
  const view = [
    role('reload'),
    !!shell.is?.development && role('toggleDevTools'),
    separator,
    ...['resetZoom', 'zoomIn', 'zoomOut'].map(role),
    separator,
    role('toggleFullScreen'),
  ];
  const navigation = [
    ...ofUser(home(), separator),
    { label: 'Back', click: () => history.back() },
    { label: 'Forward', click: () => history.forward() },
  ];

  // Separators have no label. If no help page has an address, `help` still holds its two
  // separators, and the test for a label keeps such an empty menu away.
  return shown([
    isMac && { label: 'Voxnik', submenu: shown(application) },
    isUser && { label: 'File', submenu: shown(file) },
    role('editMenu'),
    { label: 'View', submenu: shown(view) },
    { label: 'Navigation', submenu: shown(navigation) },
    isUser && lists.length > 0 && { label: 'Collections', submenu: lists },
    help.some(({ label }) => label) && { role: 'help', submenu: help },
  ]);
}

/**
 * Doesn't check for a guest: `fillDesktopMenus` sets it only for a signed-in person.
 */
export const dockMenu = (): ShellMenuItem[] => [home(), addEntry(), ...folders()];
