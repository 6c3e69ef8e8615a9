import { isEqual } from 'es-toolkit';
import type { ViewModel } from '@/collection/viewModel/ViewModel';
import type { Element } from '@/shared/records/element';
import type { FilterTree } from '@/shared/records/view';
import type { TableAggregations } from '@/shared/requests/entryAnswers';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { chosenAggregationOf } from './aggregationsOf';
import { followFigures } from '../followFigures';

interface Input {
  listId: number;
  view: ViewModel;
  listElements$: ReadOnlyObservableValue<Element[]>;
  filterTree$: ReadOnlyObservableValue<FilterTree>;
}

/** The figures below the names of the columns, all in one question. Null until the first answer. */
export function followAggregations(scope: Scope, { listId, view, listElements$, filterTree$ }: Input) {
  const voxnik = VoxnikStore();
  const aggregations$ = new ObservableValue<TableAggregations | null>(null);
  const begin = scope.newestOnly();
  let lastQuestion: object | undefined;

  function question() {
    const aggregate: Record<string, string> = {};
    for (const field of listElements$.getValue()) {
      const chosen = chosenAggregationOf(view, field);
      if (chosen) aggregate[field.uuid] = chosen.id;
    }
    return { filter: filterTree$.getValue(), aggregate };
  }

  /** After a failure, the old figures stay until the next change or connection. */
  async function ask() {
    const isNewest = begin();
    const asked = (lastQuestion = question());
    const answer = await voxnik.entries({ listId }).loadAggregationsForTableView(asked).catch(console.warn);
    if (answer && isNewest()) aggregations$.setValue(answer);
  }

  scope.add(
    ObservableValue.stream([view.settings$, listElements$, filterTree$], () => {
      if (!isEqual(question(), lastQuestion)) void ask();
    }),
  );
  followFigures(scope, listId, ask);
  return aggregations$.readOnly();
}
