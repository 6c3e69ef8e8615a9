import type { UserRow } from '../accounts/users';
import { type Caller, change, type UserChange } from '../core/change';
import type { Context } from '../core/Context';
import { atOnce } from '../core/atOnce';
import { lengthInJson } from '../core/lengthInJson';
import { lifetime } from '../core/lifetime';
import { nextTurn } from '../core/turns';

/**
 * What `show` gives for each of many records, as many at a time as are quickly printed, with a turn for others in between.
 * Null leaves one out. The end of the server cuts it short.
 */
export async function* inTurns(
  server: Context,
  caller: Caller & { user: UserRow },
  records: readonly unknown[],
  show: (c: UserChange, record: unknown) => unknown,
): AsyncGenerator<unknown[]> {
  for (let next = 0; next < records.length;) {
    await nextTurn(server);
    if (lifetime(server).hasEnded) return;
    yield change(server, caller, c => {
      const shown: unknown[] = [];
      let length = 0;
      while (next < records.length && shown.length < atOnce.records && length < atOnce.letters) {
        const record = show(c, records[next++]);
        if (record === null) continue;
        shown.push(record);
        length += lengthInJson(record);
      }
      return shown;
    });
  }
}
