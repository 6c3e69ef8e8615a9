/*
 * Answers the two export requests of a list, one for CSV or PDF and one for plain text or PDF.
 * Both check the query, choose the fields and let `entriesFor` find the matching entries, which
 * are read one by one as the output asks for them. `sendText` streams the result in parts as the
 * only string of a JSON answer, while `sendPdf` finishes the document before it answers. Text
 * stops when the caller loses access on the way, a PDF when the connection is closed.
 */
import { Readable } from 'node:stream';
import { sum } from 'es-toolkit';
import { activityTypes } from '@/shared/constants/activityTypes';
import { isTaskDone } from '@/shared/entries/isTaskDone';
import type { Element } from '@/shared/records/element';
import type { SavedEntry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { FilterTree } from '@/shared/records/view';
import type { OrderBy } from '@/shared/sorting/getListEntrySortingHandler';
import { settingsOf } from '../accounts/ownUser';
import { liveSession } from '../accounts/sessions';
import type { UserRow } from '../accounts/users';
import { activities } from '../activities/recordActivity';
import type { Caller } from '../core/change';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { flag, nullable, oneOf, optional, text } from '../core/shapes';
import { nextTurn } from '../core/turns';
import { tooLarge } from '../core/withinSize';
import { maskFor } from '../entries/entriesAsSeenBy';
import { entryOf } from '../entries/HeldEntries';
import { orderShape, queryEntries, questionShape } from '../entries/queryEntries';
import { schemaOf } from '../fields/schemaOf';
import { compressPieces } from '../http/compression';
import type { Exchange } from '../http/identifyCaller';
import { checked } from '../http/readInput';
import { readJson } from '../http/readJson';
import { slowRoute } from '../http/route';
import { requireList } from '../sharing/rights';
import { asPdf, asPlainText, type Item, stepAsText } from './printout';
import { type Formats, momentAsText, ownWord, valueAsText } from './valueAsText';
import { writeCsv } from './writeCsv';
import { writeInTurns } from './writeInTurns';

type Exporting = Context & Caller & { user: UserRow; list: List; http: Exchange };

const list = optional({ type: 'array' });
const commonShape = { dateFormat: nullable(text(64)), filter: nullable(text()), includeChecklists: optional(flag) };

/**
 * In a query, a filter and each criterion of an order are JSON texts. Each entry is read when it is asked for, so that long
 * exports keep no list in memory while others are served.
 */
function entriesFor(
  c: Exporting,
  query: { filter?: string | null; orderBy?: unknown; allowDeprecated?: boolean },
): { ids: number[]; entries: Iterable<SavedEntry> } {
  // `flat` accepts a single criterion as well as an array of them, and `flatMap` lets one JSON
  // text hold several. Parsing says nothing about their shape, which is checked next.
  const given = {
    filter: query.filter ? readJson(query.filter) : null,
    orderBy: query.orderBy ? [query.orderBy].flat().map(String).flatMap(readJson) : null,
  };
  const question = checked(given as { filter: FilterTree; orderBy: OrderBy }, {
    filter: questionShape.filter,
    orderBy: orderShape,
  });
  const found = queryEntries(c, c.list.id, { ...question, allowDeprecated: query.allowDeprecated });
  const uuids = found.map(entry => entry.uuid);
  // Worked out once for all entries. Where the caller has no mask, the entries are passed on as
  // they are.
  const mask = maskFor(c, c.user.id, schemaOf(c, c.list.id));
  function* entries() {
    for (const uuid of uuids) {
      // An entry that is gone since the search is passed over, so fewer entries may come than
      // there are `ids`.
      const entry = entryOf(c, c.list.id, uuid);
      if (entry) yield mask ? mask(entry) : entry;
    }
  }
  // The generator can be run through only once; a second pass would find nothing.
  return { ids: found.map(entry => entry.id), entries: entries() };
}

/**
 * A date format in the query goes before the one in the settings. An empty one counts as none.
 */
function formatsFor({ user, appType }: Exporting, dateFormat: string | null | undefined): Formats {
  const settings = settingsOf(user, appType);
  return { ...settings, timezone: user.timezone, dateFormat: dateFormat || settings.dateFormat };
}

/**
 * A field may be named by any of its three ids. The result is -1 if it is not named at all.
 */
const placeAmong = (allIds: unknown[], field: Element) =>
  allIds.findIndex(allId => allId === field.id || allId === field.uuid || allId === field.shortId);

const { COMMENT } = activityTypes.TYPE;

/** In bytes. They are written as one text. */
const mostCommentsOfEntry = 10_000_000;

/** There is a bound for them, since a task may have any number. */
function refuseLongComments(c: Exporting, ids: number[], mostTogether: number) {
  // Gives one sum of bytes for each entry that has comments, and no row for the others.
  const lengths = c.db.column<number>(
    `SELECT total(octet_length(message)) FROM activities
     WHERE listEntryId IN (SELECT value FROM json_each(?)) AND type = ? AND deprecated_at IS NULL GROUP BY listEntryId`,
    [JSON.stringify(ids), COMMENT],
  );
  // There are two bounds, one for all comments together and one for each entry. CSV passes
  // `Infinity` for the first, since it is sent in parts, but the comments of one entry still form
  // one cell.
  if (sum(lengths) > mostTogether || lengths.some(length => length > mostCommentsOfEntry)) throw tooLarge();
}

/**
 * The original date of a comment goes before the date of its row, both in the order and in the
 * text. The id settles ties.
 */
const commentsOf = (c: Exporting, { id }: SavedEntry, formats: Formats): string[] =>
  activities(c)
    .all({ listEntryId: id, type: COMMENT, deprecated_at: null }, 'coalesce(origin_created_at, created_at), id')
    .map(
      each =>
        `${each.userDisplayname} (${momentAsText(each.origin_created_at ?? each.created_at, formats)}): ${each.message}`,
    );

const stepsOf = (entry: SavedEntry) => entry.checklists.flatMap(checklist => checklist.items);

function itemOf(
  c: Exporting,
  entry: SavedEntry,
  fields: readonly Element[],
  formats: Formats,
  showsBox: boolean,
): Item {
  const { taskData } = schemaOf(c, c.list.id);
  // Without `taskData` nothing tells done from open, so there is no box even if one is asked for.
  const hasBox = showsBox && taskData !== null;
  // The primary field is left out because it is the title already, and the field behind the box
  // because the box shows it.
  const shown = fields.filter(field => !field.isPrimary && !(hasBox && field.id === taskData.listElement.id));
  return {
    title: entry.displayString,
    isDone: hasBox ? isTaskDone(entry, taskData) : undefined,
    details: shown
      .map((field): [string, string] => [field.name, valueAsText(entry, field, formats)])
      .filter(([, value]) => value),
    steps: [],
  };
}

/** `write` gives the text in parts, as the only value of the answer. They are made as fast as they are taken. */
function sendText<Item>(
  c: Exporting,
  key: 'string' | 'plain',
  items: Iterable<Item>,
  write: (item: Item, index: number) => string,
): Readable {
  // Each part is escaped on its own and loses its outer quotes, so that all of them together form
  // one JSON string between the opening and closing pieces below. The text `a"b` goes out as
  // `a\"b`.
  const asJson = (item: Item, index: number) => JSON.stringify(write(item, index)).slice(1, -1);
  async function* parts() {
    yield Buffer.from(`{"${key}":"`);
    for await (const part of writeInTurns(c, items, asJson)) {
      yield part;
      // A download may be paused for long, and the list be closed to the caller or their session end meanwhile.
      requireList(c, c.list.id, 'getListEntries');
      // Signing out does not change the rights to the list, so the session needs a check of its
      // own. Callers without a `tokenHash` skip it.
      if (c.tokenHash && !liveSession(c, c.tokenHash)) throw new Refusal('SESSION_INVALID');
    }
    yield Buffer.from('"}');
  }
  c.http.reply.type('application/json; charset=utf-8');
  // The mark counts parts, so hardly more than one is made ahead of a slow download.
  return compressPieces(c.http, Readable.from(parts(), { highWaterMark: 1 }));
}

async function sendPdf(c: Exporting, entries: Iterable<SavedEntry>, asItem: (entry: SavedEntry) => Item) {
  function* items() {
    for (const entry of entries) yield asItem(entry);
  }
  const bytes = await asPdf(c.list.name, items(), async () => {
    await nextTurn(c);
    // Nothing is sent before the document is finished, so without this check the work would go on
    // for a caller who has left.
    if (c.http.reply.raw.destroyed) throw new Refusal('BAD_REQUEST', 'The caller has gone.');
  });
  c.http.reply.type('application/pdf');
  return bytes;
}

export const exportRoutes = [
  slowRoute('GET lists/:listAllId/export', async c => {
    const {
      elementOrder = [],
      hiddenElements = [],
      includeComments = true,
      includeChecklists = true,
      ...query
    } = c.query({
      ...commonShape,
      exportFormat: oneOf(['csv', 'pdf']),
      allowDeprecated: optional(flag),
      includeRichText: optional(flag),
      includeComments: optional(flag),
      quoted: optional(flag),
      delimiter: optional({ type: 'string', customCheck: (mark: string) => /^[^"\r\n]$/.test(mark) }),
      elementOrder: list,
      hiddenElements: list,
      language: optional(text(64)),
    });
    const isCsv = query.exportFormat === 'csv';
    // Rich text is kept in a CSV unless the query says no, so leaving the option out means yes. A
    // PDF never keeps it.
    const formats: Formats = {
      ...formatsFor(c, query.dateFormat),
      keepsRichText: isCsv && query.includeRichText !== false,
      keepsDecimals: isCsv,
      wordsIn: query.language,
    };
    // A field that is not in the order has place -1, which becomes 0 and then the place after all
    // others. With two fields in the order, they get 1 and 2 and the rest get 3. The sort is
    // stable, so the rest keep the order of the list.
    const placeOf = (field: Element) => placeAmong(elementOrder, field) + 1 || elementOrder.length + 1;
    const fields = schemaOf(c, c.list.id)
      .elements.filter(field => placeAmong(hiddenElements, field) < 0)
      .sort((a, b) => placeOf(a) - placeOf(b));
    await nextTurn(c);
    const { ids, entries } = entriesFor(c, query);
    // A printed list is in memory as a whole.
    if (includeComments) refuseLongComments(c, ids, isCsv ? Infinity : c.settings.memory / 16);

    if (isCsv) {
      // Heading and cell are kept as a pair, so that the headings cannot get out of step with the
      // cells.
      type Column = [heading: string, cellOf: (entry: SavedEntry) => string];
      const columns = fields.map((field): Column => [field.name, entry => valueAsText(entry, field, formats)]);
      if (includeChecklists)
        columns.push([ownWord('CHECKLISTS', formats), entry => stepsOf(entry).map(stepAsText).join('\n')]);
      if (includeComments)
        columns.push([ownWord('COMMENTS', formats), entry => commentsOf(c, entry, formats).join('\n')]);
      // The headings are the first row and go through the same writer as the cells, so they are
      // quoted by the same rules.
      function* rows() {
        yield columns.map(([heading]) => heading);
        for (const entry of entries) yield columns.map(([, cellOf]) => cellOf(entry));
      }
      return sendText(c, 'string', rows(), row => writeCsv([row], query));
    }
    return sendPdf(c, entries, entry => {
      const item = itemOf(c, entry, fields, formats, true);
      const comments = includeComments ? commentsOf(c, entry, formats) : [];
      // Each comment becomes a detail of its own, and all of them have the same name.
      const named = comments.map((each): [string, string] => [ownWord('ACTIVITIES.COMMENT', formats), each]);
      return { ...item, details: [...item.details, ...named], steps: includeChecklists ? stepsOf(entry) : [] };
    });
  }),

  slowRoute('GET lists/:listAllId/simple-export', async c => {
    const {
      includedElementIds,
      showTaskCheckbox = true,
      ...query
    } = c.query({
      ...commonShape,
      exportFormat: optional(oneOf(['plain', 'pdf'])),
      showTaskCheckbox: optional(flag),
      orderBy: list,
      includedElementIds: list,
    });
    const formats = formatsFor(c, query.dateFormat);
    // Without a list of ids all fields are shown. An empty list shows none.
    const fields = schemaOf(c, c.list.id).elements.filter(
      field => !includedElementIds || placeAmong(includedElementIds, field) >= 0,
    );
    await nextTurn(c);
    const { entries } = entriesFor(c, query);
    const asItem = (entry: SavedEntry): Item => ({
      ...itemOf(c, entry, fields, formats, showTaskCheckbox),
      steps: query.includeChecklists ? stepsOf(entry) : [],
    });
    // Plain text is also the answer when no format is given. The line break stands before each
    // item but the first, so the text does not end with one.
    return query.exportFormat === 'pdf'
      ? sendPdf(c, entries, asItem)
      : sendText(c, 'plain', entries, (entry, index) => (index ? '\n' : '') + asPlainText(asItem(entry)));
  }),
];
