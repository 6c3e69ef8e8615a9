import { pipeline } from 'node:stream/promises';
import { setImmediate } from 'node:timers/promises';
import { CsvError, parse } from 'csv-parse';
import { parse as parseAtOnce } from 'csv-parse/sync';
import type { TextValues } from '@/shared/texts/fillText';
import { Refusal } from '../core/Refusal';
import { withoutDefusing } from '../export/writeCsv';

const mostRows = 50_000;
const mostColumns = 200;

const shape = (delimiter: string) => ({
  delimiter,
  bom: true,
  record_delimiter: ['\r\n', '\n', '\r'],
  relax_column_count: true,
  // A quotation mark within a text is only that.
  relax_quotes: true,
  skip_records_with_empty_values: true,
});

/** Whole lines, and no quoted text that goes on behind them. */
function beginningOf(text: string): string {
  if (text.length <= 50_000) return text;
  const part = text.slice(0, 50_000);
  const isWithinQuotes = part.split('"').length % 2 === 0;
  const whole = isWithinQuotes ? part.slice(0, part.lastIndexOf('"')) : part;
  return whole.slice(0, whole.lastIndexOf('\n') + 1);
}

/** The share of the rows that have the same number of columns, which must be more than one. */
function regularity(text: string, delimiter: string): number {
  try {
    const rows = parseAtOnce(text, shape(delimiter));
    const counts = new Map<number, number>();
    for (const { length } of rows) if (length > 1) counts.set(length, (counts.get(length) ?? 0) + 1);
    return Math.max(0, ...counts.values()) / rows.length;
  } catch {
    return 0;
  }
}

/**
 * Blanks and colons are never guessed, because they also stand in ordinary sentences. If another mark fits as well as
 * the comma, it is taken: then the commas belong to the numbers.
 */
export function guessDelimiter(text: string): string {
  const beginning = beginningOf(text);
  let [best, most] = [',', 0];
  for (const delimiter of ['\t', ';', ',']) {
    const share = regularity(beginning, delimiter);
    if (share > most) [best, most] = [delimiter, share];
  }
  return best;
}

/** In bytes: a few thousandths of a second. A new connection waits for several of them before it has its answer. */
const SLICE = 8 * 1024;

/** Others are served between two slices. */
async function* slicesOf(text: string) {
  const bytes = Buffer.from(text);
  for (let at = 0; at < bytes.length; at += SLICE) {
    yield bytes.subarray(at, at + SLICE);
    await setImmediate();
  }
}

const unreadable = (words?: string, values?: TextValues) => new Refusal('SPREADSHEET_PARSING_ERROR', words, values);

function explain(error: unknown): unknown {
  if (!(error instanceof CsvError)) return error;
  return unreadable(error.code === 'CSV_QUOTE_NOT_CLOSED' ? 'REFUSALS.OPEN_QUOTATION_MARK' : undefined);
}

/** Hands over the rows that hold any text, which may differ in length. */
export async function readTable(text: string, delimiter: string, onRow: (row: string[]) => void): Promise<void> {
  let count = 0;
  await pipeline(slicesOf(text), parse(shape(delimiter)), async (rows: AsyncIterable<string[]>) => {
    for await (const row of rows) {
      if (++count > mostRows) throw unreadable('REFUSALS.TOO_MANY_ROWS', { count: mostRows });
      if (row.length > mostColumns) throw unreadable('REFUSALS.TOO_MANY_COLUMNS', { count: mostColumns });
      // Short texts that come from JSON are held in memory once for all that have them.
      onRow(JSON.parse(JSON.stringify(row.map(withoutDefusing))));
    }
  }).catch(error => {
    throw explain(error);
  });
  if (count === 0) throw unreadable('REFUSALS.EMPTY_TABLE');
}
