import { inflateSync } from 'node:zlib';

/**
 * The words of a PDF that our server wrote. Its text is read once with each font's table, so there is nonsense between
 * them.
 */
export function textOfPdf(bytes: Buffer): string {
  const streams = [...bytes.toString('latin1').matchAll(/stream\n(.*?)\nendstream/gs)].map(([, packed]) =>
    inflateSync(Buffer.from(packed!, 'latin1')).toString('latin1'),
  );
  const hexIn = (text: string) => [...text.matchAll(/<([\da-f ]+)>/g)].map(([, hex]) => hex!);
  const numbersIn = (hex: string) => (hex.match(/[\da-f]{4}/g) ?? []).map(digits => parseInt(digits, 16));
  const drawn = streams
    .flatMap(stream => stream.match(/\[.*] TJ/g) ?? [])
    .flatMap(hexIn)
    .flatMap(numbersIn);
  return streams
    .filter(stream => stream.includes('beginbfrange'))
    .map(table => hexIn(/\[(.*)]/.exec(table)![1]!).map(hex => String.fromCharCode(...numbersIn(hex))))
    .map(letters => drawn.map(glyph => letters[glyph] ?? '').join(''))
    .join('\n');
}
