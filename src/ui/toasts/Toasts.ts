import { ObservableValue } from '@/shell/ObservableValue';
import { Toast, type ToastContent } from './Toast';

export interface ToastOptions extends ToastContent {
  /** In milliseconds. Without it the toast stays until it is dismissed. */
  timeout?: number;
  /** While a toast with this key shows, `create` returns it unchanged. */
  uniqueKey?: string;
  renderOnTop?: boolean;
}

/** The one list of the toasts on show, from the top of the stack down. */
export class Toasts {
  readonly DEFAULT = '';
  readonly WARNING = 'warning';
  readonly ERROR = 'error';
  readonly SUCCESS = 'success';

  readonly #shown$ = new ObservableValue<readonly Toast[]>([]);

  /** Read in a component's markup, it subscribes that component. */
  getAll(): readonly Toast[] {
    return this.#shown$.getValue();
  }

  hasLasting(): boolean {
    return this.getAll().some(toast => toast.isLasting);
  }

  create({ timeout, uniqueKey, renderOnTop, ...content }: ToastOptions): Toast {
    const shown = this.getAll();
    const twin = uniqueKey && shown.find(toast => toast.uniqueKey === uniqueKey);
    if (twin) return twin;

    const remove = () => this.#shown$.setValue(this.getAll().filter(other => other !== toast));
    const toast: Toast = new Toast(content, uniqueKey, remove);
    if (typeof timeout === 'number') toast.setToastTimeout(timeout);
    this.#shown$.setValue(renderOnTop ? [toast, ...shown] : [...shown, toast]);
    return toast;
  }

  /** Shows a spinner until the promise has settled, and then settles like it. */
  createSpinner<T>(promise: Promise<T>, options?: ToastOptions): Promise<T> {
    const toast = this.create({ showSpinner: true, onClick: false, ...options });
    return promise.finally(() => toast.dismiss());
  }
}
