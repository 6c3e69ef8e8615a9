import { sumBy, uniq } from 'es-toolkit';
import { compileSearch } from '@/shared/filters/compileSearch';
import type { SavedEntry } from '@/shared/records/entry';
import { count, flag, integers, nullable, optional, record, text, texts } from '../core/shapes';
import { visibleFields } from '../fields/fieldsAsSeenBy';
import { openRoute, route } from '../http/route';
import { accessesToList } from '../sharing/rights';
import { entriesOf } from './HeldEntries';
import { answerWith, answerWithOne, requireEntry } from './presentEntry';
import { compileQuestion, orderShape, pageOf, queryEntries, questionShape, visibleEntries } from './queryEntries';

const byId: [] = [];

export const entryReadRoutes = [
  openRoute('GET lists/:listAllId/entries/:entryAllId', c =>
    answerWithOne(c, requireEntry(c, c.list.id, c.params.entryAllId)),
  ),

  openRoute('GET lists/:listAllId/entriesViaUUIDs', c => {
    const { uuids, allowDeprecated } = c.query({ uuids: optional(texts), allowDeprecated: optional(flag) });
    const found = [...new Set(uuids)].flatMap(uuid => entriesOf(c, c.list.id).get(uuid) ?? []);
    return answerWith(c, found).filter(entry => allowDeprecated || !entry.deprecated_at);
  }),

  openRoute('GET lists/:listAllId/entries/search', c => {
    const { query, limit = 5 } = c.query({ query: optional(text()), limit: optional(count) });
    const matches = query ? compileSearch(query, visibleFields(c, c.user?.id, c.list.id)) : () => true;
    return pageOf(visibleEntries(c, c.list.id, null), entry => !entry.deprecated_at && matches(entry), { limit });
  }),

  openRoute('POST lists/:listAllId/entries/filter', c => {
    const question = c.body({ ...questionShape, orderBy: orderShape, skip: nullable(count), limit: nullable(count) });
    return queryEntries(c, c.list.id, { ...question, orderBy: question.orderBy ?? byId, limit: question.limit ?? 100 });
  }),

  openRoute('POST lists/:listAllId/entries/filter/total', c => {
    const question = c.body(questionShape);
    const entries = visibleEntries(c, c.list.id, byId);
    const countOf = (matches: (entry: SavedEntry) => boolean) => sumBy(entries, entry => Number(matches(entry)));
    return {
      total: countOf(compileQuestion(c, c.list.id, { ...question, filter: null })),
      filteredTotal: countOf(compileQuestion(c, c.list.id, question)),
    };
  }),

  openRoute('POST lists/:listAllId/filter/listEntryIds', c => {
    const { listEntryIds, filter } = c.body({ listEntryIds: integers, filter: nullable(record) });
    const ids = new Set(listEntryIds);
    const matches = compileQuestion(c, c.list.id, { filter, allowDeprecated: true });
    return visibleEntries(c, c.list.id, byId).flatMap(entry => (ids.has(entry.id) && matches(entry) ? [entry.id] : []));
  }),

  route('GET lists/:listAllId/statistics', c => {
    const held = accessesToList(c, c.list);
    const holders = (kind: 'userId' | 'groupId') => uniq(held.flatMap(access => access[kind] ?? [])).length;
    const ask = <Value>(sql: string) => c.db.column<Value>(sql, [c.list.id])[0]!;
    return {
      entriesTotal: ask<number>('SELECT count(*) FROM entries WHERE listId = ? AND deprecated_at IS NULL'),
      userListAccesses: holders('userId'),
      groupListAccesses: holders('groupId'),
      lastActivityCreatedAt: ask<string | null>(
        'SELECT max(coalesce(origin_created_at, created_at)) FROM activities WHERE listId = ?',
      ),
    };
  }),
];
