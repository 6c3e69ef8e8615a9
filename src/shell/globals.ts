import type { SitesOfPage } from '@/shared/constants/sites';
import { sitesOfPage } from './sitesOfPage';

export interface Globals {
  version: string;
  environment: 'development' | 'production';
  serverUrl: string;
  /** The page runs inside the phone shell. */
  isMobileApp: boolean;
  /** Published lists are shown by the general app. */
  appType: 'todos' | 'base';
  sites: SitesOfPage;
}

const serverUrl: string =
  import.meta.env.VITE_SERVER_URL ?? (typeof location === 'undefined' ? 'http://localhost' : location.origin);

const sites = sitesOfPage(new URL(serverUrl).hostname);

/**
 * The build record. A browser build talks to the server that it came from; the phone build (`vite build --mode phone`)
 * has none, and is told one by `VITE_SERVER_URL`.
 */
export const globals: Globals = {
  version: '4.0.19',
  environment: import.meta.env.DEV ? 'development' : 'production',
  serverUrl,
  isMobileApp: import.meta.env.MODE === 'phone',
  appType: sites.site === 'todos' ? 'todos' : 'base',
  sites,
};
