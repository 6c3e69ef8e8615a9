import { chunk, omit, pick } from 'es-toolkit';
import type { AllId } from '@/shared/records/base';
import { newUuid, newUuids } from '@/shared/uuid';
import type { SqlValue } from '../database';
import { atOnce } from './atOnce';
import { type Context, perServer } from './Context';
import { inGroups } from './inGroups';
import { Refusal } from './Refusal';
import { newShortId } from './secrets';
import { stamp } from './stamp';

type Generated = 'id' | 'shortId' | 'uuid' | 'created_at' | 'updated_at';
type Nullable<Row> = { [Key in keyof Row]-?: null extends Row[Key] ? Key : never }[keyof Row];

/** What a new row needs: everything that is not generated, may not be null and has no default in the schema. */
export type NewRow<Row, Defaulted extends keyof Row = never> = Partial<Row> &
  Omit<Row, Generated | Nullable<Row> | Defaulted>;

/** Columns and what they must equal; an array means any of its values. */
export type Where<Row> = { [Key in keyof Row]?: Row[Key] | readonly Row[Key][] };

export const isUuid = (text: unknown): text is string =>
  typeof text === 'string' && /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i.test(text);

/** Which of a record's three identifiers `allId` is. */
export function identifiedBy(allId: AllId): { id: number } | { uuid: string } | { shortId: string } {
  if (typeof allId === 'number' || /^\d{1,15}$/.test(allId)) return { id: Number(allId) };
  return isUuid(allId) ? { uuid: allId } : { shortId: allId };
}

/** Whether it has the form of an id, a short id or a uuid. */
export const isAllId = (given: AllId): boolean =>
  !('shortId' in identifiedBy(given)) || /^[\w-]{7,14}$/.test(String(given));

const rowsAtOnce = 50;

/** Whether the rows give values for the same columns, and leave their uuids to be generated. */
function areAlike(rows: readonly object[]): boolean {
  const columns = Object.keys(rows[0]!).join();
  const isLikeFirst = (row: object) => Object.keys(row).join() === columns && !Object.values(row).includes(undefined);
  return !('uuid' in rows[0]!) && rows.every(isLikeFirst);
}

interface TableOptions<Row> {
  /** For small rows that most requests read and few write. What `all`, `first`, `find` and `get` return is frozen. */
  isRemembered?: boolean;
  /** Brings copies of other tables' values in these rows up to date whenever they are read. */
  refresh?(server: Context, rows: Row[]): void;
}

/**
 * The records of one SQL table with an `id`. Columns and their types are read from the schema; ids, short ids, uuids
 * and the times of creation and change are filled in where the table has them. Keys that are no column are not stored.
 */
export class Table<Row extends { id: number }, Defaulted extends keyof Row = never> {
  readonly #types: Map<string, string>;
  /** What the schema gives to a new row. */
  readonly #defaults: Record<string, unknown>;

  constructor(
    private readonly server: Context,
    private readonly name: string,
    private readonly options: TableOptions<Row> = {},
  ) {
    const columns = server.db.all<{ name: string; type: string; dflt_value: string | null }>(
      `PRAGMA table_info(${name})`,
    );
    this.#types = new Map(columns.map(column => [column.name, column.type]));
    const defaults = columns.map(column => `${column.dflt_value} AS "${column.name}"`);
    this.#defaults = { ...this.#read(`SELECT ${defaults.join()}`, [])[0] };
  }

  /** `clause` is SQL that follows "SELECT <table>.* FROM <table>". */
  select(clause: string, values: SqlValue[] = []): Row[] {
    return this.#read(`SELECT ${this.name}.* FROM ${this.name} ${clause}`, values);
  }

