import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { gunzipSync } from 'node:zlib';
import { expect, onTestFinished, test } from 'vitest';
import { startSession } from '../accounts/sessions';
import type { Context } from '../core/Context';
import { change } from '../core/change';
import { Database } from '../database';
import { openList } from '../entries/testing/openList';
import { lists } from '../lists/tables';
import type { TestPerson } from '../testing/startTestServer';
import { useTestServer } from '../testing/useTestServer';
import { migrations } from './migrations';

const schemaOf = ({ db }: Context) =>
  db.column("SELECT sql FROM sqlite_schema WHERE tbl_name != 'migrations' ORDER BY name");

/**
 * The file was written by the first server and holds a `furnishedAccount` with the word "Kept". Every script meets it.
 */
test.each([
  [1, ''],
  [2, `${migrations['002/feeds']}; PRAGMA user_version = 2`],
])('a file of version %i opens, and its owner works on', async (_version, upgradeOfItsTime) => {
  const folder = mkdtempSync(path.join(tmpdir(), 'voxnik-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const databaseFile = path.join(folder, 'old.sqlite');
  writeFileSync(databaseFile, gunzipSync(readFileSync(`${import.meta.dirname}/testing/version-1.sqlite.gz`)));
  const old = new Database(databaseFile);
  old.exec(upgradeOfItsTime);
  old.close();
  const { context, callerWith } = await useTestServer({ databaseFile });

  // Fails too when one of the first scripts was edited after its release.
  expect(schemaOf(context)).toEqual(schemaOf((await useTestServer()).context));
  const list = lists(context).first({ name: 'Kept' })!;
  const owner = callerWith(change(context, { user: null, appType: 'todos' }, c => startSession(c, list.created_by)));
  const kept = await openList(owner as TestPerson, list);
  const [repeating] = await kept.entries();
  await kept.update(repeating!, kept.done);
  expect(await kept.titles()).toEqual(['Kept', 'Kept', 'Kept']);
  const comments = await owner.call('GET lists/:listAllId/activities', { params: kept.params, query: { filter: 2 } });
  expect(comments.activities).toMatchObject([{ message: 'Kept' }]);
});
