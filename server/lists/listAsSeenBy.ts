import type { List } from '@/shared/records/list';
import { type Asking, roleInList } from '../sharing/rights';

/** Visitors of a published list do not get the hashes that open its calendar feed and its mailbox. */
export function listAsSeenBy(c: Asking, list: List): List {
  if (c.user && roleInList(c, c.user.id, list)) return list;
  const settings = JSON.parse(JSON.stringify(list.settings, (key, value) => (key === 'hash' ? undefined : value)));
  return { ...list, settings };
}
