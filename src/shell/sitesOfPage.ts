import { siteOfName, sitesMetaName, type SitesOfPage } from '@/shared/constants/sites';

/**
 * The server writes this into the page. The phone shell's and the development server's pages lack it, so there the
 * host's name decides.
 */
export function sitesOfPage(hostname: string): SitesOfPage {
  const meta = globalThis.document?.querySelector?.<HTMLMetaElement>(`meta[name="${sitesMetaName}"]`);
  return meta ? JSON.parse(meta.content) : { site: siteOfName(hostname) ?? 'todos', addresses: {} };
}
