import { uniq } from 'es-toolkit';
import type { Context } from '../core/Context';
import { leadsToSite, siteFinder } from '../http/sites';
import type { Counterparts } from './Counterparts';

/** What an address may consist of. A tag, a quotation, a Markdown link or a sign such as "，" or "…" ends it. */
const signs = String.raw`-\w\p{L}\p{M}\p{Nd}!$%&*+,.:;=@^{}~`;
const addresses = new RegExp(String.raw`https?://[${signs}][${signs}/?#]*`, 'giu');

/** Addresses of files, and those that hold another one. */
const staying = /^[^/]+\/\/[^/?#]+\/api\/|.https?:\/\//i;

const id = String.raw`(?:[a-z][a-z\d]{6,13}|[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12})(?![\w-])`;
const ids = new RegExp(`(?<=[^/][/=])${id}`, 'gi');

/** An entry and its list: "/i/LIST/ENTRY", in old addresses also "/collections/LIST/entries/ENTRY". */
const entryPage = new RegExp(
  String.raw`/(?:i|entries|collections|lists)/(${id})(?:/(?:\w+/${id}/)?entries)?/(${id})`,
  'i',
);

interface Place {
  shortId: string;
  listShortId: string;
}

/**
 * Where the copies of the named entries are, also if an original has moved to another list since somebody named it. One
 * that was made without a connection is named by its uuid, which outlives a moved original.
 */
function copiesOfEntries(c: Context, named: string[], counterparts: Counterparts): Map<string, Place> {
  const originals = c.db.all<{ name: string; uuid: string }>(
    `WITH RECURSIVE named AS (
       SELECT value AS name, coalesce(uuid, value) AS uuid, 0 AS moveId
       FROM json_each(?) LEFT JOIN entries ON shortId = value OR uuid = value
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

/** The text with its links to copied lists and entries leading to their copies. */
export function leadToCopies(c: Context, text: string, counterparts: Counterparts): string {
  const isSite = siteFinder(c.settings);
  const isToLead = (address: string) =>
    address.search(ids) >= 0 && leadsToSite(c.settings, address, isSite) && !staying.test(address);
  const pages = new Set(text.match(addresses)?.filter(isToLead));
  if (!pages.size) return text;

  const named = uniq([...pages].flatMap(page => entryPage.exec(page)?.[2] ?? []));
  const copies = copiesOfEntries(c, named, counterparts);
  function pageOfCopy(page: string) {
    const [, list, entry] = entryPage.exec(page) ?? [];
    const copy = copies.get(entry ?? '');
    if (!copy && /\/(?:i|entries)\//.test(page)) return page;
    const placed = copy ? page.replace(list!, copy.listShortId).replace(entry!, copy.shortId) : page;
    return placed.replaceAll(ids, id => counterparts.translate(id));
  }
  return text.replaceAll(addresses, address => (pages.has(address) ? pageOfCopy(address) : address));
}
