import { stat } from 'node:fs/promises';
import type { FileRecord } from '@/shared/records/entry';
import { loadSharp } from './loadSharp';

const pictureTypes = ['image/jpeg', 'image/png', 'image/apng', 'image/gif', 'image/webp', 'image/avif'];

/**
 * Texts have no signature, so here alone the sender's word counts. Windows with Excel calls a CSV file an Excel file.
 */
const isTextType = (type: string) =>
  /^(text\/[\w.+-]+|application\/(json|xml|vnd\.ms-excel)|image\/svg\+xml)$/.test(type);

async function pictureSize(file: string) {
  const sharp = await loadSharp();
  return sharp(file)
    .metadata()
    .then(({ autoOrient }) => autoOrient)
    .catch(() => null);
}

/** What a file is, told from its content: a page that calls itself a picture is none. */
export async function describeBytes(
  file: string,
  claimedType: string,
): Promise<Pick<FileRecord, 'size' | 'mimetype' | 'isImage' | 'width' | 'height'>> {
  const { fileTypeFromFile } = await import('file-type');
  const sniffed = (await fileTypeFromFile(file).catch(() => undefined))?.mime;
  const believesClaim = isTextType(claimedType) && (!sniffed || sniffed === 'application/xml');
  const mimetype = believesClaim ? claimedType : (sniffed ?? 'application/octet-stream');
  const picture = pictureTypes.includes(mimetype) ? await pictureSize(file) : null;
  const { size } = await stat(file);
  return { size, mimetype, isImage: picture !== null, width: picture?.width ?? null, height: picture?.height ?? null };
}
