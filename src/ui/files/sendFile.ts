import type { DeviceFile } from '@/platform/phone/PhoneFiles';
import { getAbsolutePath } from '@/platform/url/serverUrls';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import type { FileRecord } from '@/shared/records/entry';
import { globals } from '@/shell/globals';
import { VoxnikMobileFileService, VoxnikStore } from '@/shell/services';

type OnProgress = (share: number) => void;

/** In ms. An upload has no time limit, but is cancelled when nothing was sent for this long. */
const LONGEST_SILENCE = 60_000;

async function sendFromPage(file: File, url: string, onProgress: OnProgress): Promise<FileRecord[]> {
  const token = await VoxnikStore().accessToken().load();
  const form = new FormData();
  form.append('file', file);

  // `fetch` does not tell how much it has sent.
  const request = new XMLHttpRequest();
  request.open('POST', url);
  request.responseType = 'json';
  request.setRequestHeader('voxnik-client-version', globals.version);
  request.setRequestHeader('voxnik-app-type', globals.appType);
  if (token) request.setRequestHeader('authorization', `Bearer ${token}`);
  request.upload.addEventListener('progress', ({ loaded, total }) => total > 0 && onProgress(loaded / total));
  let silence: ReturnType<typeof setTimeout> | undefined;
  await new Promise((resolve, reject) => {
    function expectProgress() {
      clearTimeout(silence);
      silence = setTimeout(() => {
        reject(VoxnikErrorCodes.TIMEOUT);
        request.abort();
      }, LONGEST_SILENCE);
    }
    request.upload.addEventListener('progress', expectProgress);
    request.addEventListener('loadend', resolve);
    expectProgress();
    request.send(form);
  }).finally(() => clearTimeout(silence));

  if (request.status < 300 && Array.isArray(request.response)) return request.response;
  throw request.response?.error ?? new Error(`The upload ended with the status ${request.status}.`);
}

function sendFromDevice(file: DeviceFile, uploadUrl: string, onProgress: OnProgress): Promise<FileRecord[]> {
  const { uri: fileUri, name: fileName, type: mimeType } = file;
  const upload = VoxnikMobileFileService().uploadFile({ fileUri, fileName, mimeType, uploadUrl });
  upload.onProgress(onProgress);
  return upload.promise.then(
    answer => answer.data,
    failure => Promise.reject(failure?.data?.error ?? failure),
  );
}

/** Sends one file, with the token of this moment and only ever to our server. A refusal fails with its error record. */
export function sendFile(file: File | DeviceFile, uploadUrl: string, onProgress: OnProgress): Promise<FileRecord[]> {
  const url = getAbsolutePath(uploadUrl);
  return file instanceof File ? sendFromPage(file, url, onProgress) : sendFromDevice(file, url, onProgress);
}
