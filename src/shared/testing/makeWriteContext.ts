import type { ListSchema } from '../entries/listSchema';
import type { WriteContext } from '../entries/WriteContext';
import type { Entry } from '../records/entry';
import { testNow, testUsers } from './records';

/** A list in memory for the rules to write to. `log` notes what they touch. */
export function makeWriteContext(schema: ListSchema, initial: readonly Entry[] = []) {
  const stored = new Map(initial.map(entry => [entry.uuid, entry]));
  const log = { written: new Set<string>(), walks: 0 };
  const context: WriteContext = {
    schema,
    now: testNow,
    writer: { id: 1, timezone: 'Europe/Berlin' },
    entries: {
      get: uuid => stored.get(uuid),
      values() {
        log.walks++;
        return stored.values();
      },
      set(entry) {
        log.written.add(entry.uuid);
        stored.set(entry.uuid, entry);
      },
    },
    getUser: id => testUsers.find(user => user.id === id),
    getEntry: (listId, uuid) => (listId === schema.list.id ? stored.get(uuid) : undefined),
  };
  return { context, stored, log };
}
