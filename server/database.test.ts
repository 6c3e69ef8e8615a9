import { spawnSync } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { Database } from './database';

function newFile() {
  const folder = mkdtempSync(path.join(tmpdir(), 'voxnik-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  return path.join(folder, 'test.sqlite');
}

function using<Result>(file: string, work: (db: Database) => Result): Result {
  const db = new Database(file);
  try {
    return work(db);
  } finally {
    db.close();
  }
}

test('a migration is preceded by a copy, is undone whole when it fails, and a newer file is refused', () => {
  const file = newFile();
  const first = "CREATE TABLE notes (text); INSERT INTO notes VALUES ('kept')";
  const notes = (db: Database) => db.column('SELECT text FROM notes');
  using(file, db => {
    db.migrate([first]);
    expect(() => db.migrate([first, 'DELETE FROM notes; nonsense'])).toThrow('syntax');
    expect(notes(db)).toEqual(['kept']);
    db.migrate([first, 'DELETE FROM notes']);
    expect(() => db.migrate([first])).toThrow('newer version');
  });
  expect([using(file, notes), using(`${file}.version-1`, notes)]).toEqual([[], ['kept']]);
});

test('only one server at a time has the file, also after a migration has copied it', () => {
  const file = newFile();
  using(file, db => {
    db.migrate(['CREATE TABLE a (x)']);
    db.migrate(['CREATE TABLE a (x)', 'CREATE TABLE b (x)']);
    const otherProcess = spawnSync(process.execPath, [
      '-e',
      "new (require('libsql'))(process.argv[1]).exec('SELECT * FROM a')",
      file,
    ]);
    expect(String(otherProcess.stderr)).toContain('locked');
    expect(() => new Database(file)).toThrow('Another server');
  });
});

test('values that would end the process or be cut off are converted or refused', () => {
  using(':memory:', db => {
    expect(db.get('SELECT ? AS flag, ? AS text', [true, 'a\0b'])).toEqual({ flag: 1, text: 'ab' });
    for (const value of [undefined, {}, Number.NaN])
      expect(() => db.get('SELECT ?', [value as never])).toThrow(TypeError);
  });
});
