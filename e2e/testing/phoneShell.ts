import path from 'node:path';
import type { BrowserContext, Page } from 'playwright-core';
import { vi } from 'vitest';
import type { PhoneEvents, PhoneShell } from '@/platform/phone/PhoneShell';

/** `vite build --mode phone` makes it: the `pageDir` of an app that runs in this shell. */
export const phonePage = path.resolve(process.env.PHONE_PAGE_DIR ?? path.join(import.meta.dirname, '../../dist/phone'));

type NameOf<Key extends keyof PhoneShell> = PhoneShell[Key] extends (...input: never) => unknown
  ? Key
  : `${Key}.${keyof PhoneShell[Key] & string}`;
type Operation = Exclude<{ [Key in keyof PhoneShell]: NameOf<Key> }[keyof PhoneShell], 'on' | `ready.${string}`>;

/** What each operation answers, or a function that does. One without a row is missing from the shell. */
const answers: Partial<Record<Operation, unknown>> = {
  exitApp: null,
  hideSplashScreen: null,
  setWebViewColor: null,
  openInSystemBrowser: null,
  'browserTab.isAvailable': true,
  'browserTab.open': null,
  'browserTab.close': null,
  'keyboard.hideFormAccessoryBar': null,
  'keyboard.setAppearance': null,
  share: null,
  'audio.preload': null,
  'audio.play': null,
  'audio.unload': null,
  'push.start': null,
  'push.isEnabled': true,
  'push.setBadge': null,
  'statusBar.getHeight': 24,
  'statusBar.overlayWebView': null,
  'statusBar.show': null,
  'statusBar.setTextStyle': null,
  'statusBar.setColor': null,
  getIntent: {},
  'rating.isInAppRatingSupported': true,
  'rating.rateInApp': null,
  'rating.openStore': null,
  'updates.fetchUpdate': null,
  'updates.installUpdate': null,
  'updates.getVersionInfo': {},
  'updates.isUpdateAvailableForInstallation': false,
  'shortcuts.isSupported': true,
  'shortcuts.set': null,
};

/** Whole components of a shell, as rows of `answers`. */
export const answersOf = (components: Partial<PhoneShell>): typeof answers =>
  Object.fromEntries(
    Object.entries(components).flatMap(([name, component]) =>
      typeof component === 'function'
        ? [[name, component]]
        : Object.entries(component).map(([member, operation]) => [`${name}.${member}`, operation]),
    ),
  );

interface ShellWindow extends Window {
  notePhoneCall(operation: string, input: unknown[]): Promise<unknown>;
  takeKeptPhoneEvents(event: string): Promise<unknown[][]>;
  /** False when nobody listens. */
  tellPhoneEvent(event: string, details: unknown[]): boolean;
}

function enterPage({ platform, operations }: { platform: PhoneShell['platform']; operations: string[] }) {
  const page = window as unknown as ShellWindow;
  const listeners: Record<string, ((...details: unknown[]) => void)[]> = {};
  const shell: Record<string, unknown> = {
    platform,
    systemVersion: '14',
    ready: Promise.resolve(),
    on(event: string, listener: (...details: unknown[]) => void) {
      (listeners[event] ??= []).push(listener);
      void page.takeKeptPhoneEvents(event).then(kept => kept.forEach(details => listener(...details)));
    },
  };
  for (const operation of operations) {
    const [component, member] = operation.split('.') as [string, string?];
    const owner = member ? ((shell[component] ??= {}) as typeof shell) : shell;
    owner[member ?? component] = (...input: unknown[]) => page.notePhoneCall(operation, input);
  }
  page.voxnikPhoneShell = shell;
  page.tellPhoneEvent = (event, details) => {
    listeners[event]?.forEach(listener => listener(...details));
    return !!listeners[event];
  };
}

/** Stands in for the shell around the phone app: notes what the page asks of it, and tells the page what happens. */
export function phoneShell({
  platform = 'Android',
  ...others
}: { platform?: PhoneShell['platform'] } & typeof answers = {}) {
  const given = { ...answers, ...others };
  const called = vi.fn<(operation: Operation, ...input: unknown[]) => void>();
  const kept: { event: string; details: unknown[] }[] = [];

  return {
    /** Every call of the page with its input, also across reloads. */
    called,
    async install(context: BrowserContext) {
      await context.exposeFunction('notePhoneCall', (operation: Operation, input: unknown[]) => {
        called(operation, ...input);
        const answer = given[operation];
        return typeof answer === 'function' ? answer(...input) : answer;
      });
      await context.exposeFunction('takeKeptPhoneEvents', (event: string) => {
        const due = kept.filter(each => each.event === event);
        for (const each of due) kept.splice(kept.indexOf(each), 1);
        return due.map(({ details }) => details);
      });
      await context.addInitScript(enterPage, { platform, operations: Object.keys(given) });
    },
    /** Without a page the event waits for the next one that listens, as one that starts the app does. */
    async tell<Event extends keyof PhoneEvents>(page: Page | null, event: Event, ...details: PhoneEvents[Event]) {
      const tell = (message: { event: string; details: unknown[] }) =>
        (window as unknown as ShellWindow).tellPhoneEvent(message.event, message.details);
      if (!(await page?.evaluate(tell, { event, details }))) kept.push({ event, details });
    },
  };
}
