import { t } from '@/localization/t';
import { downloadBlob, downloadName, temporaryAddressOf, type NamedBlob } from '@/platform/files/downloads';
import { browser, voxnikIsInsideDesktopApp, voxnikIsOnMobile } from '@/shell/device/device';
import { globals } from '@/shell/globals';
import { ToastService, VoxnikMobileFileService } from '@/shell/services';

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

/** WebKit opens a window only within a click, and the file may have come after a wait: then the person clicks again. */
function openToPrint({ blob, filename }: NamedBlob) {
  const opened = window.open(temporaryAddressOf(blob), '_blank');
  if (opened) return opened.focus();
  ToastService().create({
    message: filename,
    showLinkButton: true,
    linkText: t('BUTTONS.OPEN'),
    onLinkButtonClicked: () => openToPrint({ blob, filename }),
  });
}

/** Prints the blob or, where a page cannot print one, downloads or shows it. It runs in our origin: pass only our own. */
export async function printBlob({ blob, filename }: NamedBlob): Promise<void> {
  if (globals.isMobileApp) await VoxnikMobileFileService().printBlob({ blob, filename: downloadName(filename) });
  else if (voxnikIsInsideDesktopApp || browser.name === 'firefox') await downloadBlob({ blob, filename });
  else if (voxnikIsOnMobile) openToPrint({ blob, filename });
  else if (typeof window.print === 'function') printInHiddenFrame(blob);
  else throw new Error('Browser does not support printing files');
}
