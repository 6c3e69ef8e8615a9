import { browser, voxnikIsInsideDesktopApp, voxnikIsOnMobile } from '@/shell/device/device';
import { globals } from '@/shell/globals';
import { VoxnikMobileFileService } from '@/shell/services';
import { downloadBlob, downloadName, temporaryAddressOf, type NamedBlob } from './downloads';

function printInHiddenFrame(blob: Blob) {
  const frame = document.createElement('iframe');
  frame.style.cssText = 'position: fixed; top: 0; left: 0; visibility: hidden';
  frame.src = temporaryAddressOf(blob);
  frame.addEventListener('load', () => {
    frame.contentWindow?.focus();
    frame.contentWindow?.print();
    window.addEventListener('focus', () => frame.remove(), { once: true });
  });
  document.body.append(frame);
}

/** Prints the blob or, where a page cannot print one, downloads or shows it. It runs in our origin: pass only our own. */
export async function printBlob({ blob, filename }: NamedBlob): Promise<void> {
  if (globals.isMobileApp) await VoxnikMobileFileService().printBlob({ blob, filename: downloadName(filename) });
  else if (voxnikIsInsideDesktopApp || browser.name === 'firefox') await downloadBlob({ blob, filename });
  else if (voxnikIsOnMobile) window.open(temporaryAddressOf(blob), '_blank')?.focus();
  else if (typeof window.print === 'function') printInHiddenFrame(blob);
  else throw new Error('Browser does not support printing files');
}
