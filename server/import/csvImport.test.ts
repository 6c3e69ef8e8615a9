import { setImmediate } from 'node:timers/promises';
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { expect, test } from 'vitest';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { dateFormats, decimalFormats } from '@/shared/constants/formats';
import { newUuid } from '@/shared/uuid';
import { maskFor } from '../entries/entriesAsSeenBy';
import { entriesOf, forgetEntries } from '../entries/HeldEntries';
import { schemaOf } from '../fields/schemaOf';
import { valueAsText } from '../export/valueAsText';
import { useTestServer } from '../testing/useTestServer';
import type { Formats } from './createColumn';
import { previewOf, readCsv } from './readCsv';

const { DECIMAL_COMMA, DECIMAL_POINT } = decimalFormats;
const american: Formats = { dateFormat: dateFormats.MDY_SLASH, decimalFormat: DECIMAL_POINT, timezone: 'UTC' };
const german = { dateFormat: dateFormats.DMY_DOT, decimalFormat: DECIMAL_COMMA, timezone: 'UTC' };

const day = (text: string) => `${text}T00:00:00.000Z`;

/** The cells of the column "X" beside a title. */
async function readColumn(cells: string[], formats = american) {
  const csvString = ['T\tX', ...cells.map(cell => `t\t${cell}`)].join('\n');
  const read = await readCsv({ csvString, delimiter: '\t', shouldUseFirstRowAsHeader: true }, formats);
  const { header, exampleData } = previewOf(read, '');
  return { ...header[1], values: exampleData.map(row => row.X) };
}

test.each([
  ['1,200.5 and -3 are numbers', ['1,200.5', '', '-3'], american, 'Number', [1200.5, null, -3]],
  ['a single comma shows how the others are meant', ['1.234', '12,5'], american, 'Number', [1234, 12.5]],
  ['1.234 is read in the own format', ['1.234'], german, 'Number', [1234]],
  ['digits with a leading zero stay as they are', ['12345', '01234'], american, 'Textfield', ['12345', '01234']],
  ['one word keeps a column of numbers a text', ['1', '2', 'n/a'], american, 'Textfield', ['1', '2', 'n/a']],
  ['a code is no amount of rand', ['R1', 'R2'], american, 'Textfield', ['R1', 'R2']],
  [
    'a day above twelve decides the order',
    ['01/02/2026', '31/01/2026'],
    american,
    'Date',
    [day('2026-02-01'), day('2026-01-31')],
  ],
  ['01/02 is read in the own order', ['01/02/2026'], american, 'Date', [day('2026-01-02')]],
  ['dots begin with the day', ['01.02.2026'], american, 'Date', [day('2026-02-01')]],
  ['months may be words', ['April 15, 2026 4:47 PM'], american, 'Date', ['2026-04-15T16:47:00.000Z']],
  ['a day that does not exist is a text', ['30.02.2026'], german, 'Textfield', ['30.02.2026']],
  ['a version is no date', ['1.2.10', '1.2.11'], german, 'Textfield', ['1.2.10', '1.2.11']],
])('%s', async (_, cells, formats, elementcategoryName, values) => {
  expect(await readColumn(cells, formats)).toMatchObject({ elementcategoryName, values });
});

test('amounts of one currency become a currency field, and of two a text', async () => {
  const { elementData } = await readColumn(['$1,200.50', '-$3']);
  expect(elementData).toMatchObject({ format: { name: 'currency' }, currencyFormat: { symbol: '$' } });
  expect(await readColumn(['12,50 €', '3 €'])).toMatchObject({ values: [12.5, 3] });
  expect(await readColumn(['$1', '€1'])).toMatchObject({ elementcategoryName: 'Textfield' });
});

test.each([
  ['a,b\n1,2', ',', ['a', 'b']],
  ['Name;Price\nTea;1,50\nMilk;0,99', ';', ['Name', 'Price']],
  ['1,50;2,50\n3,50;4,50', ';', ['1,50', '2,50']],
  ['a\tb\n"x, y\nz"\t2', '\t', ['a', 'b']],
  ['Buy milk\nCall: Ann', ',', ['Buy milk']],
])('the delimiter of %j is found', async (csvString, delimiter, names) => {
  const read = await readCsv({ csvString, delimiter: 'automatic', shouldUseFirstRowAsHeader: true }, american);
  expect(read.delimiter).toBe(delimiter);
  expect(read.columns.map(({ name }) => name)).toEqual(names);
});

