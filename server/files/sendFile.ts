import { createReadStream } from 'node:fs';
import { Slots } from '@/shared/Slots';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import type { Exchange } from '../http/identifyCaller';
import type { FileRow } from './files';
import { loadSharp } from './loadSharp';
import { pathOf } from './storage';

type Sending = Context & { http: Exchange };

export interface PictureSize {
  w?: number | null;
  h?: number | null;
}

const longestEdge = 4096;
/** Each takes some hundred megabytes, and one of the four threads that also read and write files. */
const conversions = new Slots(2);
/** For progressive pictures, GIF and AVIF, which are unfolded whole, where others pass through in strips. */
const wholeConversions = new Slots(1);
/** Unfolding one takes 18 bytes a pixel, and a file of 2 KB may have any number of them. */
const mostAvifPixels = 50_000_000;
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

async function convert(picture: string | Buffer, { w, h }: PictureSize): Promise<Buffer> {
  const sharp = await loadSharp();
  const image = sharp(picture, { autoOrient: true });
  const { autoOrient, format, isProgressive } = await conversions.run(() => image.metadata());
  const { width, height } = autoOrient;
  const isAvif = format === 'heif';
  if (isAvif && width * height > mostAvifPixels) throw new Refusal('IMAGE_RESIZE_FAILED');
  const filling = Math.max(Math.ceil(w ?? 0) / width, Math.ceil(h ?? 0) / height) || 1;
  const scale = Math.min(filling, longestEdge / Math.max(width, height), 1);
  const scaled = (length: number) => Math.max(Math.round(length * scale), 1);
  const resized = image.resize(scaled(width), scaled(height), { fit: 'fill' }).webp({ quality: 85 });
  const run = () => conversions.run(() => resized.toBuffer());
  return isAvif || isProgressive || format === 'gif' ? wholeConversions.run(run) : run();
}

/**
 * Upright, without its metadata, and just large enough to fill the asked size, as far as that fits inside
 * `longestEdge`. Never stretched or enlarged.
 */
export const resizePicture = (picture: string | Buffer, size: PictureSize): Promise<Buffer> =>
  convert(picture, size).catch(() => Promise.reject(new Refusal('IMAGE_RESIZE_FAILED')));

export async function sendResized(c: Sending, file: FileRow, size: PictureSize): Promise<Buffer> {
  if (!file.isImage) throw new Refusal('FILETYPE_NOT_SUPPORTED');
  const path = prepare(c, file, 'image/webp');
  return path ? resizePicture(path, size) : nothing;
}
