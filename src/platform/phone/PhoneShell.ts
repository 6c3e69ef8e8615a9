import type { Notification } from '@/shared/records/activity';
import type { PhoneFileComponents } from './PhoneFiles';
import type { WidgetData } from './WidgetData';

/** What an Android intent carries. */
export interface PhoneIntent {
  action?: string;
  extras?: Record<string, unknown>;
}

/** A text, or a file of the device, that another app has shared. */
export interface SharedItem {
  text?: string;
  uri?: string;
  name?: string;
  type?: string;
}

export interface PushMessage {
  /** The app was in front when it arrived. False means that the person has tapped it in the system's list. */
  wasInForeground?: boolean;
  /** What the server has put into the push. */
  data?: { voxnikNotification?: Notification; notification?: Notification };
}

/**
 * What a shell tells the page. Whatever happens before the page listens is kept and handed to the first listener: the
 * link, the share or the notification that started the app above all.
 */
export interface PhoneEvents {
  pause: [];
  resume: [];
  backButton: [];
  keyboardWillShow: [];
  keyboardDidHide: [];
  /** An address that the system has opened with the app: of its own scheme, or of the server. */
  link: [url: string];
  share: [items: SharedItem[]];
  /** Android: an intent has reached the running app. The one that started it is `getIntent`'s. */
  intent: [intent: PhoneIntent];
  /** iOS: a home-screen shortcut was chosen. */
  shortcut: [chosen: { type: string }];
  pushToken: [token: string];
  push: [message: PushMessage];
  /** From 0 to 1. */
  transferProgress: [id: string, share: number];
  updateIsReadyToInstall: [];
  updateLoadFailed: [];
  updateInstallFailed: [];
}

export interface AndroidShortcut {
  id: string;
  shortLabel: string;
  /** A resource of the app's package. */
  icon: string;
  intent: PhoneIntent;
}

export interface IosShortcut {
  type: string;
  title: string;
  /** One of the system's icons for quick actions. */
  icon: string;
}

/**
 * What the shell around the phone app hands to the page as `window.voxnikPhoneShell`, before the page's scripts run.
 * Every member may be missing: what it serves is then not offered. `docs/shells.md` tells more.
 */
export interface PhoneShell extends PhoneFileComponents {
  platform: 'Android' | 'iOS';
  /** The version of the operating system, such as "5.1.1". */
  systemVersion: string;
  /** Settles when the components below may be used. */
  ready: Promise<unknown>;
  on<Event extends keyof PhoneEvents>(event: Event, listener: (...details: PhoneEvents[Event]) => void): void;
  exitApp(): void;
  hideSplashScreen(): void;
  setWebViewColor(hex: string): void;
  openInSystemBrowser(url: string): void;
  /** Shows web pages over the app. */
  browserTab: { isAvailable(): Promise<boolean>; open(url: string): void; close(): void };
  keyboard: { hideFormAccessoryBar?(isHidden: boolean): void; setAppearance?(appearance: 'dark' | 'light'): void };
  share(content: { url: string; subject: string }): Promise<unknown>;
  audio: {
    preload(id: string, path: string): Promise<unknown>;
    play(id: string): Promise<unknown>;
    unload(id: string): Promise<unknown>;
  };
  push: {
    start(options: {
      android: { sound: boolean; icon: string };
      ios: { alert: boolean; badge: boolean; sound: boolean };
    }): void;
    /** Whether the person allows notifications. */
    isEnabled(): Promise<boolean>;
    setBadge(count: number): void;
  };
  statusBar: {
    /** Only where the page may lie under the bar. */
    getHeight?(): Promise<number>;
    overlayWebView(isOn: boolean): void;
    show(): void;
    setTextStyle(style: 'default' | 'lightContent'): void;
    setColor(hex: string): void;
  };
  getIntent(): Promise<PhoneIntent>;
  rating: { isInAppRatingSupported(): Promise<boolean>; rateInApp(): Promise<unknown>; openStore(): Promise<unknown> };
  /** New versions of the page itself. */
  updates: {
    fetchUpdate(): Promise<unknown>;
    /** Shows the new version in place of this page, or fails. */
    installUpdate(): Promise<unknown>;
    getVersionInfo(): Promise<unknown>;
    isUpdateAvailableForInstallation(): Promise<boolean>;
  };
  /** Android's task widgets on the home screen. All of them show the same data. */
  widget: { getWidgetCount(): Promise<number>; setData(data: WidgetData): Promise<unknown> };
  /** Those of the app's icon on the home screen. */
  shortcuts: { isSupported(): Promise<boolean>; set(shortcuts: (AndroidShortcut | IosShortcut)[]): Promise<unknown> };
}

declare global {
  interface Window {
    voxnikPhoneShell?: Partial<PhoneShell>;
  }
}

/** Without members in a browser, and in a phone build that runs without its shell. */
export const phoneShell = (): Partial<PhoneShell> => window.voxnikPhoneShell ?? {};
