import { moveDate } from '@/shared/dates/moveDate';
import { Schedule } from '@/shared/dates/Schedule';
import { updateEntry } from '@/shared/entries/updateEntry';
import type { List } from '@/shared/records/list';
import type { Change } from '../core/change';
import { oneOf } from '../core/shapes';
import { editEntries } from '../entries/editEntries';
import { answerWith } from '../entries/presentEntry';
import { queryEntries } from '../entries/queryEntries';
import { openRoute, route } from '../http/route';
import { requireField, schemaOf } from './schemaOf';

function scheduleOf(c: Change & { list: List; params: Record<'dependencyElementAllId' | 'dateElementAllId', string> }) {
  const schema = schemaOf(c, c.list.id);
  const dependencies = requireField(schema, c.params.dependencyElementAllId, 'Dependencies');
  const dates = requireField(schema, c.params.dateElementAllId, 'Date');
  return { dates, schedule: new Schedule(queryEntries(c, c.list.id, {}), dependencies, dates, c.user?.timezone) };
}

export const scheduleRoutes = [
  openRoute('GET lists/:listAllId/dependencies/:dependencyElementAllId/dates/:dateElementAllId/critical-paths', c =>
    scheduleOf(c)
      .schedule.criticalPaths()
      .map(entryUuids => ({ entryUuids })),
  ),

  route('PUT lists/:listAllId/dependencies/:dependencyElementAllId/dates/:dateElementAllId', c => {
    const { strategy } = c.body({ strategy: oneOf(['forwards', 'backwards']) });
    const { timezone } = c.user;
    const { dates, schedule } = scheduleOf(c);
    const moves = schedule.adjust(strategy);
    editEntries(c, c.list.id, edit => {
      for (const { entry, shift } of moves) {
        const moved = moveDate({ listEntry: entry, listElement: dates, timezone }, { days: shift });
        if (moved) updateEntry(edit, entry.uuid, moved);
      }
    });
    return answerWith(
      c,
      moves.map(({ entry }) => entry),
    );
  }),
];
