/*
 * Checks what leaves a list by its exports and its calendar feed, through requests to a test
 * server. Each test calls `setUp` for a fresh server with the user Ann and her list Home, which
 * holds one open task with awkward texts and one done task. Tests that compare whole tables mostly
 * add a list of their own, so that these two tasks stay out of the result. Where turns are
 * counted, the clock is replaced so that each reading of it is 100 milliseconds later.
 */
import { setImmediate } from 'node:timers/promises';
import { expect, onTestFinished, test, vi } from 'vitest';
import { currencies } from '@/shared/constants/currencies';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { decimalFormats } from '@/shared/constants/formats';
import { languages } from '@/shared/constants/languages';
import { type EntryValues, type SavedEntry, valueKey, valueOf } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { newUuid } from '@/shared/uuid';
import { learnLanguages } from '../core/speech';
import { addGeneralSample } from '../sample/addGeneralSample';
import { openList } from '../entries/testing/openList';
import { useTestServer } from '../testing/useTestServer';

/**
 * The texts are chosen to break a careless writer: a title with a delimiter and quotes, notes with
 * tags, an entity and a line that would end a calendar event, and a title that begins like a
 * formula.
 */
async function setUp() {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const home = await openList(ann, 'Home');
  const [due, notes] = [home.tagged('dueDate'), home.tagged('notes')];
  // In Ann's timezone this moment is already 2 March, which is the date that the tests below
  // expect.
  await home.add('Milk; "oat"', {
    [valueKey(due, 'date')]: '2026-03-01T23:00:00.000Z',
    [valueKey(notes, 'text')]: '<p>Cold &amp; fresh</p><p>END:VEVENT</p>',
    [valueKey(notes, 'textType')]: 'html',
    checklists: [{ items: [{ text: 'Bag', checked: true }] }],
  });
  await home.add('=HYPERLINK(1)', home.done);
  return { server, ann, home, due, notes };
}

test('a table has the chosen columns, and no cell breaks out or runs', async () => {
  const { ann, home, due, notes } = await setUp();
  const hiddenElements = ['stage', 'assignments', 'files'].map(tag => home.tagged(tag).uuid);
  const options = { delimiter: ';', dateFormat: 'DD.MM.YYYY', includeRichText: false, includeComments: false };
  // The fields named in `elementOrder` come first, in that order. With these three hidden, only
  // the title is left to follow them, and the column of checklists is added at the end.
  const query = { ...options, exportFormat: 'csv', elementOrder: [due.uuid, notes.uuid], hiddenElements };
  // A cell with the delimiter, a quote or a line break is quoted, and its own quotes are doubled.
  // Rows end with `\r\n`, while breaks inside a cell stay `\n`. The apostrophe makes a spreadsheet
  // take `=HYPERLINK(1)` as text.
  expect(await ann.call('GET lists/:listAllId/export', { params: home.params, query })).toEqual({
    string: `Due Date;Notes;Title;Checklists\r\n02.03.2026;"Cold & fresh\nEND:VEVENT";"Milk; ""oat""";[x] Bag\r\n;;'=HYPERLINK(1);\r\n`,
  });
});

test('a table has the comments of its tasks, unless those are more than can be printed', async () => {
  const { server, ann } = await setUp();
  const shop = await openList(ann, 'Shop');
  const comment = (entry: SavedEntry, message: string, created_at?: string) =>
    ann.call('POST users/me/lists/:listAllId/entries/:entryAllId/activities', {
      params: shop.at(entry),
      body: { message, created_at },
    });
  const [tea, rice] = [await shop.add('Tea'), await shop.add('Rice', shop.done)];
  await comment(tea, 'Green', '2026-03-01T12:00:00.000Z');
  // Sent second but dated a month earlier, so it has to come first in the cell: comments are
  // ordered by the date they carry, not by their arrival.
  await comment(tea, 'Or "black"?', '2026-02-01T12:00:00.000Z');
  await comment(rice, 'ö'.repeat(5000));

  // Hides all fields but the primary one, so that the table has only the title and, where asked
  // for, the comments.
  const hiddenElements = (await shop.fields()).filter(({ isPrimary }) => !isPrimary).map(({ uuid }) => uuid);
  // `shop.done` holds the stage of a done task, so the negated term keeps Tea and drops Rice.
  const term = {
    elementId: shop.tagged('stage').id,
    modus: 'equals',
    negated: true,
    filterCategories: Object.values(shop.done)[0],
  };
  const filter = JSON.stringify({ AND: { TERMS: [term] } });
  const common = { exportFormat: 'csv', hiddenElements, includeChecklists: false, dateFormat: 'DD.MM.YYYY' } as const;
  const exported = (query: object) =>
    ann.call('GET lists/:listAllId/export', { params: shop.params, query: { ...common, ...query } });
  // A printed list may have a sixteenth of this in comments, 9,999 bytes. The comment on Rice has
  // 5,000 letters of two bytes each, 10,000 in all, so it is one byte too long, though it would
  // pass if letters were counted.
  server.settings.memory = 16 * 9999;
  expect(await exported({ filter })).toEqual({
    string: expect.stringMatching(
      /^Title,Comments\r\nTea,"Ann \(01\.02\.2026.*\): Or ""black""\?\nAnn \(01\.03\.2026.*\): Green"\r\n$/,
    ),
  });
  // Without the filter Rice is part of the list again, and its comment alone goes over the bound.
  await expect(exported({ exportFormat: 'pdf' })).rejects.toThrow('too much');
  expect(await exported({ includeComments: false })).toEqual({ string: 'Title\r\nTea\r\nRice\r\n' });
});