test('an import makes exactly the list that its preview shows', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann', { appType: 'base' });
  const csvString = [
    '\uFEFFNo,Name,Name,,Due,',
    '1,"Plan, then ""build""",x,loose 5" pipe,01/15/2026,',
    ',,,,,',
    '2,"Two\nlines",,,,,more',
  ].join('\r\n');
  const options = { importMethod: 'csv', csvString, delimiter: 'automatic', shouldUseFirstRowAsHeader: true } as const;
  const params = { workspaceAllId: ann.folder.id };
  const preview = await ann.call('POST workspaces/:workspaceAllId/lists/import/csv/preview', {
    params,
    body: { ...options, name: 'Plan.csv' },
  });
  expect(preview).toMatchObject({ name: 'Plan', delimiter: ',' });
  expect(preview.header.map(each => [each.name, each.elementcategoryName, each.isPrimary])).toEqual([
    ['No', 'Number', false],
    ['Name', 'Textfield', true],
    ['Name (2)', 'Textfield', false],
    ['Column 4', 'Textfield', false],
    ['Due', 'Date', false],
    ['Column 7', 'Textfield', false],
  ]);

  const uuid = newUuid();
  const list = await ann.call('POST workspaces/:workspaceAllId/lists/import/csv', {
    params,
    body: { ...options, delimiter: preview.delimiter, list: { name: preview.name, uuid } },
  });
  expect(list).toMatchObject({ uuid, name: 'Plan', isBuilding: false });
  const schema = schemaOf(server.context, list.id);
  expect(schema.elements.map(field => [field.name, elementCategoryOf(field)!.name])).toEqual([
    ['Name', 'Textfield'],
    ['No', 'Number'],
    ['Name (2)', 'Textfield'],
    ['Column 4', 'Textfield'],
    ['Due', 'Date'],
    ['Column 7', 'Textfield'],
  ]);
  const formats = { ...american, timezone: 'Europe/Berlin', timeFormat: 'HH:mm' };
  const rows = entriesOf(server.context, list.id)
    .inOrder(null, schema)
    .map(entry => schema.elements.map(field => valueAsText(entry, field, formats)));
  expect(rows).toEqual([
    ['Plan, then "build"', '1.00', 'x', 'loose 5" pipe', '01/15/2026', ''],
    ['Two\nlines', '2.00', '', '', '', 'more'],
  ]);
});

test.each([
  ['grades', (cell: number) => `A${cell % 9}`],
  ['codes', (cell: number) => `K${100_000 + cell}`],
])('an imported table of %s takes no more memory than is counted', async (_, textOf) => {
  setFlagsFromString('--expose-gc');
  const collectGarbage: () => void = runInNewContext('gc');
  const server = await useTestServer();
  const ann = await server.register('Ann', { appType: 'base' });
  const row = (cellAt: (column: number) => string) => Array.from({ length: 100 }, (_, column) => cellAt(column)).join();
  const rows = Array.from({ length: 500 }, (_, index) => row(column => textOf(index * 100 + column)));
  const { id } = await ann.call('POST workspaces/:workspaceAllId/lists/import/csv', {
    params: { workspaceAllId: ann.folder.id },
    body: {
      importMethod: 'csv',
      csvString: [row(column => `Column ${column}`), ...rows].join('\n'),
      delimiter: ',',
      shouldUseFirstRowAsHeader: true,
      list: { name: 'Wide', uuid: newUuid() },
    },
  });

  const heapUsed = async () => {
    // What has just ended is let go some turns later.
    for (let turn = 0; turn < 5; turn++) {
      await setImmediate();
      collectGarbage();
    }
    return process.memoryUsage().heapUsed;
  };
  for (const _ of ['written', 'read']) {
    const { size } = entriesOf(server.context, id);
    const withList = await heapUsed();
    forgetEntries(server.context, id);
    expect((withList - (await heapUsed())) / size).toBeLessThan(1.5);
  }

  await ann.call('PUT lists/:listAllId/publish', { params: { listAllId: id }, body: {} });
  const entries = entriesOf(server.context, id);
  const withoutCopies = await heapUsed();
  const copies = entries.all().map(maskFor(server.context, null, schemaOf(server.context, id))!);
  expect(((await heapUsed()) - withoutCopies) / entries.size).toBeLessThan(1.5);
  expect(copies).toHaveLength(500);
});

test.each([
  ['a quotation mark that is never closed', 'a,b\n"1,2'],
  ['nothing but blanks', ' \n ,\n'],
  ['too many columns', 'x,'.repeat(201)],
])('a table with %s is refused as unreadable, and no list is left', async (_, csvString) => {
  const server = await useTestServer();
  const ann = await server.register('Ann', { appType: 'base' });
  const body = { importMethod: 'csv', csvString, delimiter: ',', shouldUseFirstRowAsHeader: true } as const;
  const params = { workspaceAllId: ann.folder.id };
  const unreadable = { code: VoxnikErrorCodes.SPREADSHEET_PARSING_ERROR.code };
  await expect(
    ann.call('POST workspaces/:workspaceAllId/lists/import/csv/preview', { params, body }),
  ).rejects.toMatchObject(unreadable);
  await expect(
    ann.call('POST workspaces/:workspaceAllId/lists/import/csv', {
      params,
      body: { ...body, list: { name: 'New', uuid: newUuid() } },
    }),
  ).rejects.toMatchObject(unreadable);
  expect(await ann.call('GET workspaces/:workspaceAllId/lists', { params })).toHaveLength(ann.folder.lists.length);
});
