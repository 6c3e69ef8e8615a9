import type { ViewModel } from '@/collection/viewModel/ViewModel';
import type { GanttViewSettings } from '@/collection/viewModel/viewSettings';
import type { Element } from '@/shared/records/element';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { followFigures } from '../common/followFigures';

interface Input {
  listId: number;
  view: ViewModel<GanttViewSettings>;
  dateElement$: ReadOnlyObservableValue<Element>;
  dependenciesElement$: ReadOnlyObservableValue<Element>;
}

/**
 * The uuids of the entries that delay the end of the plan. Empty if the view does not mark them. The server computes
 * them, so without a connection the last answer stays.
 */
export function followCriticalPaths(scope: Scope, { listId, view, dateElement$, dependenciesElement$ }: Input) {
  const voxnik = VoxnikStore();
  const uuids$ = new ObservableValue<ReadonlySet<string>>(new Set());
  const begin = scope.newestOnly();

  async function ask() {
    const isNewest = begin();
    if (!view.settings.showCriticalPaths) return uuids$.getValue().size > 0 && uuids$.setValue(new Set());
    const fields = {
      dateElementAllId: dateElement$.getValue().id,
      dependencyElementAllId: dependenciesElement$.getValue().id,
    };
    const paths = await voxnik.list({ id: listId }).loadCriticalPaths(fields).catch(console.warn);
    if (paths && isNewest()) uuids$.setValue(new Set(paths.flatMap(({ entryUuids }) => entryUuids)));
  }

  const question$ = scope.ComputedObservableValue(
    [view.settings$, dateElement$, dependenciesElement$],
    ({ showCriticalPaths }, date, dependencies) => `${!!showCriticalPaths} ${date.id} ${dependencies.id}`,
  );
  scope.add(question$.stream(() => void ask()));
  followFigures(scope, listId, ask);
  return uuids$.readOnly();
}
