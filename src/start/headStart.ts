import { threadKey } from '@/sdk/core/facade/chooseThread';
import { startEarlyWorker } from '@/sdk/core/ports/takeSharedWorker';
import { sitesOfPage } from '@/shell/sitesOfPage';

/**
 * Runs in the page's head while its scripts are still on their way (scripts/quickStart.mjs puts it there). Whatever is
 * missing or refused ends it early, and costs nothing but time.
 */
export function headStart(files: {
  worker?: string;
  userScripts: string[];
  flavours: Record<'todos' | 'base', string[]>;
}): void {
  try {
    if (files.worker && !localStorage.getItem(threadKey)) startEarlyWorker(files.worker);
    if (!localStorage.getItem('jwt')) return;
    const flavour = files.flavours[sitesOfPage(location.hostname).site === 'todos' ? 'todos' : 'base'];
    for (const href of [...files.userScripts, ...flavour])
      document.head.append(
        Object.assign(
          document.createElement('link'),
          { crossOrigin: '', href },
          href.endsWith('.css') ? { rel: 'preload', as: 'style' } : { rel: 'modulepreload' },
        ),
      );
  } catch {}
}
