import { memoize, uniq } from 'es-toolkit';
import type { Context } from '../core/Context';
import { leadsToSite } from '../http/sites';
import type { Counterparts } from './Counterparts';

/** Up to where a tag, a quotation or a Markdown link ends them. An address that holds another one is found as a whole. */
const addresses = /(https?:\/\/[^\s"'<>()[\]\\`|/?#]+)(?:[/?#][^\s"'<>()[\]\\`|]*)?/gi;

const shortIds = /(?<=[/=])[a-z][a-z\d]{6,13}(?![\w-])/gi;

interface Place {
  shortId: string;
  listShortId: string;
}

/**
 * Where the copies of the named entries are, also if an original has moved to another list since somebody named it.
 * Undefined for an entry that was not copied; what names no entry is left out.
 */
function copiesOfEntries(c: Context, named: string[], counterparts: Counterparts): Map<string, Place | undefined> {
  const originals = c.db.all<{ shortId: string; uuid: string }>(
    `WITH RECURSIVE named AS (
       SELECT shortId, uuid, 0 AS moveId FROM entries WHERE shortId IN (SELECT value FROM json_each(?))
       UNION ALL SELECT shortId, toUuid, id FROM named JOIN entryMoves ON fromUuid = uuid AND id > moveId
     ) SELECT * FROM named`,
    [JSON.stringify(named)],
  );
  const copied = originals.flatMap(({ uuid }) => (counterparts.has(uuid) ? counterparts.translate(uuid) : []));
  const places = c.db.all<Place & { uuid: string }>(
    `SELECT entries.uuid, entries.shortId, lists.shortId AS listShortId FROM entries JOIN lists ON lists.id = listId
     WHERE entries.uuid IN (SELECT value FROM json_each(?))`,
    [JSON.stringify(copied)],
  );
  const placeOf = new Map(places.map(place => [place.uuid, place]));
  const found = new Map<string, Place | undefined>();
  for (const { shortId, uuid } of originals)
    found.set(shortId, found.get(shortId) ?? placeOf.get(counterparts.translate(uuid)));
  return found;
}

/** The text with its links to copied lists and entries leading to their copies. Addresses of files stay. */
export function leadToCopies(c: Context, text: string, counterparts: Counterparts): string {
  const isOurs = memoize((origin: string) => leadsToSite(c.settings, origin));
  const isOwnPage = (address: string, origin: string) => isOurs(origin) && !address.startsWith('/api/', origin.length);
  const pages = [...text.matchAll(addresses)].flatMap(([address, origin]) =>
    isOwnPage(address, origin!) ? address : [],
  );
  if (!pages.length) return text;

  const named = uniq(pages.flatMap(page => page.match(shortIds) ?? []));
  const copies = copiesOfEntries(c, named, counterparts);
  const isList = 'SELECT shortId FROM lists WHERE shortId IN (SELECT value FROM json_each(?))';
  const lists = new Set(c.db.column<string>(isList, [JSON.stringify(named)]));
  function pageOfCopy(page: string) {
    const entry = page.match(shortIds)?.find(id => copies.has(id));
    if (!entry) return page.replaceAll(shortIds, id => counterparts.translate(id));
    const copy = copies.get(entry);
    if (!copy) return page;
    const own = (id: string) => (lists.has(id) ? copy.listShortId : counterparts.translate(id));
    return page.replaceAll(shortIds, id => (id === entry ? copy.shortId : own(id)));
  }
  return text.replaceAll(addresses, (address, origin) => (isOwnPage(address, origin) ? pageOfCopy(address) : address));
}
