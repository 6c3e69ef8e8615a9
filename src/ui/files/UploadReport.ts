import { t } from '@/localization/t';
import { ToastService } from '@/shell/services';
import type { Toast } from '../toasts/Toast';

const SUCCESS_TIME = 2000;

/** Counts the uploads that run at the same time, wherever they began: one toast for progress, one for what failed. */
export class UploadReport {
  #started = 0;
  #succeeded = 0;
  #failures: string[] = [];
  #progressToast: Toast | undefined;
  #failureToast: Toast | undefined;

  get isOver(): boolean {
    return this.#succeeded + this.#failures.length === this.#started;
  }

  start(count: number, showInToast: boolean): void {
    this.#started += count;
    if (showInToast) this.#progressToast ??= ToastService().create({ showSpinner: true, onClick: false });
    this.#showProgress();
  }

  succeed(): void {
    this.#succeeded++;
    this.#showProgress();
  }

  fail(reason: string): void {
    const count = this.#failures.push(reason);
    if (!this.#failureToast || this.#failureToast.isDismissed)
      this.#failureToast = ToastService().create({ type: 'error', showOkayButton: true });
    this.#failureToast.update({
      title: t(count > 1 ? 'FILES.UPLOAD.UPLOADS_FAILED' : 'FILES.UPLOAD.UPLOAD_FAILED', { count }),
      message: this.#failures.join('\n'),
    });
    this.#showProgress();
  }

  #showProgress() {
    const toast = this.#progressToast;
    if (!toast) return;
    if (!this.isOver) return toast.update({ title: this.#runningTitle() });
    if (this.#succeeded === 0) return toast.dismiss();
    toast.update({ type: 'success', showSpinner: false, onClick: undefined, title: this.#successTitle() });
    toast.setToastTimeout(SUCCESS_TIME);
  }

  #runningTitle() {
    if (this.#started === 1) return t('FILES.UPLOAD.UPLOADING_FILE');
    const queue = `${this.#succeeded + this.#failures.length + 1}/${this.#started}`;
    return t('FILES.UPLOAD.UPLOADING_QUEUE', { queue });
  }

  #successTitle() {
    if (this.#succeeded > 1) return t('FILES.UPLOAD.UPLOADS_COMPLETE', { count: this.#succeeded });
    return t(this.#failures.length > 0 ? 'FILES.UPLOAD.ONE_UPLOAD_COMPLETE' : 'FILES.UPLOAD.UPLOAD_COMPLETE');
  }
}
