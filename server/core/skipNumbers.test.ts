import { expect, test } from 'vitest';
import { openList } from '../entries/testing/openList';
import { TestClock } from '../testing/TestClock';
import { useTestServer } from '../testing/useTestServer';

test('a start on a database with data skips numbers, whatever the clock says, but not where they stay short', async () => {
  const clock = new TestClock();
  const server = await useTestServer({ clock });
  const tablesAbove = (number: number) =>
    server.context.db.column<string>(
      `SELECT name FROM sqlite_schema LEFT JOIN sqlite_sequence USING (name)
       WHERE sql LIKE '%AUTOINCREMENT%' AND ifnull(seq, 0) > ? ORDER BY name`,
      [number],
    );
  const all = tablesAbove(-1);
  await server.restart();
  await (await openList(await server.register('Ann'), 'Home')).add('Milk');
  expect(tablesAbove(1000)).toEqual([]);

  await server.restart(() => (clock.time = 0));
  const kept = ['entries', 'lists', 'serverStarts'];
  expect(tablesAbove(1e9)).toEqual(all.filter(name => !kept.includes(name)));
});