test('an exported table is the same when it is imported, also by those who write numbers the other way', async () => {
  const { ann } = await setUp();
  const shop = await openList(ann, 'Shop');
  // Has to be read before the fields below are added, so that the export hides the original fields
  // and shows only the new ones.
  const hiddenElements = (await shop.fields()).map(({ uuid }) => uuid);
  // Each in a column of its own, where no other cell tells how a number is meant.
  const cells: [value: string | number, format?: string, imported?: number][] = [
    ['+49 30 1234567'],
    ["'=1"],
    ["'tis"],
    [1.759, 'decimal'],
    [1_000_000 / 7, 'decimal', 142_857.142857143],
    [12_345_678_901_234, 'decimal'],
    [-45_678, 'integer'],
    [-1.759, 'currency'],
  ];
  const values: EntryValues = {};
  for (const [index, [value, name]] of cells.entries()) {
    const elementData = name ? { format: { name }, currencyFormat: currencies[0] } : {};
    // Names such as `=0` check that headings, too, survive the way out and back when they begin
    // like a formula.
    const field = await shop.addField(name ? 'Number' : 'Textfield', `=${index}`, { elementData });
    values[valueKey(field, name ? 'number' : 'text')] = value;
  }
  await shop.add('Tea', values);

  const write = (decimalFormat: number) => ann.call('PUT users/me/settings', { body: { decimalFormat } });
  const { DECIMAL_COMMA, DECIMAL_POINT } = decimalFormats;
  // Each way of writing numbers is exported once and read back under both settings, four
  // combinations in all. A lone `1.759` could mean a fraction or more than a thousand, so the
  // import must not let the importer's own setting decide.
  for (const own of [DECIMAL_COMMA, DECIMAL_POINT]) {
    await write(own);
    const query = { exportFormat: 'csv', hiddenElements, includeChecklists: false, includeComments: false } as const;
    const exported = await ann.call('GET lists/:listAllId/export', { params: shop.params, query });
    const csvString = (exported as { string: string }).string;
    for (const others of [DECIMAL_COMMA, DECIMAL_POINT]) {
      await write(others);
      const { exampleData } = await ann.call('POST workspaces/:workspaceAllId/lists/import/csv/preview', {
        params: { workspaceAllId: ann.folder.id },
        body: { importMethod: 'csv', csvString, delimiter: ',', shouldUseFirstRowAsHeader: true },
      });
      // Without a third element, a cell must come back just as it went in. Only the seventh of a
      // million has one, because it is written with nine decimals.
      const imported = cells.map(([value, , imported = value], index) => [`=${index}`, imported]);
      expect(exampleData).toEqual([Object.fromEntries(imported)]);
    }
  }
});

