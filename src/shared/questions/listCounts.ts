import type { TaskData } from '../entries/getTaskData';
import { isTaskDone } from '../entries/isTaskDone';
import { compileFilter } from '../filters/compileFilter';
import type { FilterScope } from '../filters/compileTerm';
import type { Entry } from '../records/entry';
import type { EntryCounts } from '../requests/entryAnswers';
import type { EntryQuestion } from '../requests/entryRequests';
import { compileScreening } from './compileScreening';
import { Tally } from './Tally';

const [OPEN, DONE, MATCHING] = [1, 2, 4];

/** A list's entries before and after a question's filter, the open and the done ones apart. */
export function tallyList(
  entries: Iterable<Entry>,
  question: EntryQuestion,
  scope: FilterScope & { taskData?: TaskData | null },
): Tally {
  const [isConsidered, matches] = [compileScreening(question), compileFilter(question.filter, scope)];
  return new Tally(entries, entry =>
    isConsidered(entry) ? (isTaskDone(entry, scope.taskData) ? DONE : OPEN) | (matches(entry) ? MATCHING : 0) : 0,
  );
}

export function countsPerStage(tally: Tally): Record<'todo' | 'done', EntryCounts> {
  const countsOf = (stage: number) => ({ total: tally.count(stage), filteredTotal: tally.count(stage | MATCHING) });
  return { todo: countsOf(OPEN), done: countsOf(DONE) };
}

export const countsOfList = (tally: Tally): EntryCounts => ({
  total: tally.count(OPEN) + tally.count(DONE),
  filteredTotal: tally.count(MATCHING),
});
