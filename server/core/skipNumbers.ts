import type { Context } from './Context';

const firstDay = Date.UTC(2026, 0, 1);
/** More than a server gives out in any table, on average since its start. */
const numbersPerMillisecond = 10;

/**
 * People read the numbers of entries, and those of lists stand in mail addresses, so they stay short. Devices name both
 * by uuid after the return to a backup. Of `serverStarts`, the last rows are kept by number.
 */
const keptTables = "('entries', 'lists', 'serverStarts')";

/**
 * After the return to a backup, devices may still send changes of records that it lacks, and must not find others under
 * their numbers. So each start on a database with data goes on above all numbers that an earlier one can have given.
 */
export function skipNumbers({ db, clock }: Context): void {
  const [lastChange] = db.column<number>('SELECT last FROM clock');
  if (!lastChange) return;
  db.beforeOtherWrites(() => {
    db.run(
      `INSERT INTO sqlite_sequence (name, seq) SELECT name, 0 FROM sqlite_schema
       WHERE sql LIKE '%PRIMARY KEY AUTOINCREMENT%' AND name NOT IN (SELECT name FROM sqlite_sequence)`,
    );
    // The clock may have been set back.
    const last = (Math.max(clock.now(), lastChange) - firstDay) * numbersPerMillisecond;
    db.run(`UPDATE sqlite_sequence SET seq = max(seq, ?) WHERE name NOT IN ${keptTables}`, [last]);
  });
}
