import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { BrowserContext, Page } from 'playwright-core';
import { onTestFinished } from 'vitest';
import type { DesktopShell, DesktopSurroundings, ShellMenuItem } from '@/platform/desktop/DesktopShell';

type Call = [name: string, ...input: unknown[]];

declare global {
  var noteShellCall: (...call: Call) => Promise<string | undefined>;
}

/** Runs in the page, before its own scripts. */
function putShellIntoPage({ version, is }: Pick<DesktopShell, 'version' | 'is'>) {
  const note =
    (name: string) =>
    (...input: unknown[]) =>
      // What was not made to travel, such as the menus' functions, stays here.
      noteShellCall(name, ...(JSON.parse(JSON.stringify(input)) as unknown[]));
  const keep = (name: string) => (items: ShellMenuItem[]) => {
    Object.assign(window, { [name]: items });
    return note(name)(items);
  };
  const ownWindow = {
    isFullScreen: false,
    on: (event: string, listener: () => void) =>
      addEventListener(event, () => {
        ownWindow.isFullScreen = event === 'enter-full-screen';
        listener();
      }),
  };
  (window as DesktopSurroundings).voxnikDesktopShell = {
    version,
    is,
    menu: { setMenu: keep('menu') },
    dock: { setMenu: keep('dockMenu'), setBadgeCount: note('badge') },
    openWindow: note('openWindow'),
    openPopup: note('openPopup'),
    openUrl: note('openUrl'),
    startOAuthServer: async page => (await note('startOAuthServer')(page))!,
    download: note('download'),
    closeOtherWindows: note('closeOtherWindows'),
    clearStorageData: note('clearStorageData'),
    getCurrentWindow: () => ownWindow,
  };
}

/** The sign-in server of the shell: it thanks the system's browser, and takes its query into the app's window. */
async function startSignInServer(context: BrowserContext, thanks: string) {
  const server = createServer((request, response) => {
    response.setHeader('content-type', 'text/plain').end(thanks);
    const { search, pathname } = new URL(request.url!, 'http://localhost');
    if (pathname === '/') void context.pages()[0]!.goto(`/login${search}`);
  }).listen(0, '127.0.0.1');
  onTestFinished(() => void server.close());
  await once(server, 'listening');
  return `http://127.0.0.1:${(server.address() as AddressInfo).port}/`;
}

/** Stands in for the desktop shell, and records what the page asks of it. */
export function desktopShell({ version = '9.0.0', is = { macos: true } }: Pick<DesktopShell, 'version' | 'is'> = {}) {
  const calls: Call[] = [];
  const lastOf = (name: string) => calls.findLast(([each]) => each === name)?.[1];

  return {
    calls,
    lastOf,
    /** The labels or roles of a menu's items. */
    items(name: 'menu' | 'dockMenu', under?: string) {
      const menu = lastOf(name) as ShellMenuItem[] | undefined;
      const items = under ? menu?.find(({ label, role }) => (label ?? role) === under)?.submenu : menu;
      return items?.flatMap(({ label, role }) => label ?? role ?? []);
    },
    choose: (page: Page, ...path: string[]) =>
      page.evaluate(labels => {
        let items = (window as unknown as { menu: ShellMenuItem[] }).menu;
        for (const label of labels) {
          const item = items.find(each => each.label === label)!;
          if (!item.submenu) void item.click!();
          items = item.submenu ?? [];
        }
      }, path),
    /** For `open({ prepare: shell.install })`. */
    async install(context: BrowserContext) {
      await context.exposeFunction('noteShellCall', (...call: Call) => {
        calls.push(call);
        if (call[0] === 'startOAuthServer') return startSignInServer(context, (call[1] as { data: string }).data);
      });
      await context.addInitScript(putShellIntoPage, { version, is });
    },
  };
}
