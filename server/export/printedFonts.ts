import { createRequire } from 'node:module';

const { resolve } = createRequire(import.meta.url);

type Weight = 'regular' | 'bold';

/** The fonts that every PDF reader has know only Western European letters. */
const letters = (weight: Weight) =>
  resolve(`dejavu-fonts-ttf/ttf/${weight === 'bold' ? 'DejaVuSans-Bold' : 'DejaVuSans'}.ttf`);

const eastAsian = (weight: Weight) =>
  [
    'noto-sans-tc/files/noto-sans-tc-chinese-traditional',
    'noto-sans-sc/files/noto-sans-sc-chinese-simplified',
    'nanum-gothic/files/nanum-gothic-korean',
  ].map(file => resolve(`@fontsource/${file}-${weight === 'bold' ? 700 : 400}-normal.woff`));

/** Everything that `letters` lacks and the others may have. */
const isEastAsian = /[\u1100-\u11ff\u2e80-\ud7ff\uf900-\ufaff\ufe30-\ufe4f\uff00-\uffef]|[\u{20000}-\u{3ffff}]/u;

/** The ascent of `letters`, as a part of the font size. Others stand on the same line only when told so. */
export const ASCENT = 0.928;

/** The library's types lack the font's own object, which tells the letters that it has. */
type Printing = PDFKit.PDFDocument & { _font: { font: { hasGlyphForCodePoint(code: number): boolean } } };

/** Cuts texts into runs of one font each. The large fonts are opened only for a letter that needs them. */
export function printedFonts(pdf: PDFKit.PDFDocument, weight: Weight) {
  const usual = letters(weight);
  const known = new Map<string, string>();

  function fontFor(letter: string): string {
    if (!isEastAsian.test(letter)) return usual;
    const found =
      known.get(letter) ??
      eastAsian(weight).find(file =>
        (pdf.font(file) as Printing)._font.font.hasGlyphForCodePoint(letter.codePointAt(0)!),
      ) ??
      usual;
    known.set(letter, found);
    return found;
  }

  return function runsOf(text: string): { font: string; text: string }[] {
    if (!isEastAsian.test(text)) return [{ font: usual, text }];
    const runs: { font: string; text: string }[] = [];
    for (const letter of text) {
      const font = fontFor(letter);
      const last = runs.at(-1);
      if (last?.font === font) last.text += letter;
      else runs.push({ font, text: letter });
    }
    return runs;
  };
}
