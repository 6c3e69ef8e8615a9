import { voxnikIsOnMobile } from '@/shell/device/device';
import type { Size } from './MapNode';

/** In px. If a picture is larger, browsers return an empty one without an error. Phones allow less. */
const LONGEST_SIDE = 16_384;
const mostPixels = () => (voxnikIsOnMobile ? 2 ** 24 : 2 ** 26);

/** A white picture as a data URL. One that would be too large for the browser is drawn smaller. */
export function drawMapImage({ width, height }: Size, draw: (context: CanvasRenderingContext2D) => void): string {
  const canvas = document.createElement('canvas');
  const scale = Math.min(1, LONGEST_SIDE / width, LONGEST_SIDE / height, Math.sqrt(mostPixels() / (width * height)));
  canvas.width = Math.floor(width * scale);
  canvas.height = Math.floor(height * scale);
  const context = canvas.getContext('2d')!;
  context.scale(scale, scale);
  context.fillStyle = '#fff';
  context.fillRect(0, 0, width, height);
  draw(context);
  return canvas.toDataURL('image/png');
}

/** Lines narrower than `width`. A longer word has a line of its own; an empty text has one line. */
export function wrapWords(context: Pick<CanvasRenderingContext2D, 'measureText'>, text: string, width: number) {
  const [first = '', ...others] = text.trim().split(/\s+/);
  const lines = [first];
  for (const word of others) {
    const longer = `${lines.at(-1)} ${word}`;
    if (context.measureText(longer).width < width) lines[lines.length - 1] = longer;
    else lines.push(word);
  }
  return lines;
}
