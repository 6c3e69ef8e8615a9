import { getAbsolutePath, isInAppUrl } from '@/platform/url/serverUrls';
import { executePromiseFn } from '@/shell/timing/executePromiseFn';
import { VoxnikMobileFileService, VoxnikStore } from '@/shell/services';

/** In ms, until the answer begins. Receiving a large picture on a slow connection may take longer. */
const TIME_LIMIT = 5000;

/** Documents that can hold scripts. */
const isActiveContent = (type: string) => /html|xml/i.test(type);

/** Only for an address on our server: the token goes along. */
export async function fetchBytes(url: string, signal: AbortSignal): Promise<Blob> {
  const token = await VoxnikStore().accessToken().load();
  const timeLimit = new AbortController();
  const timer = setTimeout(() => timeLimit.abort(), TIME_LIMIT);
  const response = await fetch(url, {
    headers: token ? { authorization: `Bearer ${token}` } : {},
    signal: AbortSignal.any([signal, timeLimit.signal]),
  }).finally(() => clearTimeout(timer));
  if (!response.ok) throw new Error(`The server answered with the status ${response.status}.`);
  return response.blob();
}

function dataUrlOf(blob: Blob) {
  return new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.addEventListener('load', () => resolve(reader.result as string));
    reader.addEventListener('error', () => reject(reader.error));
    reader.readAsDataURL(blob);
  });
}

/** An address that an element can show. Only our server's files are fetched, so the token goes nowhere else. */
export async function fetchDisplayableUrl(src: string, signal: AbortSignal): Promise<string> {
  if (VoxnikMobileFileService.isProvided() && VoxnikMobileFileService().isFileSrc(src))
    return VoxnikMobileFileService().resolveFileSrc(src);
  const url = /^\/(?!\/)/.test(src) ? getAbsolutePath(src) : src;
  if (url.startsWith('blob:') || !isInAppUrl(url)) return url;

  return displayableUrlOf(await executePromiseFn({ fn: () => fetchBytes(url, signal), retries: 1 }));
}

export async function displayableUrlOf(blob: Blob): Promise<string> {
  // An object URL has the app's origin: opened in a tab, an uploaded drawing or page would run as the viewer.
  return isActiveContent(blob.type) ? dataUrlOf(blob) : URL.createObjectURL(blob);
}
