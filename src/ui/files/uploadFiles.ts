import { partition } from 'es-toolkit';
import { describeError } from '@/localization/describeError';
import { joinWords } from '@/localization/joinWords';
import { t } from '@/localization/t';
import type { DeviceFile } from '@/platform/phone/PhoneFiles';
import { isError } from '@/shared/constants/errorCodes';
import type { FileRecord } from '@/shared/records/entry';
import { listen } from '@/shell/dom/listen';
import { ToastService, VoxnikStore } from '@/shell/services';
import { sendFile } from './sendFile';
import { Slots } from '@/shared/Slots';
import { UploadReport } from './UploadReport';

export interface UploadProgress {
  done: number;
  total: number;
  /** From 0 to 1. */
  share: number;
}

export interface UploadOptions {
  /** False leaves the progress to the caller. Failures are always told. */
  showInToast?: boolean;
  onProgress?(progress: UploadProgress): void;
}

/** A browser has six connections to a server, and saves must not wait behind files. */
const slots = /* @__PURE__ */ new Slots(3);
let latestReport: UploadReport | undefined;

const notSupported = (name: string) => t('FILES.UPLOAD.FILETYPE_NOT_SUPPORTED', { name });

function describeFailure(error: unknown, name: string) {
  if (isError(error, 'FILETYPE_NOT_SUPPORTED')) return notSupported(name);
  if (error instanceof Object && 'description' in error) return `${name}: ${describeError(error)}`;
  if (!VoxnikStore().isOnline()) return `${name}: ${t('ACTION_FAILED_DIALOG.FEATURE_NOT_AVAILABLE_OFFLINE')}`;
  return t('FILES.UPLOAD.UNKNOWN_UPLOAD_ERROR', { name });
}

/** Names the files that it leaves out to the person. */
export function keepImages(files: File[]): File[] {
  const [images, others] = partition(files, ({ type }) => type.startsWith('image/'));
  const names = joinWords(others.map(({ name }) => name));
  if (names) ToastService().create({ message: notSupported(names), showOkayButton: true });
  return images;
}

/**
 * The one queue of uploads. It never fails: it gives the records of the files that were stored, in the order of the
 * files, and has told the person of the others.
 */
export async function uploadFiles(
  files: readonly (File | DeviceFile)[],
  uploadUrl: string,
  { showInToast = true, onProgress }: UploadOptions = {},
): Promise<FileRecord[]> {
  if (files.length === 0) return [];
  if (!latestReport || latestReport.isOver) latestReport = new UploadReport();
  const report = latestReport;
  report.start(files.length, showInToast);

  const shares = files.map(() => 0);
  let done = 0;
  function advance(index: number, share: number) {
    shares[index] = share;
    onProgress?.({ done, total: files.length, share: shares.reduce((sum, each) => sum + each) / files.length });
  }

  async function upload(file: File | DeviceFile, index: number) {
    try {
      const records = await slots.run(() => sendFile(file, uploadUrl, share => advance(index, share)));
      report.succeed();
      return records;
    } catch (error) {
      report.fail(describeFailure(error, file.name));
      return [];
    } finally {
      done++;
      advance(index, 1);
    }
  }

  advance(0, 0);
  // Closing the window would cancel uploads that are still running.
  const stopAsking = listen(window, 'beforeunload', event => event.preventDefault());
  return (await Promise.all(files.map(upload)).finally(stopAsking)).flat();
}
