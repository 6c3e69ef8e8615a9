import { afterStart } from '@/shell/afterStart';
import { getStaticPath } from '@/shell/getStaticPath';
import type { Scope } from '@/shell/Scope';

/** Not in the page's own head: as soon as the browser has a manifest, it reads its icons on the page's thread. */
export function offerInstallation(scope: Scope): void {
  const link = Object.assign(document.createElement('link'), {
    rel: 'manifest',
    href: getStaticPath('manifest.webmanifest'),
  });
  afterStart(scope, () => document.head.append(link));
}
