import { afterStart } from '@/shell/timing/afterStart';
import { getStaticPath } from '@/shell/dom/getStaticPath';
import type { Scope } from '@/shell/Scope';

/** The tab's icon and the manifest, with its own. The browser reads them on the page's thread as soon as it has them. */
export function linkIcons(scope: Scope): void {
  afterStart(scope, () => {
    document.getElementById('voxnik-favicon')?.setAttribute('href', getStaticPath('favicon.png'));
    const href = getStaticPath('manifest.webmanifest');
    document.head.append(Object.assign(document.createElement('link'), { rel: 'manifest', href }));
  });
}
