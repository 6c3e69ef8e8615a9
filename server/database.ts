import path from 'node:path';
import Sqlite from 'libsql';
import { deepFreeze } from '@/shared/deepFreeze';
import { lengthInJson } from './core/lengthInJson';

export type SqlValue = string | number | boolean | Uint8Array | null;

/** The driver ends the process on a type that it does not know, and cuts a text off at a NUL. */
function bindable(value: unknown) {
  if (typeof value === 'string') return value.replaceAll('\0', '');
  if (typeof value === 'boolean') return Number(value);
  if (value === null || value instanceof Uint8Array || Number.isFinite(value)) return value;
  throw new TypeError(`This ${typeof value} cannot be stored in the database.`);
}

/** For each table. All answers together count by their length in JSON. */
const mostRemembered = { answers: 2000, length: 20_000_000 };
const longestRememberedQuestion = 1000;

interface Prepared {
  statement: Sqlite.Statement;
  /** The table that it writes, or true where that may be any: a deletion cascades. */
  writes: string | boolean;
}

/** A statement that begins with `WITH` only reads. */
const tableWrittenBy = (sql: string) =>
  /^(?:INSERT INTO|UPDATE) (\w+)\s/.exec(sql)?.[1] ??
  !/^(SELECT|WITH|PRAGMA|BEGIN|COMMIT|SAVEPOINT|RELEASE)\b/.test(sql);

const codeOf = (error: unknown) => (error as { code?: string }).code;

/** Whoever only reads needs no room, and is served all the same. */
export const isDiskFull = (error: unknown) => codeOf(error) === 'SQLITE_FULL';

/** One SQLite file, held by this process alone. A committed transaction is on the disk. */
export class Database {
  readonly #sqlite: Sqlite.Database;
  readonly #statements = new Map<string, Prepared>();
  /** By table, then by question. */
  readonly #remembered = new Map<string, { answers: Map<string, unknown>; length: number }>();
  /** What follows in memory from the end of the innermost running transaction; null outside of one. */
  #running: { undo: (() => void)[]; effects: (() => void)[] } | null = null;
  #firstWrite: (() => void) | null = null;

  constructor(readonly file: string) {
    // Where else the server may write, if anywhere, is not known.
    process.env.SQLITE_TMPDIR ??= path.dirname(file);
    this.#sqlite = new Sqlite(file);
    try {
      this.exec('PRAGMA locking_mode = EXCLUSIVE');
      this.#execIfThereIsRoom('PRAGMA journal_mode = WAL');
      this.exec('BEGIN EXCLUSIVE; COMMIT');
    } catch (cause) {
      if (codeOf(cause) !== 'SQLITE_BUSY') throw cause;
      throw new Error(`Another server is already working with ${file}.`, { cause });
    }
    this.exec('PRAGMA synchronous = FULL; PRAGMA foreign_keys = ON');
    // Held in memory, the undo log of a part is walked through by each of its statements, so that a change of ten thousand
    // rows takes many times as long.
    this.exec('PRAGMA temp_store = FILE');
  }

  exec(script: string): void {
    this.#remembered.clear();
    this.#sqlite.exec(script);
  }

  /** Returns how many rows changed. */
  run(sql: string, values: SqlValue[] = []): number {
    return this.#prepared(sql).run(values.map(bindable)).changes;
  }

  all<Row>(sql: string, values: SqlValue[] = []): Row[] {
    return this.#prepared(sql).all(values.map(bindable)) as Row[];
  }

  get<Row>(sql: string, values: SqlValue[] = []): Row | undefined {
    return this.all<Row>(sql, values)[0];
  }

  /** The first column of every row. */
  column<Value>(sql: string, values: SqlValue[] = []): Value[] {
    return this.all<Record<string, Value>>(sql, values).map(row => Object.values(row)[0]!);
  }

  /** What `read` finds in one table, frozen. It is read again only after that table may have been written. */
  remember<Found>(table: string, question: string, read: () => Found): Found {
    if (question.length > longestRememberedQuestion) return read();
    const known = this.#remembered.get(table)?.answers;
    if (known?.has(question)) return known.get(question) as Found;
    const found = deepFreeze(read());
    const length = lengthInJson(found);
    let held = this.#remembered.get(table);
    if (!held || held.answers.size >= mostRemembered.answers || held.length + length > mostRemembered.length)
      this.#remembered.set(table, (held = { answers: new Map(), length: 0 }));
    held.answers.set(question, found);
    held.length += length;
    return found;
  }

  /** All of `work` or nothing of it. Inside another transaction it may fail alone, but is committed with that one. */
  transaction<Result>(work: () => Result): Result {
    const outer = this.#running;
    // On a full disk SQLite rolls everything back by itself.
    if (outer && !this.#sqlite.inTransaction) throw new Error('The surrounding transaction has failed.');
    this.run(outer ? 'SAVEPOINT part' : 'BEGIN');
    const { undo, effects } = (this.#running = { undo: [] as (() => void)[], effects: [] as (() => void)[] });
    let result: Result;
    try {
      result = work();
      if (result instanceof Promise) throw new TypeError('A transaction cannot wait.');
      this.run(outer ? 'RELEASE part' : 'COMMIT');
    } catch (error) {
      this.#remembered.clear();
      for (const step of undo.reverse()) step();
      if (this.#sqlite.inTransaction) this.exec(outer ? 'ROLLBACK TO part; RELEASE part' : 'ROLLBACK');
      throw error;
    } finally {
      this.#running = outer;
    }
    for (const step of undo) this.onRollback(step);
    for (const effect of effects) this.onCommit(effect);
    return result;
  }

  /** Runs `write` ahead of whatever is written next, and again if that transaction fails. */
  beforeOtherWrites(write: () => void): void {
    this.#firstWrite = write;
  }

  /** Keeps what is held in memory true to the file: `undo` runs, latest first, if the running transaction fails. */
  onRollback(undo: () => void): void {
    this.#running?.undo.push(undo);
  }

  /** Runs `effect` once everything is on the disk, and never if the running transaction fails. */
  onCommit(effect: () => void): void {
    if (this.#running) return void this.#running.effects.push(effect);
    try {
      effect();
    } catch (error) {
      // The change is saved: to report it as failed would make the caller do it again.
      console.error(error);
    }
  }

  close(): void {
    // The driver keeps the file open until its statements are collected, so the lock is given up by hand. On a full disk
    // it lasts until the process ends.
    this.#execIfThereIsRoom(
      'PRAGMA journal_mode = DELETE; PRAGMA locking_mode = NORMAL; SELECT count(*) FROM sqlite_schema',
    );
    this.#statements.clear();
    this.#sqlite.close();
  }

  #execIfThereIsRoom(script: string): void {
    try {
      this.exec(script);
    } catch (error) {
      if (!isDiskFull(error)) throw error;
    }
  }

  #writeFirst(write: () => void): void {
    this.transaction(() => {
      this.#firstWrite = null;
      this.onRollback(() => (this.#firstWrite = write));
      write();
    });
  }

  #prepared(sql: string): Sqlite.Statement {
    let prepared = this.#statements.get(sql);
    if (!prepared) {
      prepared = { statement: this.#sqlite.prepare(sql), writes: tableWrittenBy(sql) };
      this.#statements.set(sql, prepared);
    }
    if (prepared.writes && this.#firstWrite) this.#writeFirst(this.#firstWrite);
    if (prepared.writes === true) this.#remembered.clear();
    else if (prepared.writes) this.#remembered.delete(prepared.writes);
    return prepared.statement;
  }
}
