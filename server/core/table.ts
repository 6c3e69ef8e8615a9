import { chunk } from 'es-toolkit';
import type { AllId } from '@/shared/records/base';
import { newUuid } from '@/shared/uuid';
import type { SqlValue } from '../database';
import { type Context, perServer } from './Context';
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
  /** What the schema gives to a new row, apart from its id. */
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
    const defaults = columns.flatMap(column =>
      column.name === 'id' ? [] : `${column.dflt_value} AS "${column.name}"`,
    );
    this.#defaults = { ...this.#read(`SELECT ${defaults.join()}`, [])[0] };
  }

  /** `clause` is SQL that follows "SELECT <table>.* FROM <table>". */
  select(clause: string, values: SqlValue[] = []): Row[] {
    return this.#read(`SELECT ${this.name}.* FROM ${this.name} ${clause}`, values);
  }

  /** `order` is SQL, never a caller's text. */
  all(where: Where<Row> = {}, order = 'id'): Row[] {
    const { sql, values } = this.#condition(where);
    const clause = `WHERE ${sql} ORDER BY ${order}`;
    return this.#ask(clause, values, () => this.select(clause, values));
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
    return this.#read(`${this.#insertion(columns, 1)} RETURNING *`, values)[0]!;
  }

  /** Like `insert` for each of them, but many at a time, which is much faster. Their ids are always generated. */
  insertAll(rows: readonly NewRow<Row, Defaulted>[]): Row[] {
    // Only full groups, so that the number of prepared statements stays small.
    return chunk(rows, rowsAtOnce).flatMap(some =>
      some.length < rowsAtOnce ? some.map(row => this.insert(row)) : this.#insertGroup(some),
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

  #insertGroup(rows: readonly NewRow<Row, Defaulted>[]): Row[] {
    const columns = Object.keys(this.#defaults);
    const whole = rows.map(row => {
      const [given, made] = [this.#complete(row), { ...this.#defaults }];
      for (const column of columns) if (given[column] !== undefined) made[column] = given[column];
      return made;
    });
    // To read all columns back takes longer than to write them.
    const ids = this.server.db.column<number>(
      `${this.#insertion(columns, rows.length)} RETURNING id`,
      whole.flatMap(row => columns.map(column => this.#stored(column, row[column]))),
    );
    ids.sort((a, b) => a - b);
    return whole.map((row, index) => Object.assign(row, { id: ids[index] }) as unknown as Row);
  }

  #complete(row: NewRow<Row, Defaulted>): Record<string, unknown> {
    const { uuid } = row as { uuid?: unknown };
    if (uuid != null && !isUuid(uuid)) throw new Refusal('BAD_REQUEST', 'The uuid is malformed.');
    if (uuid != null && this.find(uuid)) throw new Refusal('RESOURCE_ALREADY_EXISTS');
    const now = this.#now();
    return { ...row, uuid: uuid ?? newUuid(), shortId: newShortId(), created_at: now, updated_at: now };
  }

  #insertion(columns: string[], count: number) {
    const places = Array(count).fill(`(${columns.map(() => '?').join()})`);
    return `INSERT INTO ${this.name} (${columns.map(column => `"${column}"`).join()}) VALUES ${places.join()}`;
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
