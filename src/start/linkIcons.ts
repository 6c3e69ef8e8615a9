import { afterStart } from '@/shell/timing/afterStart';
import { getStaticPath } from '@/shell/dom/getStaticPath';
import type { Scope } from '@/shell/Scope';

/** Adds the tab's icon and the manifest after the start, because loading them would delay the page. */
export function linkIcons(scope: Scope): void {
  afterStart(scope, () => {
    document.getElementById('voxnik-favicon')?.setAttribute('href', getStaticPath('favicon.png'));
    const href = getStaticPath('manifest.webmanifest');
    document.head.append(Object.assign(document.createElement('link'), { rel: 'manifest', href }));
  });
}