test('an export speaks the language that it names, and its ticks can be read back in every one', async () => {
  await learnLanguages();
  const { ann } = await setUp();
  const [shop, copy] = [await openList(ann, 'Shop'), await openList(ann, 'Copy')];
  // Read before `Paid` is added, so that `Paid` is the only field that is not hidden.
  const hiddenElements = (await shop.fields()).map(({ uuid }) => uuid);
  const paid = await shop.addField('Checkbox', 'Paid');
  for (const checked of [true, false]) await shop.add('Tea', { [valueKey(paid, 'checked')]: checked });
  const exported = async (language?: string) => {
    const query = { exportFormat: 'csv', hiddenElements, language };
    // Asks for German in a way that must not matter: without `language` in the query, the export
    // below is in English.
    const headers = { 'accept-language': 'de' };
    const answer = await ann.call('GET lists/:listAllId/export', { params: shop.params, query, headers });
    return (answer as { string: string }).string;
  };
  // The name of the field stays as it was typed. Only the headings that the export adds and the
  // words for the ticks follow the language.
  expect(await exported()).toBe('Paid,Checklists,Comments\r\nYes,,\r\nNo,,\r\n');
  expect(await exported('de')).toBe('Paid,Checklisten,Kommentare\r\nJa,,\r\nNein,,\r\n');

  const words = await copy.addField('Textfield', 'Paid');
  // Each language adds two tasks to the copy: its word for a ticked box, then its word for an
  // empty one. The pattern takes the first cell of each row after the heading.
  for (const language of Object.keys(languages))
    for (const word of (await exported(language)).match(/(?<=\n)[^,]+/g)!)
      await copy.add(language, { [valueKey(words, 'text')]: word });
  const field = 'lists/:listAllId/elements/:elementAllId';
  const conversion = { params: copy.atField(words), body: { newElementcategory: elementCategoryIds.Checkbox } };
  // A word that could not be read back as a tick would be counted here.
  expect(await ann.call(`POST ${field}/countLostValues`, conversion)).toEqual({ count: 0 });
  await ann.call(`PUT ${field}/changeElementcategory`, conversion);
  const ticks = (await copy.entries()).map(entry => valueOf(entry, words, 'checked'));
  // The tasks come in the order in which they were added, so each language gives true and then
  // false.
  expect(ticks).toEqual(Object.keys(languages).flatMap(() => [true, false]));
});

test('a list is written as text by its filter, and printed over several pages', async () => {
  const { ann, home, due } = await setUp();
  const { params } = home;
  const term = {
    elementId: home.tagged('stage').id,
    modus: 'equals',
    negated: true,
    filterCategories: Object.values(home.done)[0],
  };
  const query = {
    filter: JSON.stringify({ AND: { TERMS: [term] } }),
    orderBy: JSON.stringify({ column: 'sortOrder', direction: 'ASC' }),
    includedElementIds: [due.id],
    includeChecklists: true,
    dateFormat: 'YYYY-MM-DD',
  };
  // The filter leaves only the open task. Its notes are missing because `includedElementIds` names
  // nothing but the due date.
  expect(
    await ann.call('GET lists/:listAllId/simple-export', { params, query: { ...query, exportFormat: 'plain' } }),
  ).toEqual({
    plain: '[ ] Milk; "oat"\n    Due Date: 2026-03-02\n    [x] Bag',
  });

  // With the two tasks of `setUp` this makes 32, enough for a second page, which the `/Count 2`
  // below looks for. The title has Polish and Cyrillic letters, which must not bring in the
  // further fonts.
  for (let count = 0; count < 30; count++) await home.add('Żółć, чай');
  const pdf = (await ann.call('GET lists/:listAllId/export', { params, query: { exportFormat: 'pdf' } })) as Blob;
  expect(pdf.type).toBe('application/pdf');
  expect(await pdf.text()).toMatch(/^%PDF-.*\/Count 2\n.*%%EOF\n$/s);
  expect(await pdf.text()).not.toMatch(/NotoSans|NanumGothic/);

  // Chinese and Korean letters need the further fonts, so both names have to appear in the file
  // now.
  await home.add('買牛奶 우유 사기');
  const withFurtherFonts = (await ann.call('GET lists/:listAllId/export', {
    params,
    query: { exportFormat: 'pdf' },
  })) as Blob;
  expect(await withFurtherFonts.text()).toMatch(/NotoSans.*NanumGothic/s);
});

test('lists that are printed at the same time take turns, so that others wait for one of them at most', async () => {
  const { ann, home } = await setUp();
  for (let count = 0; count < 10; count++) await home.add('Tea');
  let time = 0;
  // As if each task took long enough for a turn of its own.
  vi.spyOn(performance, 'now').mockImplementation(() => (time += 100));
  onTestFinished(() => void vi.restoreAllMocks());
  const query = { exportFormat: 'pdf' };
  // Counts the turns of the event loop that pass until `count` exports, all started together, are
  // done.
  async function turnsFor(count: number) {
    const exports = Array.from({ length: count }, () =>
      ann.call('GET lists/:listAllId/export', { params: home.params, query }),
    );
    let areDone = false;
    void Promise.all(exports).finally(() => (areDone = true));
    let turns = 0;
    for (; !areDone; turns++) await setImmediate();
    return turns;
  }
  // The first also loads what prints.
  await turnsFor(1);
  const alone = await turnsFor(1);
  // If each export went on in every turn, four would be done after about as many turns as one. As
  // they take turns, they need more than twice as many.
  expect(await turnsFor(4)).toBeGreaterThan(2 * alone);
});

