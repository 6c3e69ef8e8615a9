import { rmSync } from 'node:fs';
import type { Database } from '../database';

/** The first servers recorded only a number. These are the scripts that version 1 and version 2 stood for. */
const numberedVersions = [
  [
    '001/accounts',
    '001/activities',
    '001/core',
    '001/entries',
    '001/files',
    '001/lists',
    '001/listsFields',
    '001/personal',
    '001/repetition',
    '001/templates',
    '001/views',
  ],
  ['002/feeds'],
];

function appliedNames(db: Database): string[] {
  if (db.get("SELECT 1 FROM sqlite_schema WHERE name = 'migrations'")) return db.column('SELECT name FROM migrations');
  const [version] = db.column<number>('PRAGMA user_version');
  return numberedVersions.slice(0, version).flat();
}

/**
 * Runs the scripts that the database has not seen, in the order of their names: all of them or none. A file with data
 * is copied first.
 */
export function migrate(db: Database, scripts: Record<string, string>): void {
  const applied = appliedNames(db);
  const unknown = applied.find(name => !(name in scripts));
  if (unknown) throw new Error(`${db.file} was written by a newer version of this server, which has ${unknown}.`);
  const names = Object.keys(scripts).sort();
  const missing = names.filter(name => !applied.includes(name));
  if (missing.length === 0) return;

  if (applied.length > 0 && db.file !== ':memory:') {
    const copy = `${db.file}.version-${applied.length}`;
    rmSync(copy, { force: true });
    // SQLite copies it: if anything else in this process opened and closed the file, its lock would be gone.
    db.run('VACUUM INTO ?', [copy]);
  }
  db.transaction(() => {
    for (const name of missing) db.exec(scripts[name]!);
    db.exec('CREATE TABLE IF NOT EXISTS migrations (name TEXT PRIMARY KEY)');
    for (const name of names) db.run('INSERT OR IGNORE INTO migrations VALUES (?)', [name]);
    // The servers that know only this number refuse a file in which it is higher than theirs.
    db.exec(`PRAGMA user_version = ${names.length}`);
  });
}
