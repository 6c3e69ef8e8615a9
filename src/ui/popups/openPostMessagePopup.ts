import { t } from '@/localization/t';
import { listen } from '@/shell/dom/listen';
import { VoxnikConfirmService } from '@/shell/services';

function openWindow(url: string, title: string, width: number, height: number) {
  const left = window.screenX + (innerWidth - width) / 2;
  const top = window.screenY + (innerHeight - height) / 2;
  const popup = window.open(url, title, `width=${width}, height=${height}, top=${top}, left=${left}`);
  popup?.focus();
  return popup;
}

const tellOfBlocker = () => VoxnikConfirmService().alert({ text: t('PLEASE_UNBLOCK_POPUPS') });

/** A window over the middle of this one. Null when the browser has blocked it, which the person is told. */
export function openPopupCenter(url: string, title: string, width: number, height: number): Window | null {
  const popup = openWindow(url, title, width, height);
  if (!popup) void tellOfBlocker();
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
 * Opens a page that posts one message back, such as the token of another service. Messages from any other window are
 * ignored; one of the popup's from a wrong origin ends it. WebKit blocks a popup that comes after a wait, so a blocked one
 * is tried again in the click on "OK".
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
    const open = () => openWindow(url, popupName, width, height);
    /** Undefined while the person reads about the blocker. */
    let popup: Window | null | undefined = open() ?? undefined;
    if (!popup)
      void tellOfBlocker()
        .then(open, () => null)
        .then(opened => (popup = opened));
    const timer = setInterval(() => {
      if (popup === undefined || popup?.closed === false) return;
      stop();
      reject(new Error('Popup has been closed.'));
    }, LOOK_EVERY);
    function stop() {
      stopListening();
      clearInterval(timer);
    }
  });
}
