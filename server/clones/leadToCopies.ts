import { memoize, uniq } from 'es-toolkit';
import type { Context } from '../core/Context';
import { leadsToSite, originsOfSites } from '../http/sites';
import type { Counterparts } from './Counterparts';

/** What an address may consist of. A tag, a quotation, a Markdown link or a sign such as "，" or "…" ends it. */
const signs = String.raw`-\w\p{L}\p{M}\p{Nd}!$%&*+,.:;=@^{}~`;
const addresses = new RegExp(String.raw`(https?://[${signs}]+)(?:[/?#][${signs}/?#]*)?`, 'giu');

const id = String.raw`(?:[a-z][a-z\d]{6,13}|[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12})(?![\w-])`;
const ids = new RegExp(`(?<=[/=])${id}`, 'gi');

/** The page of an entry, which stands behind its list, or in old addresses behind "entries". */
const entryPage = new RegExp(`/(?:i|entries)/(?:(?:${id}/)?(${id}))?`, 'i');

interface Place {
  shortId: string;
  listShortId: string;
}

/**
 * Where the copies of the named entries are, also if an original has moved to another list since somebody named it. One
 * that was made without a connection is named by its uuid.
 */
function copiesOfEntries(c: Context, named: string[], counterparts: Counterparts): Map<string, Place> {
  const originals = c.db.all<{ name: string; uuid: string }>(
    `WITH RECURSIVE named AS (
       SELECT value AS name, coalesce((SELECT uuid FROM entries WHERE shortId = value), value) AS uuid, 0 AS moveId
       FROM json_each(?)
       UNION ALL SELECT name, toUuid, id FROM named JOIN entryMoves ON fromUuid = uuid AND id > moveId
     ) SELECT name, uuid FROM named`,
    [JSON.stringify(named)],
  );
  const copied = originals.filter(({ uuid }) => counterparts.has(uuid));
  const places = c.db.all<Place & { uuid: string }>(
    `SELECT entries.uuid, entries.shortId, lists.shortId AS listShortId FROM entries JOIN lists ON lists.id = listId
     WHERE entries.uuid IN (SELECT value FROM json_each(?))`,
    [JSON.stringify(copied.map(({ uuid }) => counterparts.translate(uuid)))],
  );
  const placeOf = new Map(places.map(place => [place.uuid, place]));
  return new Map(
    copied.flatMap(({ name, uuid }) => {
      const place = placeOf.get(counterparts.translate(uuid));
      return place ? [[name, place]] : [];
    }),
  );
}

/**
 * The text with its links to copied lists and entries leading to their copies. Addresses of files stay, and so does
 * each that holds another one.
 */
export function leadToCopies(c: Context, text: string, counterparts: Counterparts): string {
  const originsAt = originsOfSites(c.settings);
  const isOurs = memoize((origin: string) => leadsToSite(c.settings, origin, originsAt));
  const isOwnPage = (address: string, origin: string) =>
    isOurs(origin) && !address.startsWith('/api/', origin.length) && !/.https?:\/\//i.test(address);
  const pages = [...text.matchAll(addresses)].flatMap(([address, origin]) =>
    isOwnPage(address, origin!) ? address : [],
  );
  if (!pages.length) return text;

  const named = uniq(pages.flatMap(page => entryPage.exec(page)?.[1] ?? []));
  const copies = copiesOfEntries(c, named, counterparts);
  const isList = 'SELECT shortId FROM lists WHERE shortId IN (SELECT value FROM json_each(?))';
  const all = uniq(pages.flatMap(page => page.match(ids) ?? []));
  const lists = new Set(c.db.column<string>(isList, [JSON.stringify(all)]));
  function pageOfCopy(page: string) {
    const entry = entryPage.exec(page);
    if (!entry) return page.replaceAll(ids, id => counterparts.translate(id));
    const copy = copies.get(entry[1] ?? '');
    if (!copy) return page;
    const own = (id: string) => (lists.has(id) ? copy.listShortId : counterparts.translate(id));
    return page.replaceAll(ids, id => (id === entry[1] ? copy.shortId : own(id)));
  }
  return text.replaceAll(addresses, (address, origin) => (isOwnPage(address, origin) ? pageOfCopy(address) : address));
}
