import { ObservableValue } from '../ObservableValue';
import type { Scope } from '../Scope';

/** True until the page's first screen has been drawn. */
export const isStarting$ = new ObservableValue(false);

/** For work that the first screen does not need, and would have to wait for. Later on it runs at once. */
export function afterStart(scope: Scope, work: () => void): void {
  scope.add(ObservableValue.when(isStarting$, isStarting => !isStarting, work));
}
