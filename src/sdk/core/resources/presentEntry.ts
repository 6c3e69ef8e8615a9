import type { Entry } from '@/shared/records/entry';
import type { Data } from './Data';

function successorOf(data: Data, uuid: string): Entry | undefined {
  for (const list of data.lists.values()) {
    const successor = data.entries(list.id).find('movedFrom', uuid);
    if (successor) return successor;
  }
  return undefined;
}

/** The entry that an action on this uuid applies to: itself or, if it was moved meanwhile, what has taken over. */
export function presentEntry(data: Data, listId: number, uuid: string): Entry | undefined {
  let entry = data.entries(listId).get(uuid);
  const seen = new Set<string>();
  for (let name = uuid; !seen.has(name);) {
    seen.add(name);
    const successor = successorOf(data, name);
    if (successor) [entry, name] = [successor, successor.uuid];
  }
  return entry;
}
