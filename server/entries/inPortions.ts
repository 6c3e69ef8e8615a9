import { chunk } from 'es-toolkit';
import { valueOf } from '@/shared/records/entry';
import { schemaOf } from '../fields/schemaOf';
import { findEntry, findPresentEntry } from './presentEntry';
import type { Selecting } from './selectEntries';

type Id = string | number;

/** To move so many entries takes less than a tenth of a second, and other changes less than that. */
export const entriesAtOnce = 200;

/** Each selected entry is followed by those below it, in one family. */
function familiesOf(c: Selecting, ids: Id[]): Id[][] {
  const fields = schemaOf(c, c.list.id).subentriesElements;
  const selected = new Map(ids.map(id => [findEntry(c, c.list.id, id)?.uuid ?? String(id), id]));
  const below = (uuid: string) => {
    const entry = findEntry(c, c.list.id, uuid);
    return fields.flatMap(field => (entry && valueOf(entry, field, 'references')) ?? []).filter(id => selected.has(id));
  };
  const nested = new Set([...selected.keys()].flatMap(below));
  const tops = [...selected.keys()].filter(uuid => !nested.has(uuid));
  const taken = new Set<string>();
  // Two outlines may stand each other's entries on their heads, and so leave none at the top.
  return [...tops, ...nested].flatMap(top => {
    const family: Id[] = [];
    const waiting = [top];
    for (let uuid = waiting.pop(); uuid !== undefined; uuid = waiting.pop()) {
      if (taken.has(uuid)) continue;
      taken.add(uuid);
      family.push(selected.get(uuid)!);
      waiting.push(...below(uuid).reverse());
    }
    return family.length ? [family] : [];
  });
}

/**
 * The ids of a selection, parents before what lies below them. A family stays in one portion unless it is larger than
 * that.
 */
export function inPortions(c: Selecting, ids: Id[]): Id[][] {
  if (ids.length <= entriesAtOnce) return ids.length ? [ids] : [];
  // Refuses strange ids before anything is changed.
  for (const id of ids) if (!findEntry(c, c.list.id, id)) findPresentEntry(c, c.list.id, id, 'getListEntries');
  const hasOutlines = schemaOf(c, c.list.id).subentriesElements.length > 0;
  const portions: Id[][] = [[]];
  for (const family of hasOutlines ? familiesOf(c, ids) : ids.map(id => [id]))
    for (const some of chunk(family, entriesAtOnce)) {
      const last = portions.at(-1)!;
      if (last.length + some.length > entriesAtOnce) portions.push(some);
      else last.push(...some);
    }
  return portions;
}