  /** The bytes of each row's texts, without reading them. */
  lengths(clause: string, values: SqlValue[] = []): { id: number; length: number }[] {
    const texts = [...this.#types].filter(([, type]) => type.endsWith('TEXT'));
    const length = texts.map(([column]) => `ifnull(octet_length("${column}"), 0)`).join(' + ');
    return this.server.db.all(`SELECT ${this.name}.id, ${length} AS length FROM ${this.name} ${clause}`, values);
  }

  /**
   * Like `select`, for answers with many rows that may be long. It ends early, after at least one row, where others would
   * have to wait for it.
   */
  page(clause: string, values: SqlValue[] = []): { rows: Row[]; isWhole: boolean } {
    // Only ids are put in order, because SQLite sorts long rows in a file.
    const asked = this.lengths(clause, values);
    const [fitting = []] = inGroups(asked, atOnce.bytes, row => row.length);
    const rows = new Map(this.all({ id: fitting.map(({ id }) => id) } as object).map(row => [row.id, row]));
    return { rows: fitting.map(({ id }) => rows.get(id)!), isWhole: fitting.length === asked.length };
  }

  /** `order` is SQL, never a caller's text. */
  all(where: Where<Row> = {}, order = 'id'): Row[] {
    const { sql, values } = this.#condition(where);
    const clause = `WHERE ${sql} ORDER BY ${order}`;
    return this.#ask(clause, values, () => this.select(clause, values));
  }

  /** A single column of numbers or texts, where whole rows may be long. */
  column<Key extends keyof Row & string>(column: Key, where: Where<Row>): Row[Key][] {
    const { sql, values } = this.#condition(where);
    return this.server.db.column(`SELECT "${column}" FROM ${this.name} WHERE ${sql} ORDER BY id`, values);
  }

  first(where: Where<Row>): Row | undefined {
    return this.all(where, 'id LIMIT 1')[0];
  }

  count(where: Where<Row>): number {
    const { sql, values } = this.#condition(where);
    const query = `SELECT count(*) FROM ${this.name} WHERE ${sql}`;
    return this.#ask(query, values, () => this.server.db.column<number>(query, values)[0]!);
  }

  /** By id, short id or uuid, and only `within` the given bounds: `find(params.viewAllId, { listId })`. */
  find(allId: AllId, within: Where<Row> = {}): Row | undefined {
    const identifier = identifiedBy(allId);
    return this.#types.has(Object.keys(identifier)[0]!) ? this.first({ ...within, ...identifier }) : undefined;
  }

  /** Like `find`, but refuses the request when there is none. */
  get(allId: AllId, within?: Where<Row>): Row {
    const row = this.find(allId, within);
    if (!row) throw new Refusal('NOT_FOUND');
    return row;
  }

  /** Refuses a given uuid that is malformed or taken. */
  insert(row: NewRow<Row, Defaulted>): Row {
    const { columns, values } = this.#encode(this.#complete(row));
    const names = columns.map(column => `"${column}"`).join();
    const places = columns.map(() => '?').join();
    return this.#read(`INSERT INTO ${this.name} (${names}) VALUES (${places}) RETURNING *`, values)[0]!;
  }

  /**
   * Like `insert` for rows that have the `common` values beside their own, but many at a time. What most columns have in
   * common is then neither copied nor sent to the database for each row, which makes it several times as fast.
   */
  insertAll<Common extends Partial<Row> = object>(
    rows: readonly (Omit<NewRow<Row, Defaulted>, keyof Common> & Partial<Row>)[],
    common = {} as Common,
  ): Row[] {
    // Only full groups of rows with the same columns, so that the number of prepared statements stays small.
    return chunk(rows, rowsAtOnce).flatMap(some =>
      some.length === rowsAtOnce && areAlike(some)
        ? this.#insertGroup(some, common)
        : some.map(row => this.insert({ ...common, ...row } as unknown as NewRow<Row, Defaulted>)),
    );
  }

  /** Keys that are undefined stay as they are; `updated_at` always moves on. */
  update(id: number, changes: Partial<Row> = {}): Row {
    const fixed = { id: undefined, shortId: undefined, uuid: undefined, created_at: undefined };
    const { columns, values } = this.#encode({ ...changes, ...fixed, updated_at: this.#now() });
    if (!columns.length) return this.get(id);
    const sql = `UPDATE ${this.name} SET ${columns.map(column => `"${column}" = ?`).join()} WHERE id = ? RETURNING *`;
    const [row] = this.#read(sql, [...values, id]);
    if (!row) throw new Refusal('NOT_FOUND');
    return row;
  }

  /** For good; returns how many. */
  delete(where: Where<Row>): number {
    const { sql, values } = this.#condition(where);
    return this.server.db.run(`DELETE FROM ${this.name} WHERE ${sql}`, values);
  }

  #insertGroup(rows: readonly object[], common: object): Row[] {
    const uuids = newUuids(rows.length);
    const own = rows.map((row, index): Record<string, unknown> => {
      const now = this.#now();
      return { ...row, uuid: uuids[index], shortId: newShortId(), created_at: now, updated_at: now };
    });
    const columns = Object.keys(own[0]!).filter(column => this.#types.has(column));
    const shared = this.#encode(omit(common as Record<string, unknown>, columns));
    let place = shared.columns.length;
    const sharedPlaces = shared.columns.map((_, index) => `?${index + 1}`);
    const places = own.map(() => `(${[...sharedPlaces, ...columns.map(() => `?${++place}`)].join()})`);
    const names = [...shared.columns, ...columns].map(column => `"${column}"`);
    this.server.db.run(`INSERT INTO ${this.name} (${names.join()}) VALUES ${places.join()}`, [
      ...shared.values,
      ...own.flatMap(row => columns.map(column => this.#stored(column, row[column]))),
    ]);
    const [lastId = 0] = this.server.db.column<number>('SELECT last_insert_rowid()');
    const base = { ...this.#defaults, ...pick(common as Record<string, unknown>, shared.columns) };
    const inserted = own.map((row, index) => {
      const whole: Record<string, unknown> = { ...base, id: lastId - own.length + 1 + index };
      for (const column of columns) whole[column] = row[column];
      return whole as unknown as Row;
    });
    this.options.refresh?.(this.server, inserted);
    return inserted;
  }

  #complete(row: NewRow<Row, Defaulted>): Record<string, unknown> {
    const { uuid } = row as { uuid?: unknown };
    if (uuid != null && !isUuid(uuid)) throw new Refusal('BAD_REQUEST', 'The uuid is malformed.');
    if (uuid != null && this.find(uuid)) throw new Refusal('RESOURCE_ALREADY_EXISTS');
    const now = this.#now();
    return { ...row, uuid: uuid ?? newUuid(), shortId: newShortId(), created_at: now, updated_at: now };
  }

  #ask<Found>(sql: string, values: SqlValue[], read: () => Found): Found {
    return this.options.isRemembered ? this.server.db.remember(this.name, sql + JSON.stringify(values), read) : read();
  }

  #now() {
    return this.#types.has('updated_at') || this.#types.has('created_at') ? stamp(this.server) : undefined;
  }

  /** An undefined value is an error here, so that a forgotten id never means "all rows". */
  #condition(where: Where<Row>) {
    const values: SqlValue[] = [];
    const terms = Object.entries(where).map(([column, value]) => {
      if (!this.#types.has(column)) throw new TypeError(`${this.name} has no column "${column}".`);
      if (value === null) return `"${column}" IS NULL`;
      values.push(Array.isArray(value) ? JSON.stringify(value) : (value as SqlValue));
      return Array.isArray(value) ? `"${column}" IN (SELECT value FROM json_each(?))` : `"${column}" = ?`;
    });
    return { sql: terms.join(' AND ') || 'TRUE', values };
  }

  #encode(row: Record<string, unknown>) {
    const columns = [...this.#types.keys()].filter(column => row[column] !== undefined);
    return { columns, values: columns.map(column => this.#stored(column, row[column])) };
  }

  #stored(column: string, value: unknown): SqlValue {
    return this.#types.get(column) === 'JSON TEXT' && value !== null ? JSON.stringify(value) : (value as SqlValue);
  }

  #read(sql: string, values: SqlValue[]): Row[] {
    const rows = this.server.db.all<Record<string, unknown>>(sql, values);
    for (const [column, type] of this.#types) {
      if (type !== 'JSON TEXT' && type !== 'BOOLEAN') continue;
      for (const row of rows) {
        const value = row[column];
        if (value !== null) row[column] = type === 'BOOLEAN' ? value === 1 : JSON.parse(value as string);
      }
    }
    this.options.refresh?.(this.server, rows as Row[]);
    return rows as Row[];
  }
}

/** `const lists = table<List>('lists')`, then `lists(c).get(id)`. `Defaulted` names the columns with a default. */
export const table = <Row extends { id: number }, Defaulted extends keyof Row = never>(
  name: string,
  options?: TableOptions<Row>,
) => perServer(server => new Table<Row, Defaulted>(server, name, options));
