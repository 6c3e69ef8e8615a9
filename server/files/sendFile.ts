import { createReadStream } from 'node:fs';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import type { Exchange } from '../http/identifyCaller';
import type { FileRow } from './files';
import { pathOf } from './storage';

type Sending = Context & { http: Exchange };

export interface PictureSize {
  w?: number | null;
  h?: number | null;
}

const longestEdge = 4096;
const nothing = Buffer.alloc(0);

/** What a browser may show. Above all no script: it would count as the app's own. */
const isShownType = (type: string) => /^(image|audio|video)\/|^application\/pdf$|^text\/html$/.test(type);

function typeToSend({ mimetype }: FileRow): string {
  if (mimetype && isShownType(mimetype)) return mimetype;
  return /^text\/|^application\/(json|xml)$/.test(mimetype ?? '')
    ? 'text/plain; charset=utf-8'
    : 'application/octet-stream';
}

function contentDisposition(kind: 'inline' | 'attachment', fileName: string): string {
  const escape = (mark: string) => `%${mark.charCodeAt(0).toString(16)}`;
  return `${kind}; filename*=UTF-8''${encodeURIComponent(fileName).replaceAll(/['()*]/g, escape)}`;
}

/**
 * Returns the file's path, or null when the browser's copy is good. The browser must ask every time, so that a lost
 * right counts at once; and whatever it shows has no origin and runs no script.
 */
function prepare(c: Sending, file: FileRow, type: string): string | null {
  if (!file.storageKey) throw new Refusal('NOT_FOUND', 'This file is only a link.');
  const etag = `"${file.uuid}"`;
  c.http.reply.type(type).headers({
    etag,
    'cache-control': 'private, no-cache',
    'content-security-policy':
      "sandbox; default-src 'none'; img-src data:; media-src 'self'; style-src 'unsafe-inline'",
  });
  if (c.http.request.headers['if-none-match'] !== etag) return pathOf(c, file.storageKey);
  c.http.reply.code(304);
  return null;
}

/** One range of bytes, by which players seek. Any other wish gets the whole file. */
function askedRange(header: string | undefined, size: number) {
  const [, first, last] = /^bytes=(\d*)-(\d*)$/.exec(header ?? '') ?? [];
  if (!first && !last) return null;
  const start = first ? Number(first) : Math.max(size - Number(last), 0);
  const end = first && last ? Math.min(Number(last), size - 1) : size - 1;
  return start <= end ? { start, end } : null;
}

export function sendFile(c: Sending, file: FileRow, { isDownload = false, type = typeToSend(file) } = {}) {
  const { request, reply } = c.http;
  const path = prepare(c, file, type);
  if (!path) return nothing;
  const range = askedRange(request.headers.range, file.size);
  reply.headers({
    'accept-ranges': 'bytes',
    'content-length': range ? range.end - range.start + 1 : file.size,
    'content-disposition': contentDisposition(isDownload ? 'attachment' : 'inline', file.fileName),
  });
  if (range) reply.code(206).header('content-range', `bytes ${range.start}-${range.end}/${file.size}`);
  return createReadStream(path, range ?? {});
}

/** Upright, without its metadata, and just large enough to fill the asked size. Never stretched or enlarged. */
export async function resizePicture(picture: string | Buffer, { w, h }: PictureSize): Promise<Buffer> {
  const { default: sharp } = await import('sharp');
  const edge = (length?: number | null) => (length ? Math.min(Math.ceil(length), longestEdge) : undefined);
  return sharp(picture, { autoOrient: true })
    .resize({ width: edge(w), height: edge(h), fit: 'outside', withoutEnlargement: true })
    .webp({ quality: 85 })
    .toBuffer()
    .catch(() => Promise.reject(new Refusal('IMAGE_RESIZE_FAILED')));
}

export async function sendResized(c: Sending, file: FileRow, size: PictureSize): Promise<Buffer> {
  if (!file.isImage) throw new Refusal('FILETYPE_NOT_SUPPORTED');
  const path = prepare(c, file, 'image/webp');
  return path ? resizePicture(path, size) : nothing;
}