test('a long export keeps no tasks in memory: each is read when its turn comes', async () => {
  const { ann } = await setUp();
  const shop = await openList(ann, 'Shop');
  for (let count = 0; count < 150; count++) await shop.add('Tea');
  const last = await shop.add('Rice');
  let time = 0;
  // As if each task took long enough for a turn of its own.
  vi.spyOn(performance, 'now').mockImplementation(() => (time += 100));
  onTestFinished(() => void vi.restoreAllMocks());
  const query = { exportFormat: 'plain' } as const;
  const exported = ann.call('GET lists/:listAllId/simple-export', { params: shop.params, query });
  // The export is under way by now, but 30 turns are far too few for 151 tasks, so the last one is
  // still unread.
  for (let turn = 0; turn < 30; turn++) await setImmediate();
  // The new title can only show up if the export reads the task at its turn and not at the start.
  await shop.update(last, { [shop.titleKey]: 'Bread' });
  expect(((await exported) as { plain: string }).plain.split('\n').slice(-2)).toEqual(['[ ] Tea', '[ ] Bread']);
});

test.each(['the list is closed to the caller', 'the caller has signed out', "a calendar feed's link is withdrawn"])(
  'a download that is paused does not go on once %s',
  async event => {
    const { server, ann, home, notes } = await setUp();
    const bob = await server.register('Bob');
    const { access } = await ann.share(home.list, bob);
    // Twenty notes of 900,000 letters make 18 MB. That is more than the connection is expected to
    // buffer, so the server has to pause until someone reads the download.
    const values = { [valueKey(notes, 'text')]: 'x'.repeat(900_000) };
    const date = { [valueKey(home.tagged('dueDate'), 'date')]: '2026-03-05' };
    for (let count = 0; count < 20; count++) await home.add('Long', { ...values, ...date });
    const hash = newUuid();
    const link = (iCalLink: object | null) =>
      ann.call('PUT lists/:listAllId', { params: home.params, body: { settings: { iCalLink } } });
    await link({ hash, descriptionElementId: notes.id });

    const isFeed = event.includes('link');
    const path = isFeed ? `${home.list.uuid}/ical/${hash}` : `${home.list.id}/export?exportFormat=csv`;
    // Compressed, the repeated letters would shrink to very little, and the whole answer could be
    // sent before access ends.
    const headers = { authorization: `Bearer ${bob.token}`, 'accept-encoding': 'identity' };
    // This resolves as soon as the headers are there. The body is read only at the end of the
    // test, after access was taken away.
    const download = await fetch(`${await server.listen()}/api/v1/lists/${path}`, { headers });
    if (isFeed) await link(null);
    else if (event.includes('signed out')) await bob.call('POST auth/logout', {});
    else {
      const params = { ...home.params, accessAllId: access.id };
      await ann.call('DELETE lists/:listAllId/accesses/:accessAllId', { params });
    }
    // The status was sent long before, so the refusal can only break the connection, which `fetch`
    // reports with this word.
    await expect(download.text()).rejects.toThrow('terminated');
  },
);

test.each([
  ['letters', (length: number) => 'abcde'.repeat(length / 5)],
  ['Chinese letters among others', (length: number) => '中a'.repeat(length / 2)],
  ['blanks', (length: number) => `a${' '.repeat(length)}b`],
  ['marks before which no line may break', (length: number) => 'a !'.padEnd(length, ' !')],
])('a note of 50,000 %s is printed without holding the server up', async (_, noteOf) => {
  const { ann, home, notes } = await setUp();
  const task = await home.add('Long');
  /** Processor time, because a busy machine stretches the time on the clock. */
  async function timeFor(length: number) {
    // The same task gets a new note for each measurement, so that nothing but the length of the
    // note differs.
    await home.update(task, { [valueKey(notes, 'text')]: noteOf(length) });
    const before = process.cpuUsage();
    const query = { exportFormat: 'pdf' };
    expect(await ann.outcome('GET lists/:listAllId/export', { params: home.params, query })).toBe('ok');
    return process.cpuUsage(before).user;
  }
  // The first also loads what prints.
  await timeFor(1000);
  const quarter = await timeFor(12_500);
  // It would be 16 times as much if it grew with the square of the length.
  expect((await timeFor(50_000)) / quarter).toBeLessThan(8);
});

