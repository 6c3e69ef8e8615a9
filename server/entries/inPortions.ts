import { orderBy, sumBy } from 'es-toolkit';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { getPrimaryColumn } from '@/shared/entries/getPrimaryColumn';
import { type EntryValues, type SavedEntry, valueOf } from '@/shared/records/entry';
import { atOnce, lettersPerRecord } from '../core/atOnce';
import { type Context, type Part, perServer } from '../core/Context';
import { inGroups } from '../core/inGroups';
import { type Schema, schemaOf } from '../fields/schemaOf';
import { findEntry, findPresentEntry } from './presentEntry';
import type { Selecting } from './selectEntries';

type Id = string | number;

/** As how many ordinary entries one counts for the number of its list's fields alone. */
const weightOfFields = ({ allElements }: Schema): number => allElements.length / 50;

/** How many entries of this list are changed at once where each takes as long as the others. */
export const fittingEntries = (c: Context, listId: number): number =>
  Math.ceil(atOnce.records / Math.max(1, weightOfFields(schemaOf(c, listId))));

const companionCounts = perServer((): string[] => []);

/** Rows of a feature that go along when their entry moves. Of entries with many, fewer are moved at once. */
export const companions =
  (table: string, entryColumn: string): Part =>
  server =>
    void companionCounts(server).push(`(SELECT count(*) FROM ${table} WHERE ${entryColumn} = value)`);

/**
 * As how many ordinary entries each of these counts, by the time that its fields, long texts, files, checklists and
 * companions take. To look at all its columns would itself take longer than everything else that is planned.
 */
export function weightsOf(c: Context, schema: Schema, entries: (SavedEntry | undefined)[]): number[] {
  const fields = schema.allElements.filter(field => !elementCategoryOf(field)?.isStatic);
  const keys = fields.map(listElement => getPrimaryColumn({ listElement }));
  const counts = c.db.all<{ id: number; count: number }>(
    `SELECT value AS id, ${companionCounts(c).join(' + ')} AS count FROM json_each(?) WHERE count > 5`,
    [JSON.stringify(entries.map(each => each?.id))],
  );
  const countOf = new Map(counts.map(({ id, count }) => [id, count]));
  return entries.map(entry => {
    if (!entry) return 1;
    let weight = weightOfFields(schema) + ((countOf.get(entry.id) ?? 0) + entry.comment_count) / 5;
    for (const key of keys) {
      const value = entry[key];
      if (typeof value === 'string') weight += value.length / lettersPerRecord;
      else if (Array.isArray(value)) weight += value.length / 5;
    }
    for (const { items } of entry.checklists ?? []) weight += items.length / 400;
    return Math.max(1, weight);
  });
}

/**
 * Each selected entry comes after those below it, in one family. Families and siblings stand in the order in which
 * their places in the outline can be given back: the last to go to the trash first, else from top to bottom.
 */
function familiesOf(c: Selecting, ids: Id[]): Id[][] {
  const fields = schemaOf(c, c.list.id).subentriesElements;
  const selected = new Map(ids.map(id => [findEntry(c, c.list.id, id)?.uuid ?? String(id), id]));
  const entries = [...selected.keys()].map(uuid => ({ ...findEntry(c, c.list.id, uuid), uuid }));
  const pathOf = (entry: EntryValues) => valueOf(entry, fields[0]!, 'path') ?? '';
  const ordered = orderBy(entries, [entry => entry.deprecated_at ?? '', pathOf], ['desc', 'asc']);
  const below = new Map(
    entries.map(entry => [
      entry.uuid,
      fields.flatMap(field => valueOf(entry, field, 'references') ?? []).filter(uuid => selected.has(uuid)),
    ]),
  );
  const nested = new Set([...below.values()].flat());
  const tops = ordered.flatMap(({ uuid }) => (nested.has(uuid) ? [] : [uuid]));
  const taken = new Set<string>();
  // Two outlines may stand each other's entries on their heads, and so leave none at the top.
  return [...tops, ...nested].flatMap(top => {
    const family: Id[] = [];
    const waiting = [top];
    for (let uuid = waiting.pop(); uuid !== undefined; uuid = waiting.pop()) {
      if (taken.has(uuid)) continue;
      taken.add(uuid);
      family.push(selected.get(uuid)!);
      waiting.push(...below.get(uuid)!);
    }
    return family.length ? [family.reverse()] : [];
  });
}

/**
 * The ids of a selection, in the order in which its entries can leave the trash. They go there the other way round. A
 * family of an outline stays in one portion unless it is larger than that. `growthOf` tells how many letters an entry is
 * to get.
 */
export function inPortions(c: Selecting, ids: Id[], growthOf: (entry: SavedEntry) => number = () => 0): Id[][] {
  const schema = schemaOf(c, c.list.id);
  const found = ids.map(id => findEntry(c, c.list.id, id));
  const weighed = weightsOf(c, schema, found).map((weight, index) => {
    const entry = found[index];
    return entry ? Math.max(weight, growthOf(entry) / lettersPerRecord) : weight;
  });
  const weights = new Map(ids.map((id, index) => [id, weighed[index]!]));
  const weigh = (some: Id[]) => sumBy(some, id => weights.get(id)!);
  if (weigh(ids) <= atOnce.records) return ids.length ? [ids] : [];
  // Refuses strange ids before anything is changed.
  for (const [index, id] of ids.entries()) if (!found[index]) findPresentEntry(c, c.list.id, id, 'getListEntries');
  const hasOutlines = schema.subentriesElements.length > 0;
  const families = hasOutlines ? familiesOf(c, ids) : ids.map(id => [id]);
  const parts = families.flatMap(family => (weigh(family) > atOnce.records ? family.map(id => [id]) : [family]));
  return inGroups(parts, atOnce.records, weigh).map(some => some.flat());
}
