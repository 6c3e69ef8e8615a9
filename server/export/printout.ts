import { buffer } from 'node:stream/consumers';
import { atOnce } from '../core/atOnce';
import { ASCENT, printedFonts } from './printedFonts';

/** One entry as it is printed. */
export interface Item {
  title: string;
  /** Undefined where no box is drawn. */
  isDone?: boolean;
  details: [label: string, text: string][];
  steps: { text: string; checked: boolean }[];
}

export const stepAsText = ({ text, checked }: Item['steps'][number]) => `[${checked ? 'x' : ' '}] ${text}`;

export function asPlainText({ title, isDone, details, steps }: Item): string {
  const indented = (line: string) => `    ${line.replaceAll('\n', '\n    ')}`;
  return [
    isDone === undefined ? title : stepAsText({ text: title, checked: isDone }),
    ...[...details.map(([label, text]) => `${label}: ${text}`), ...steps.map(stepAsText)].map(indented),
  ].join('\n');
}

const margin = 56;
const indent = 20;
const colors = { text: '#222222', quiet: '#5c6168', rule: '#dfe3e8' };

/**
 * Laying out a stretch without a break takes the square of its length (50,000 letters: 15 s), so a text is laid out in
 * pieces of at most 1,000 letters. They end with a line or a word wherever they can.
 */
const piecesOf = (text: string) => text.match(/.{1,1000}$|.{0,1000}\n(?!$)|.{1,1000}\s|.{1,1000}/gsu) ?? [' '];

/** Of a long list, it waits for `pause` now and then. */
export async function asPdf(title: string, items: Iterable<Item>, pause?: () => Promise<void>): Promise<Buffer> {
  const { default: Document } = await import('pdfkit');
  // The cache would halve the time, but keeps every layout that was tried: 5 KB for each letter of a long word.
  const pdf = new Document({ size: 'A4', margin, info: { Title: title }, fontLayoutCache: false });
  const bytes = buffer(pdf);
  const right = pdf.page.width - margin;
  const [regular, bold] = [printedFonts(pdf, 'regular'), printedFonts(pdf, 'bold')];

  let lastPause = performance.now();
  async function pauseNowAndThen() {
    if (performance.now() - lastPause < atOnce.time) return;
    await pause?.();
    lastPause = performance.now();
  }

  async function row(text: string, left: number, size: number, color: string, isChecked?: boolean, runsOf = regular) {
    if (pdf.y + size * 3 > pdf.page.height - margin) pdf.addPage();
    if (isChecked !== undefined) {
      const [x, y, edge] = [left, pdf.y + 1, size - 1];
      pdf.lineWidth(0.8).roundedRect(x, y, edge, edge, 2).stroke(colors.quiet);
      if (isChecked)
        pdf
          .path(`M${x + edge * 0.22} ${y + edge / 2}l${edge * 0.2} ${edge * 0.22}l${edge * 0.38} ${-edge * 0.46}`)
          .stroke(color);
    }
    const start = isChecked === undefined ? left : left + size + 9;
    pdf.fontSize(size).fillColor(color).x = start;
    const pieces = piecesOf(text);
    for (const [index, piece] of pieces.entries()) {
      const runs = runsOf(piece);
      for (const [at, run] of runs.entries()) {
        const continued = at < runs.length - 1 || (index < pieces.length - 1 && !piece.endsWith('\n'));
        pdf.font(run.font).text(run.text, { width: right - start, lineGap: 2, baseline: -ASCENT * size, continued });
      }
      await pauseNowAndThen();
    }
    pdf.y += 2;
  }

  await row(title, margin, 18, colors.text, undefined, bold);
  pdf.moveDown(0.4);
  for (const { title, isDone, details, steps } of items) {
    await row(title, margin, 11, colors.text, isDone);
    for (const [label, text] of details) await row(`${label}: ${text}`, margin + indent, 9, colors.quiet);
    for (const { text, checked } of steps) await row(text, margin + indent, 9, colors.text, checked);
    pdf
      .lineWidth(0.5)
      .moveTo(margin, pdf.y + 3)
      .lineTo(right, pdf.y + 3)
      .stroke(colors.rule);
    pdf.y += 10;
  }
  pdf.end();
  return bytes;
}
