/**
 * A spreadsheet would run what begins like a formula; an apostrophe in front makes it text. Numbers stay numbers. What has
 * apostrophes there gets one more, since an import takes one off.
 */
const defused = (cell: string) => (/^'*(\s*[=+\-@]|[\t\r])/.test(cell) && !/^-[\d.,]+$/.test(cell) ? `'${cell}` : cell);

/** The cell as it was before it was written. */
export const withoutDefusing = (cell: string): string => cell.replace(/^'(?='*(\s*[=+\-@]|[\t\r]))/, '');

export function writeCsv(rows: string[][], { delimiter = ',', quoted = false }): string {
  const write = (cell: string) =>
    quoted || cell.includes(delimiter) || /["\r\n,;\t]/.test(cell) ? `"${cell.replaceAll('"', '""')}"` : cell;
  return rows.map(row => `${row.map(cell => write(defused(cell))).join(delimiter)}\r\n`).join('');
}
