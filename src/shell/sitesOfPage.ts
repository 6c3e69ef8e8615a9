import { siteOfName, sitesMetaName, type SitesOfPage } from '@/shared/constants/sites';

/** As the server has written it into the page. The phone shell and the development server go by the host's name. */
export function sitesOfPage(hostname: string): SitesOfPage {
  const meta = globalThis.document?.querySelector?.<HTMLMetaElement>(`meta[name="${sitesMetaName}"]`);
  return meta ? JSON.parse(meta.content) : { site: siteOfName(hostname) ?? 'todos', addresses: {} };
}
