import { groupBy, uniqBy } from 'es-toolkit';
import type { PermissionName } from '@/shared/constants/roles';
import { findFilterProblems } from '@/shared/filters/compileFilter';
import { isFilterEmpty } from '@/shared/filters/getAllFilterTerms';
import type { SavedEntry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { FilterTree } from '@/shared/records/view';
import type { UserChange } from '../core/change';
import { Refusal } from '../core/Refusal';
import { flag, integers, nullable, record, texts, time } from '../core/shapes';
import { checked } from '../http/readInput';
import { findEntry, findPresentEntry, type PresentEntry } from './presentEntry';
import { filterScopeOf, queryEntries } from './queryEntries';

export type Selecting = UserChange & { list: List; uncheckedBody: unknown };

/**
 * The ids of the entries that a body names. With the flag `allKey`, of all live (or all trashed) entries that match its
 * filter except the named ones; a filter that is not understood to the last key then refuses the request. Of the trashed
 * ones, those that came after `deprecatedUntil` are left out too.
 */
export function selectedIds(c: Selecting, allKey: string, { inTrash = false } = {}): (string | number)[] {
  const body = checked(c.uncheckedBody, {
    listEntryUuids: nullable(texts),
    listEntryIds: nullable(integers),
    filter: nullable(record),
    deprecatedUntil: nullable(time),
  });
  const named = new Set([...(body.listEntryUuids ?? []), ...(body.listEntryIds ?? [])] as (string | number)[]);
  if (!checked(c.uncheckedBody, { [allKey]: nullable(flag) })[allKey])
    // Named both ways, an entry could come in two portions.
    return uniqBy([...named], id => findEntry(c, c.list.id, id)?.uuid ?? id);

  const problems = findFilterProblems(body.filter, filterScopeOf(c, c.list.id));
  if (problems.length) throw new Refusal('BAD_REQUEST', problems.join(' ').slice(0, 500));
  const filter = body.filter as FilterTree;
  // Only emptying the trash also takes what moves have left behind, which no question about the trash shows.
  const question = { filter, allowDeprecated: inTrash, onlyDeprecated: inTrash && !isFilterEmpty(filter) };
  const until = body.deprecatedUntil ? Date.parse(body.deprecatedUntil) : Infinity;
  const isInTrash = ({ deprecated_at }: SavedEntry) => !!deprecated_at && Date.parse(deprecated_at) <= until;
  const isLeftOut = (entry: SavedEntry) =>
    (inTrash && !isInTrash(entry)) || named.has(entry.uuid) || named.has(entry.id);
  return queryEntries(c, c.list.id, question).flatMap(entry => (isLeftOut(entry) ? [] : [entry.uuid]));
}

export interface Selected extends PresentEntry {
  /** How the request named it. */
  namedAs: string | number;
}

export type SelectedGroup = ReturnType<typeof presentGroups>[number];

/** The present entries behind these ids, in one group for each list that holds any. Deleted ones are passed over. */
export function presentGroups(c: Selecting, ids: (string | number)[], permission: PermissionName) {
  const found = ids.flatMap((namedAs): Selected[] => {
    const present = findPresentEntry(c, c.list.id, namedAs, permission);
    return present ? [{ ...present, namedAs }] : [];
  });
  const distinct = uniqBy(found, ({ entry }) => entry.uuid);
  return Object.values(groupBy(distinct, ({ entry }) => entry.listId)).map(selected => ({
    listId: selected[0]!.entry.listId,
    uuids: selected.map(({ entry }) => entry.uuid),
    selected,
  }));
}
