import { sumBy } from 'es-toolkit';
import { userViewModi } from '@/shared/constants/viewTypes';
import { Tally } from '@/shared/questions/Tally';
import type { HostContext } from '../../core/HostContext';
import type { TaskStatistic, TodosStatistics } from '../../core/protocol/todosAnswers';
import { KeptResults, readerOf } from '../entries/KeptResults';
import { compileTaskTraits, smartListTraits, taskDataOf, traits } from './taskTraits';

/** A tally takes a kilobyte. */
const KEPT_TALLIES = 2000;

const statisticOf = (tallies: Tally[], trait: number | undefined): TaskStatistic => ({
  total: trait ? sumBy(tallies, tally => tally.count(trait)) : 0,
  overdue: trait ? sumBy(tallies, tally => tally.count(trait | traits.overdue)) : 0,
});

/** The navigation's counts. A list is counted once, and again only when its fields, its stars or the day change. */
export function createTodosStatistics(host: HostContext): () => Promise<TodosStatistics> {
  const { data, environment } = host;
  const kept = new KeptResults<Tally>(host, KEPT_TALLIES);

  function compute(listIds: number[]): TodosStatistics {
    const reader = readerOf(host);
    const tallies = new Map<number, Tally>();
    for (const list of listIds.flatMap(id => data.lists.get(id) ?? [])) {
      if (!taskDataOf(data, list)) continue;
      const count = () =>
        new Tally(data.entries(list.id).values(), compileTaskTraits(data, list, environment.clock.now()));
      tallies.set(list.id, kept.get({ key: `${list.id} ${reader}`, listIds: [list.id], readsTags: true }, count));
    }
    const viewTypes = tallies.size ? Object.values(userViewModi) : [];
    const all = [...tallies.values()];
    return {
      byListId: Object.fromEntries([...tallies].map(([id, tally]) => [id, statisticOf([tally], traits.open)])),
      byViewType: Object.fromEntries(viewTypes.map(type => [type, statisticOf(all, smartListTraits[type])])),
    };
  }

  return () => {
    const listIds = [...data.lists.values()]
      .filter(list => !list.isBuilding && host.isListAvailableOffline(list.id))
      .map(list => list.id)
      .sort((a, b) => a - b);
    const question = `statistics ${listIds} ${readerOf(host)}`;
    return host.firstPages.answer({ question, listIds, compute: () => compute(listIds) });
  };
}
