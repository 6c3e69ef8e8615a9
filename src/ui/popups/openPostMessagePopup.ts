import { t } from '@/localization/t';
import { listen } from '@/shell/dom/listen';
import { VoxnikConfirmService } from '@/shell/services';

/** A window over the middle of this one. Null when the browser has blocked it, which the person is told. */
export function openPopupCenter(url: string, title: string, width: number, height: number): Window | null {
  const left = window.screenX + (innerWidth - width) / 2;
  const top = window.screenY + (innerHeight - height) / 2;
  const popup = window.open(url, title, `width=${width}, height=${height}, top=${top}, left=${left}`);
  if (popup) popup.focus();
  else void VoxnikConfirmService().alert({ text: t('PLEASE_UNBLOCK_POPUPS') });
  return popup;
}

export interface PopupRequest {
  url: string;
  popupName: string;
  width: number;
  height: number;
  /** The only one from which the answer is taken. */
  origin: string;
}

/** In ms. No event tells that a window of another site was closed, so this is how often we look. */
const LOOK_EVERY = 1000;

/**
 * Opens a page that posts one message back, such as the token of another service. Call it during a click. Messages from
 * any other window are ignored; one of the popup's from a wrong origin ends it.
 */
export function openPostMessagePopup({ url, popupName, width, height, origin }: PopupRequest): Promise<unknown> {
  return new Promise((resolve, reject) => {
    const stopListening = listen(window, 'message', (event: MessageEvent) => {
      if (!popup || event.source !== popup) return;
      stop();
      popup.close();
      if (event.origin === origin) resolve(event.data);
      else reject(new Error('Event origin did not match'));
    });
    const popup = openPopupCenter(url, popupName, width, height);
    const timer = setInterval(() => {
      if (popup && !popup.closed) return;
      stop();
      reject(new Error('Popup has been closed.'));
    }, LOOK_EVERY);
    function stop() {
      stopListening();
      clearInterval(timer);
    }
  });
}
