import { chunk, isEqual, pick } from 'es-toolkit';
import { moveDate } from '@/shared/dates/moveDate';
import { Schedule } from '@/shared/dates/Schedule';
import { updateEntry } from '@/shared/entries/updateEntry';
import type { Element } from '@/shared/records/element';
import { type EntryValues, valueOf } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { Change } from '../core/change';
import { oneOf } from '../core/shapes';
import { editEntries } from '../entries/editEntries';
import { atOnce } from '../core/atOnce';
import { answerWith } from '../entries/presentEntry';
import { queryEntries } from '../entries/queryEntries';
import { longRoute, openRoute } from '../http/route';
import { requireField, schemaOf } from './schemaOf';

function scheduleOf(c: Change & { list: List; params: Record<'dependencyElementAllId' | 'dateElementAllId', string> }) {
  const schema = schemaOf(c, c.list.id);
  const dependencies = requireField(schema, c.params.dependencyElementAllId, 'Dependencies');
  const dates = requireField(schema, c.params.dateElementAllId, 'Date');
  return new Schedule(queryEntries(c, c.list.id, {}), dependencies, dates, c.user?.timezone);
}

interface Move {
  uuid: string;
  listId: number;
  /** In days. */
  shift: number;
  /** The dates for which that was planned. Absent in what an earlier version of the server has left unfinished. */
  from?: (string | null)[];
}

const datesOf = (entry: EntryValues, field: Element) =>
  (['date', 'endDate', 'duration'] as const).map(name => valueOf(entry, field, name) ?? null);

export const scheduleRoutes = [
  openRoute('GET lists/:listAllId/dependencies/:dependencyElementAllId/dates/:dateElementAllId/critical-paths', c =>
    scheduleOf(c)
      .criticalPaths()
      .map(entryUuids => ({ entryUuids })),
  ),

  longRoute('PUT lists/:listAllId/dependencies/:dependencyElementAllId/dates/:dateElementAllId', {
    plan(c) {
      const { strategy } = c.body({ strategy: oneOf(['forwards', 'backwards']) });
      const dates = requireField(schemaOf(c, c.list.id), c.params.dateElementAllId, 'Date');
      const moves = scheduleOf(c)
        .adjust(strategy)
        .map(({ entry, shift }): Move => ({ ...pick(entry, ['uuid', 'listId']), shift, from: datesOf(entry, dates) }));
      return chunk(moves, atOnce.records);
    },
    make(c, moves) {
      const listElement = requireField(schemaOf(c, c.list.id), c.params.dateElementAllId, 'Date');
      const { timezone } = c.user;
      editEntries(c, c.list.id, edit => {
        for (const { uuid, shift, from } of moves) {
          const listEntry = edit.entries.get(uuid);
          // Somebody has set another date meanwhile.
          if (listEntry && from && !isEqual(from, datesOf(listEntry, listElement))) continue;
          const moved = listEntry && moveDate({ listEntry, listElement, timezone }, { days: shift });
          if (moved) updateEntry(edit, uuid, moved);
        }
      });
      return answerWith(c, moves);
    },
  }),
];
