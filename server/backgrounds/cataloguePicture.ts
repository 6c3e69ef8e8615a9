import { loadSharp } from '../files/loadSharp';
import { type PictureSize, resizePicture } from '../files/sendFile';
import { drawings } from './drawings';

const rendered = new Map<string, Promise<Buffer>>();

/** Up to this size a picture is drawn small at once, so that a picker full of tiles opens quickly. */
const previewSize = { width: 480, height: 300 };

async function render(svg: string, isPreview: boolean): Promise<Buffer> {
  const sharp = await loadSharp();
  const image = sharp(Buffer.from(svg));
  if (isPreview) image.resize({ ...previewSize, withoutEnlargement: true });
  // Lossy coding would lay visible bands across the soft skies. More effort would make the files a third smaller, but
  // takes three times as long, and on a slow server the page gives up before.
  return image.removeAlpha().webp({ lossless: true, effort: 0 }).toBuffer();
}

/** A picture of the catalogue as WebP, drawn when it is first asked for; undefined for any other file. */
export function cataloguePicture(fileId: string, size?: PictureSize): Promise<Buffer> | undefined {
  const draw = drawings.get(fileId);
  if (!draw) return undefined;
  const { w, h } = size ?? {};
  const isPreview = !!(w || h) && (w ?? 0) <= previewSize.width && (h ?? 0) <= previewSize.height;
  const key = `${fileId} ${isPreview}`;
  const picture = rendered.get(key) ?? render(draw(), isPreview);
  rendered.set(key, picture);
  return size ? picture.then(bytes => resizePicture(bytes, size)) : picture;
}
