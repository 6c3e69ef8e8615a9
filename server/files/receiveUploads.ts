/*
 * Takes in the files of a request, sent either as a multipart form or as base64 in the body. Both
 * sources yield the same kind of part, one at a time, and each is stored before its type is told
 * from the bytes on the disk. Only when all parts have succeeded does receiveUploads hand them to
 * the caller's keep, which makes the records. Whatever the outcome, every stored key then goes
 * through dropUnusedBytes.
 */
import { Readable } from 'node:stream';
import { getReadableFileSize } from '@/shared/numbers/getReadableFileSize';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { count, isRecord, listOf, nullable, text } from '../core/shapes';
import type { Exchange } from '../http/identifyCaller';
import { checked } from '../http/readInput';
import { describeBytes } from './describeBytes';
import { dropUnusedBytes, pathOf, storeBytes } from './storage';

type Uploading = Context & { http: Exchange; uncheckedBody: unknown };

export type Received = Awaited<ReturnType<typeof describeBytes>> & { fileName: string; storageKey: string };

interface Arriving {
  fileName: string;
  claimedType: string;
  /**
   * The form parser sets truncated when it cuts a file at its limit. Pasted files never have it,
   * since decoded throws instead.
   */
  bytes: Readable & { truncated?: boolean };
}

const filesPerRequest = 20;

const incomplete = () => new Refusal('BAD_REQUEST', 'REFUSALS.FILE_IS_INCOMPLETE');
const tooLarge = (c: Context) =>
  new Refusal('BAD_REQUEST', 'REFUSALS.FILE_IS_TOO_LARGE', { size: getReadableFileSize(c.settings.maxUpload) });

/** Without folders and invisible characters, which could disguise its ending. */
export const cleanFileName = (name: string): string =>
  name
    .replace(/^.*[/\\]/s, '')
    .slice(-255)
    .replaceAll(/[\p{Cc}\p{Cs}\p{Bidi_Control}]/gu, '')
    .trim() || 'file';

/**
 * The parser comes to the next part only when this one has been read to its end.
 */
async function* formParts({ http }: Uploading): AsyncGenerator<Arriving> {
  const limits = { files: filesPerRequest, fields: filesPerRequest };
  for await (const part of http.request.files({ limits }))
    yield { fileName: part.filename, claimedType: part.mimetype, bytes: part.file };
}

/** A multiple of four, so that each piece stands for whole bytes. Others are served between two of them. */
const charactersPerPiece = 1024 ** 2;

function* decoded(call: Uploading, base64: string, promisedSize: number): Generator<Buffer> {
  let size = 0;
  let rest = '';
  for (let at = 0; at < base64.length; at += charactersPerPiece) {
    const piece = rest + base64.slice(at, at + charactersPerPiece).replaceAll(/\s+/g, '');
    // Buffer.from would silently skip foreign characters and so change the file. Both base64
    // alphabets pass, with + and / or with - and _.
    if (/[^\w+/=-]/.test(piece)) throw new Refusal('BAD_REQUEST', 'The file is not written in base64.');
    const isLast = at + charactersPerPiece >= base64.length;
    // Removing line breaks can leave a piece that is no multiple of four. Of 1048576 characters
    // with one CRLF, 1048574 remain: 1048572 are decoded and 2 wait in rest for the next piece.
    // The last piece is decoded whole, padded or not.
    const whole = isLast ? piece.length : piece.length - (piece.length % 4);
    rest = piece.slice(whole);
    const bytes = Buffer.from(piece.slice(0, whole), 'base64');
    size += bytes.length;
    // Checked before the yield, so the piece that exceeds the limit is never written.
    if (size > call.settings.maxUpload) throw tooLarge(call);
    yield bytes;
  }
  // 10 bytes where 11 were promised are refused. A missing size counts as 0 and refuses nothing.
  if (size < promisedSize) throw incomplete();
}

function* pastedParts(call: Uploading): Generator<Arriving> {
  const { files } = checked(call.uncheckedBody, { files: listOf(isRecord) });
  if (files.length > filesPerRequest) throw new Refusal('BAD_REQUEST', 'REFUSALS.TOO_MANY_FILES');
  for (const given of files) {
    const shape = { data: text(Infinity), mimetype: nullable(text(255)), size: nullable(count) };
    const { data, mimetype, size, fileName } = checked(given, { ...shape, fileName: nullable(text(1000)) });
    const base64 = data.replace(/^data:[^,]*,/, '');
    // image/png gives Clipboard.png; image/svg+xml does not match and gives plain Clipboard.
    const ending = /\/(\w{2,4})$/.exec(mimetype ?? '')?.[0].replace('/', '.') ?? '';
    const bytes = Readable.from(decoded(call, base64, size ?? 0));
    yield { fileName: fileName ?? `Clipboard${ending}`, claimedType: mimetype ?? '', bytes };
  }
}

/** Only a failing disk is the server's own fault. */
function failureToTell(error: unknown): unknown {
  // Refusals and failed system calls pass unchanged, and a full disk or quota gets its own words.
  // Anything else, such as a connection cut off midway, counts as an incomplete file.
  const { code, syscall } = error as NodeJS.ErrnoException;
  if (code !== 'ENOSPC' && code !== 'EDQUOT') return error instanceof Refusal || syscall ? error : incomplete();
  console.error(error);
  return new Refusal('UNKNOWN_ERROR', 'REFUSALS.SERVER_IS_FULL');
}

/** Takes in a request's files, all or none. Bytes to which `keep` gives no record are removed again. */
export async function receiveUploads<Result>(call: Uploading, keep: (received: Received[]) => Result): Promise<Result> {
  const storageKeys: string[] = [];
  const received: Received[] = [];
  try {
    try {
      for await (const part of call.http.request.isMultipart() ? formParts(call) : pastedParts(call)) {
        const storageKey = await storeBytes(call, part.bytes);
        // Noted before the checks below, so that a part which fails them is removed too.
        storageKeys.push(storageKey);
        if (part.bytes.truncated) throw tooLarge(call);
        const description = await describeBytes(pathOf(call, storageKey), part.claimedType);
        received.push({ ...description, storageKey, fileName: cleanFileName(part.fileName ?? '') });
      }
    } catch (error) {
      // A browser listens to the answer only when it has sent everything.
      call.http.request.raw.unpipe().resume();
      throw failureToTell(error);
    }
    if (!received.length) throw new Refusal('MISSING_PARAMETERS', 'No file was sent.');
    // keep must make its records before it returns: its result is not awaited here, so the cleanup
    // below would run ahead of a promise.
    return keep(received);
  } finally {
    for (const storageKey of storageKeys) dropUnusedBytes(call, storageKey);
  }
}
