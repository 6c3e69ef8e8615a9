import { sumBy } from 'es-toolkit';
import { userViewModi } from '@/shared/constants/viewTypes';
import { startOfDay } from '@/shared/dates/dayOf';
import { startOf } from '@/shared/dates/zonedTime';
import { assigneeFieldOf } from '@/shared/entries/taskFields';
import { Tally } from '@/shared/questions/Tally';
import type { HostContext } from '../../core/HostContext';
import type { ReadersDay, TaskStatistic, TodosStatistics } from '../../core/protocol/todosAnswers';
import { KeptResults } from '../entries/KeptResults';
import { memberIdsOf } from '../entries/memberIdsOf';
import { compileTaskTraits, smartListTraits, taskDataOf, traits } from './taskTraits';

/** A tally takes a kilobyte. */
const KEPT_TALLIES = 2000;

/** All that the counts depend on beside the lists themselves. */
interface Reader {
  userId: number | undefined;
  dayStart: number;
  timezone: string | undefined;
  /** The smart lists whose assignee filter is on, and the lists that it narrows. */
  filteredTypes: number[];
  narrowedListIds: number[];
}

const statisticOf = (counted: [Tally, number][]): TaskStatistic => ({
  total: sumBy(counted, ([tally, trait]) => tally.count(trait)),
  overdue: sumBy(counted, ([tally, trait]) => tally.count(trait | traits.overdue)),
});

function smartListStatistic(tallies: Map<number, Tally>, type: number, reader: Reader): TaskStatistic {
  const trait = smartListTraits[type];
  if (!trait) return { total: 0, overdue: 0 };
  const narrowed = new Set(reader.filteredTypes.includes(type) ? reader.narrowedListIds : []);
  const shown = statisticOf([...tallies].map(([id, tally]) => [tally, narrowed.has(id) ? trait | traits.mine : trait]));
  const hidden = sumBy([...tallies.values()], tally => tally.count(trait)) - shown.total;
  return hidden > 0 ? { ...shown, hidden } : shown;
}

/** The navigation's counts. A list is counted once, and again only when its fields, its stars or the day change. */
export function createTodosStatistics(host: HostContext) {
  const { data, environment } = host;
  const kept = new KeptResults<Tally>(host, KEPT_TALLIES);

  const canBeNarrowed = (listId: number) =>
    new Set(memberIdsOf(data, listId)).size > 1 && !!assigneeFieldOf(data.elements(listId).all());

  function readerOf(listIds: number[], day: ReadersDay | void): Reader {
    const filteredTypes = data.userViews
      .all()
      .filter(({ type }) => type === userViewModi.USER_TODAY || type === userViewModi.USER_AGENDA)
      .flatMap(({ type, settings }) => (Number.isFinite(settings.filterByUserId) ? type : []));
    return {
      userId: data.currentUser.get()?.id,
      dayStart: day ? startOfDay(day.today, day.timezone) : startOf(environment.clock.now(), 'day'),
      timezone: day?.timezone,
      filteredTypes,
      narrowedListIds: filteredTypes.length > 0 ? listIds.filter(canBeNarrowed) : [],
    };
  }

  function compute(listIds: number[], reader: Reader): TodosStatistics {
    const { userId, dayStart, timezone } = reader;
    const tallies = new Map<number, Tally>();
    for (const list of listIds.flatMap(id => data.lists.get(id) ?? [])) {
      if (!taskDataOf(data, list)) continue;
      const key = [list.id, userId, dayStart, timezone].join();
      const count = () => new Tally(data.entries(list.id).values(), compileTaskTraits(data, list, dayStart, timezone));
      tallies.set(list.id, kept.get({ key, listIds: [list.id], readsTags: true }, count));
    }
    const viewTypes = tallies.size ? Object.values(userViewModi) : [];
    return {
      byListId: Object.fromEntries([...tallies].map(([id, tally]) => [id, statisticOf([[tally, traits.open]])])),
      byViewType: Object.fromEntries(viewTypes.map(type => [type, smartListStatistic(tallies, type, reader)])),
    };
  }

  return (_: unknown, day: ReadersDay | void): Promise<TodosStatistics> => {
    const listIds = [...data.lists.values()]
      .filter(list => !list.isBuilding && !list.deprecated_at && host.isListAvailableOffline(list.id))
      .map(list => list.id)
      .sort((a, b) => a - b);
    const reader = readerOf(listIds, day);
    const question = `statistics ${listIds} ${JSON.stringify(reader)}`;
    return host.firstPages.answer({ question, listIds, compute: () => compute(listIds, reader) });
  };
}