test('the calendar feed opens only with its hash, and has an event for each date', async () => {
  const { server, ann, home, due, notes } = await setUp();
  // These are 160 bytes and 168 with `SUMMARY:`, so the line is folded twice. The first break
  // would fall inside a letter at byte 75 and has to move back to 74.
  const title = 'ä'.repeat(80);
  await home.add(title, {
    [valueKey(due, 'date')]: '2026-03-05T10:00:00.000Z',
    [valueKey(due, 'hasTime')]: true,
    [valueKey(due, 'duration')]: '2 hour',
  });
  const day = { [valueKey(due, 'date')]: '2026-03-08T23:00:00.000Z' };
  await home.add('Three days', { ...day, [valueKey(due, 'duration')]: '3 day' });
  // The end date is the last day and belongs to the event, while `DTEND` is the day after. This
  // task therefore gets the same lines as the one that lasts three days.
  await home.add('To the third day', { ...day, [valueKey(due, 'endDate')]: '2026-03-10T23:00:00.000Z' });
  const hash = newUuid();
  const read = (given: string) =>
    server.guest.send('GET lists/:listUuid/ical/:hash', { params: { listUuid: home.list.uuid, hash: given } });
  // The list has no link yet, and a missing hash must not match the word `undefined`.
  expect((await read('undefined')).status).toBe(404);
  const settings = { iCalLink: { hash, dateElementId: due.id, descriptionElementId: notes.id } };
  await ann.call('PUT lists/:listAllId', { params: home.params, body: { settings } });
  expect((await read(newUuid())).status).toBe(404);

  const feed = await (await read(hash)).text();
  expect(Math.max(...feed.split('\r\n').map(line => Buffer.byteLength(line)))).toBeLessThanOrEqual(75);
  // Joins the folded lines again before comparing. Five tasks give four events, because the done
  // one has no date, and only the first event has a description.
  expect(
    feed
      .replaceAll('\r\n ', '')
      .split('\r\n')
      .filter(line => /^(DT(START|END)|SUMMARY|DESCRIPTION)/.test(line)),
  ).toEqual([
    'DTSTART;VALUE=DATE:20260302',
    'DTEND;VALUE=DATE:20260303',
    'SUMMARY:Milk\\; "oat"',
    'DESCRIPTION:Cold & fresh\\nEND:VEVENT',
    'DTSTART:20260305T100000Z',
    'DTEND:20260305T120000Z',
    `SUMMARY:${title}`,
    'DTSTART;VALUE=DATE:20260309',
    'DTEND;VALUE=DATE:20260312',
    'SUMMARY:Three days',
    'DTSTART;VALUE=DATE:20260309',
    'DTEND;VALUE=DATE:20260312',
    'SUMMARY:To the third day',
  ]);
});

test('an event leads to the app that shows its list', async () => {
  const { server, ann, home } = await setUp();
  const { list } = addGeneralSample(server.context, ann.id);
  // Gives the list a link and returns what stands before `/i/` in the first event of its feed, the
  // origin of the app that the event leads to.
  const addressOfEvent = async ({ id, uuid }: List) => {
    const hash = newUuid();
    await ann.call('PUT lists/:listAllId', { params: { listAllId: id }, body: { settings: { iCalLink: { hash } } } });
    const feed = await server.guest.send('GET lists/:listUuid/ical/:hash', { params: { listUuid: uuid, hash } });
    return /URL:(.*)\/i\//.exec(await feed.text())?.[1];
  };
  expect(await addressOfEvent(home.list)).toBe('http://localhost:3000');
  expect(await addressOfEvent(list)).toBe('http://base.localhost:3000');
});

test("the calendar feed is no window into its owner's other lists", async () => {
  const { server, ann, home, due } = await setUp();
  const [diary, bob, hash] = [await openList(ann, 'Diary'), await server.register('Bob'), newUuid()];
  const about = await home.addField('References', 'About', { elementData: { childListUUID: diary.list.uuid } });
  const references = [(await diary.add('Secret')).uuid];
  await home.add('Talk', { [valueKey(due, 'date')]: '2026-03-05', [valueKey(about, 'references')]: references });
  await ann.share(home.list, bob);
  // Bob may change the list but cannot see the diary. The feed is read with the rights of Ann, who
  // created the list, so the description would show him the title of her diary entry if reference
  // fields could be chosen.
  const settings = { iCalLink: { hash, descriptionElementId: about.id } };
  await bob.call('PUT lists/:listAllId', { params: home.params, body: { settings } });

  const feed = await bob.send('GET lists/:listUuid/ical/:hash', { params: { listUuid: home.list.uuid, hash } });
  expect((await feed.text()).match(/Talk|Secret/g)).toEqual(['Talk']);
});
