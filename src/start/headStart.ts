import { threadKey } from '@/sdk/core/facade/chooseThread';
import { startEarlyWorker } from '@/sdk/core/ports/takeSharedWorker';

/**
 * Runs in the page's head while its scripts are still on their way (scripts/quickStart.mjs puts it there). Whatever is
 * missing or refused ends it early, and costs nothing but time.
 */
export function headStart(files: { worker?: string; userScripts: string[] }): void {
  try {
    if (files.worker && !localStorage.getItem(threadKey)) startEarlyWorker(files.worker);
    if (!localStorage.getItem('jwt')) return;
    for (const href of files.userScripts)
      document.head.append(
        Object.assign(document.createElement('link'), { rel: 'modulepreload', crossOrigin: '', href }),
      );
  } catch {}
}
