/** A spreadsheet would run what begins like a formula; an apostrophe in front makes it text. Numbers stay numbers. */
const defused = (cell: string) => (/^\s*[=+\-@]|^[\t\r]/.test(cell) && !/^-[\d.,]+$/.test(cell) ? `'${cell}` : cell);

export function writeCsv(rows: string[][], { delimiter = ',', quoted = false }): string {
  const write = (cell: string) =>
    quoted || cell.includes(delimiter) || /["\r\n,;\t]/.test(cell) ? `"${cell.replaceAll('"', '""')}"` : cell;
  return rows.map(row => `${row.map(cell => write(defused(cell))).join(delimiter)}\r\n`).join('');
}
