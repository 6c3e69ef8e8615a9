import { globals } from '@/shell/globals';

const serverBase = () => globals.serverUrl.replace(/\/+$/, '');

/** Always an address on the configured server. */
export function getAbsolutePath(path = ''): string {
  const base = serverBase();
  // A foreign host may begin with our name too.
  const isAbsolute = path.startsWith(base) && /^([/?#]|$)/.test(path.slice(base.length));
  return isAbsolute ? path : `${base}/${path.replace(/^\/+/, '')}`;
}

export function isInAppUrl(url: string): boolean {
  const page = globalThis.location?.href ?? serverBase();
  return URL.canParse(url, page) && new URL(url, page).origin === serverBase();
}

/** The file is named by its id or its short id. */
export function fileUrl({
  fileId,
  listId,
  relative,
}: {
  fileId: number | string;
  listId?: number | string | null;
  relative?: boolean;
}): string {
  const list = listId == null ? '' : `/lists/${encodeURIComponent(listId)}`;
  const path = `/api/v1${list}/files/${encodeURIComponent(fileId)}`;
  return relative ? path : getAbsolutePath(path);
}
