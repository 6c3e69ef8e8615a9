import { copyFileSync } from 'node:fs';
import Sqlite from 'libsql';

export type SqlValue = string | number | boolean | Uint8Array | null;

/** The driver ends the process on a type that it does not know, and cuts a text off at a NUL. */
function bindable(value: unknown) {
  if (typeof value === 'string') return value.replaceAll('\0', '');
  if (typeof value === 'boolean') return Number(value);
  if (value === null || value instanceof Uint8Array || Number.isFinite(value)) return value;
  throw new TypeError(`This ${typeof value} cannot be stored in the database.`);
}

/** One SQLite file, held by this process alone. A committed transaction is on the disk. */
export class Database {
  readonly #sqlite: Sqlite.Database;
  readonly #statements = new Map<string, Sqlite.Statement>();
  /** What to undo in memory if the running transaction fails; null outside of one. */
  #undo: (() => void)[] | null = null;

  constructor(readonly file: string) {
    this.#sqlite = new Sqlite(file);
    try {
      this.exec('PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; BEGIN EXCLUSIVE; COMMIT');
    } catch (cause) {
      if ((cause as { code?: string }).code !== 'SQLITE_BUSY') throw cause;
      throw new Error(`Another server is already working with ${file}.`, { cause });
    }
    this.exec('PRAGMA synchronous = FULL; PRAGMA foreign_keys = ON');
  }

  exec(script: string): void {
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

  /** All of `work` or nothing of it. Inside another transaction it is part of that one. */
  transaction<Result>(work: () => Result): Result {
    if (this.#undo) return work();
    this.run('BEGIN');
    const undo: (() => void)[] = (this.#undo = []);
    try {
      const result = work();
      if (result instanceof Promise) throw new TypeError('A transaction cannot wait.');
      this.run('COMMIT');
      return result;
    } catch (error) {
      // On a full disk SQLite has rolled back by itself.
      if (this.#sqlite.inTransaction) this.run('ROLLBACK');
      for (const step of undo.reverse()) step();
      throw error;
    } finally {
      this.#undo = null;
    }
  }

  /** Keeps what is held in memory true to the file: `undo` runs, latest first, if the running transaction fails. */
  onRollback(undo: () => void): void {
    this.#undo?.push(undo);
  }

  /** Brings the file up to the last of the numbered scripts. Before each, a file with data is copied. */
  migrate(migrations: readonly string[]): void {
    const [found = 0] = this.column<number>('PRAGMA user_version');
    if (found > migrations.length) throw new Error(`${this.file} was written by a newer version of this server.`);
    for (let version = found; version < migrations.length; version++) {
      if (found > 0 && this.file !== ':memory:') {
        this.exec('PRAGMA wal_checkpoint(TRUNCATE)');
        copyFileSync(this.file, `${this.file}.version-${version}`);
      }
      this.transaction(() => this.exec(`${migrations[version]}; PRAGMA user_version = ${version + 1}`));
    }
  }

  close(): void {
    // The driver keeps the file open until its statements are collected, so the lock is given up by hand.
    this.exec('PRAGMA journal_mode = DELETE; PRAGMA locking_mode = NORMAL; SELECT count(*) FROM sqlite_schema');
    this.#statements.clear();
    this.#sqlite.close();
  }

  #prepared(sql: string): Sqlite.Statement {
    let statement = this.#statements.get(sql);
    if (!statement) this.#statements.set(sql, (statement = this.#sqlite.prepare(sql)));
    return statement;
  }
}
