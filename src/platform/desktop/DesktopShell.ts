export interface ShellMenuItem {
  label?: string;
  /** A key combination in the shell's notation. */
  accelerator?: string;
  click?(): unknown;
  /** The name of a standard item that the shell itself provides. */
  role?: string;
  type?: 'separator';
  submenu?: ShellMenuItem[];
}

export interface ShellWindow {
  isFullScreen: boolean;
  on(event: 'enter-full-screen' | 'leave-full-screen', listener: () => void): unknown;
}

export type PopupOptions = { frameless?: boolean };

/** What the desktop shell puts into the page as `voxnikDesktopShell`. An older shell lacks some of it. */
export interface DesktopShell {
  version?: string;
  is?: { macos?: boolean; development?: boolean; windowsStore?: boolean };
  menu?: { setMenu(items: ShellMenuItem[]): unknown };
  dock?: { setMenu?(items: ShellMenuItem[]): unknown; setBadgeCount?(count: number): unknown };
  openWindow?(path: string): unknown;
  openPopup?(url: string, options: PopupOptions): unknown;
  /** In the system's browser. */
  openUrl?(url: string): unknown;
  /** Gives the address of a server on this machine, which shows `data` and hands the query to the `login` route. */
  startOAuthServer?(page: { data: string }): Promise<string>;
  download?(url: string): unknown;
  closeOtherWindows?(): unknown;
  clearStorageData?(): unknown;
  getCurrentWindow?(): ShellWindow | undefined;
}

export interface DesktopSurroundings {
  voxnikDesktopShell?: DesktopShell;
  /** Older shells enter these two. */
  desktopShellAppVersion?: string;
  desktopShellDownload?(url: string): unknown;
}
