/** What the host has to know of the build. It cannot read the page, so the page sends them in its first message. */
export interface BuildConstants {
  version: string;
  /** Scheme, host and port of the server, without a closing slash. */
  serverUrl: string;
  environment: string;
  isMobileApp: boolean;
  appType: string;
}
