import { ObservableValue } from '@/shell/ObservableValue';
import type { StateName } from '@/start/routes/routeTable';
import type { RouteParams } from '@/start/routes/State';

export type ToastType = '' | 'warning' | 'error' | 'success';

/** A button's click goes on to the toast's own handler, unless its default is prevented. */
export type ToastClickHandler = (event: MouseEvent, toast: Toast) => unknown;

export interface ToastDropdown {
  title: string;
  iconClass: string;
  options: { text: string; onClick(event: MouseEvent): unknown }[];
}

/** What a toast shows and does. All texts are plain text. */
export interface ToastContent {
  type?: ToastType;
  title?: string;
  message?: string;
  showSpinner?: boolean;
  /** Without it a click dismisses the toast; with false or null it does nothing. */
  onClick?: ToastClickHandler | false | null;
  /** Returning false keeps the toast, whatever wanted it gone. */
  onClose?(): unknown;

  showOkayButton?: boolean;
  okayButtonTitle?: string;
  onOkayButtonClicked?: ToastClickHandler;

  showReloadButton?: boolean;
  reloadButtonTitle?: string;
  onReloadButtonClicked?: ToastClickHandler;

  /** With `linkText` a button of that text, else an icon that leads to the state `linkUiSref`. */
  showLinkButton?: boolean;
  linkText?: string;
  linkUiSref?: StateName | { name: StateName; params?: RouteParams };
  linkButtonTitle?: string;
  onLinkButtonClicked?: ToastClickHandler;

  showCustomButton?: boolean;
  customButtonIcon?: string;
  customButtonText?: string;
  customButtonTitle?: string;
  onCustomButtonClicked?: ToastClickHandler;

  customDropdown?: ToastDropdown;
}

let toasts = 0;

/** One note in the stack. Whoever made it may change it while it shows; once dismissed, it never shows again. */
export class Toast {
  readonly id = `toast_${++toasts}`;
  readonly uniqueKey: string | undefined;
  readonly content$: ObservableValue<ToastContent>;
  isDismissed = false;

  readonly #remove: () => void;
  #timer: ReturnType<typeof setTimeout> | undefined;

  constructor(content: ToastContent, uniqueKey: string | undefined, remove: () => void) {
    this.content$ = new ObservableValue(content);
    this.uniqueKey = uniqueKey;
    this.#remove = remove;
  }

  /** Whether it stays until somebody dismisses it. */
  get isLasting(): boolean {
    return !this.#timer && !this.content$.getValue().showSpinner;
  }

  update(changes: ToastContent): void {
    this.content$.setValue({ ...this.content$.getValue(), ...changes });
  }

  dismiss(): void {
    if (this.isDismissed || this.content$.getValue().onClose?.() === false) return;
    this.isDismissed = true;
    clearTimeout(this.#timer);
    this.#remove();
  }

  /** Dismisses the toast this many milliseconds from now, instead of at an earlier timeout. */
  setToastTimeout(time: number): void {
    clearTimeout(this.#timer);
    this.#timer = setTimeout(() => this.dismiss(), time);
  }
}
