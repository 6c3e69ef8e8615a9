import { t } from '@/localization/t';
import type { FileRecord } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { ToastService } from '@/shell/services';
import { keepImages, uploadFiles, type UploadProgress } from './uploadFiles';

type UploadUrl = string | false | null | undefined;

export interface DropZoneOptions {
  /** Without an address, nothing is uploaded. */
  getUploadUrl(fileItems: File[]): UploadUrl | Promise<UploadUrl>;
  /**
   * The callback of the moment when the files arrived is used, so that they go where they were dropped. It may be
   * called after the zone is gone. `fileItems` is the very array that `getUploadUrl` was given.
   */
  onUploadComplete(uploadedFiles: FileRecord[], fileItems: File[]): unknown;
  imageOnly?: boolean;
  showInToast?: boolean;
}

/** How long a finished upload stays in sight. */
const AFTERGLOW = 1000;

/** Takes the files that were dropped on a zone or pasted beside it. */
export function createDropZone(scope: Scope, options: { readonly current: DropZoneOptions }) {
  const upload$ = new ObservableValue<(UploadProgress & { isPaste: boolean }) | null>(null);
  let isTakingDrop = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  scope.add(() => clearTimeout(timer));

  async function take(given: File[], isPaste: boolean) {
    const { getUploadUrl, onUploadComplete, imageOnly, showInToast } = options.current;
    const files = imageOnly ? keepImages(given) : given;
    const url = files.length > 0 && (await getUploadUrl(files));
    if (!url) return;

    function onProgress(progress: UploadProgress) {
      clearTimeout(timer);
      upload$.setValue({ ...progress, isPaste });
      if (progress.done === progress.total) timer = setTimeout(() => upload$.setValue(null), AFTERGLOW);
    }
    await onUploadComplete(await uploadFiles(files, url, { showInToast, onProgress }), files);
  }

  return {
    upload$: upload$.readOnly(),
    paste: (files: File[]) => take(files, true),
    async drop(files: File[]) {
      if (isTakingDrop) {
        ToastService().create({
          type: 'error',
          message: t('FILES.UPLOAD.WAIT_FOR_OTHER_UPLOADS'),
          showOkayButton: true,
        });
        return;
      }
      isTakingDrop = true;
      await take(files, false).finally(() => (isTakingDrop = false));
    },
  };
}
