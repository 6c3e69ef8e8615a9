import type { CsvOptions, CsvPreview } from '@/shared/requests/integrationRequests';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import { limitOfField, textLimits } from '@/shared/text/textLimits';
import { Refusal } from '../core/Refusal';
import type { ImportedEntry, ImportedField } from './buildImportedList';
import { type ColumnType, createColumn, type Formats } from './createColumn';
import { guessDelimiter, readTable } from './readTable';

interface Column extends ColumnType {
  name: string;
  /** Its place in the rows. */
  index: number;
  isPrimary: boolean;
}

const cellOf = (row: readonly string[], { index }: Column) => row[index]?.trim() ?? '';

/** A table with its delimiter and columns found. Preview and import both come from here, so they cannot differ. */
export interface ReadCsv {
  delimiter: string;
  columns: Column[];
  rows: string[][];
}

/** Every column needs a name of its own. */
function nameFor(given: string, index: number, taken: Set<string>): string {
  const name = given.trim().slice(0, textLimits.name - 10) || `Column ${index + 1}`;
  let free = name;
  for (let copy = 2; taken.has(free); copy++) free = `${name} (${copy})`;
  taken.add(free);
  return free;
}

export async function readCsv(options: Omit<CsvOptions, 'importMethod'>, formats: Formats): Promise<ReadCsv> {
  const { csvString, shouldUseFirstRowAsHeader } = options;
  const delimiter = options.delimiter === 'automatic' ? guessDelimiter(csvString) : options.delimiter;
  let header: string[] | undefined = shouldUseFirstRowAsHeader ? undefined : [];
  const rows: string[][] = [];
  const seen: ReturnType<typeof createColumn>[] = [];
  await readTable(csvString, delimiter, row => {
    for (let index = seen.length; index < row.length; index++) seen.push(createColumn(formats));
    if (!header) return void (header = row);
    rows.push(row);
    row.forEach((cell, index) => seen[index]!.see(cell));
  });

  // Spreadsheets like to write empty columns behind the last.
  const used = seen
    .map((column, index) => ({ column, index, given: header?.[index] ?? '' }))
    .filter(({ column, given }) => column.isFilled() || given.trim());
  const primary = used.find(({ column }) => column.isFilled() && !column.type()) ?? used[0];
  const taken = new Set<string>();
  const columns = used.map(({ column, index, given }): Column => {
    const isPrimary = index === primary?.index;
    const type = (isPrimary ? undefined : column.type()) ?? column.textType();
    const name = nameFor(given, index, taken);
    const limit = limitOfField({ isPrimary });
    if (column.longest() > limit)
      throw new Refusal('SPREADSHEET_PARSING_ERROR', 'REFUSALS.CELL_IS_TOO_LONG', { column: name, limit });
    return { ...type, name, index, isPrimary };
  });
  return { delimiter, columns, rows };
}

const exampleRows = 10;

const mainPart = (value: object | null): unknown => (value ? Object.values(value)[0] : null);

export function previewOf({ delimiter, columns, rows }: ReadCsv, name: string): CsvPreview {
  return {
    name,
    delimiter,
    header: columns.map(({ name, isPrimary, categoryName, elementData }) => {
      const { id, elementDataDefaults } = elementCategoryByName(categoryName);
      return {
        name,
        isPrimary,
        elementcategory: id,
        elementcategoryName: categoryName,
        elementData: { ...elementDataDefaults, ...elementData },
      };
    }),
    exampleData: rows
      .slice(0, exampleRows)
      .map(row => Object.fromEntries(columns.map(each => [each.name, mainPart(each.read(cellOf(row, each)))]))),
  };
}

/** The primary field comes first in every list; the others follow in the table's order. */
export const fieldsOf = ({ columns }: ReadCsv): ImportedField[] =>
  columns
    .toSorted((a, b) => Number(b.isPrimary) - Number(a.isPrimary))
    .map(({ name, index, categoryName, elementData }) => ({ key: String(index), name, categoryName, elementData }));

export function* entriesOf({ columns, rows }: ReadCsv): Generator<ImportedEntry> {
  for (const row of rows) {
    const filled = columns.filter(column => cellOf(row, column));
    yield { values: Object.fromEntries(filled.map(each => [each.index, each.read(cellOf(row, each))!])) };
  }
}
