import { spawnSync } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { Database } from './database';
import { migrate } from './migrations/migrate';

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

const first = { '1/notes': "CREATE TABLE notes (text); INSERT INTO notes VALUES ('kept')" };
const notes = (db: Database) => db.column('SELECT text FROM notes');

test('migrations are preceded by a copy, are undone together when one fails, and a newer file is refused', () => {
  const file = newFile();
  const emptied = { ...first, '2/empty': 'DELETE FROM notes' };
  using(file, db => {
    migrate(db, first);
    expect(() => migrate(db, { ...emptied, '2/wrong': 'nonsense' })).toThrow('syntax');
    expect(notes(db)).toEqual(['kept']);
    migrate(db, emptied);
    expect(() => migrate(db, { ...first, '2/other': '' })).toThrow('newer version');
  });
  expect([using(file, notes), using(`${file}.version-1`, notes)]).toEqual([[], ['kept']]);
});

test('each script runs once, also one whose name sorts before a script that has run', () => {
  const adding = (text: string) => `INSERT INTO notes VALUES ('${text}')`;
  using(':memory:', db => {
    migrate(db, { '2/b': adding('b'), ...first });
    migrate(db, { ...first, '2/a': adding('a'), '2/b': adding('b') });
    expect(notes(db)).toEqual(['kept', 'b', 'a']);
  });
});

test('only one server at a time has the file, also after a migration has copied it', () => {
  const file = newFile();
  using(file, db => {
    migrate(db, { a: 'CREATE TABLE a (x)' });
    migrate(db, { a: 'CREATE TABLE a (x)', b: 'CREATE TABLE b (x)' });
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

test('a write that goes ahead of all others is made once, with the first of them that succeeds, and not for a reader', () => {
  using(':memory:', db => {
    db.exec(first['1/notes']);
    let isFull = true;
    db.beforeOtherWrites(() => {
      db.run("INSERT INTO notes VALUES ('ahead')");
      if (isFull) throw new Error('full');
    });
    const add = (text: string) => db.transaction(() => db.run('INSERT INTO notes VALUES (?)', [text]));
    expect(notes(db)).toEqual(['kept']);
    expect(() => add('lost')).toThrow('full');
    isFull = false;
    expect(() =>
      db.transaction(() => {
        add('lost');
        throw new Error('refused');
      }),
    ).toThrow('refused');
    for (const text of ['a', 'b']) add(text);
    expect(notes(db)).toEqual(['kept', 'ahead', 'a', 'b']);
  });
});

test('what was read is remembered only as far as its length allows', () => {
  using(':memory:', db => {
    const read = vi.fn(() => 'a'.repeat(12_000_000));
    for (const question of ['first', 'first', 'second', 'first']) db.remember('notes', question, read);
    expect(read).toHaveBeenCalledTimes(3);
  });
});
