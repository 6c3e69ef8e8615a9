import type { Scope } from '@/shell/Scope';
import { ObservableValue } from '@/shell/ObservableValue';
import { InternalApiRestClient } from '@/shell/services';

const refreshEvery = 10_000;
/** In ms. If the spinner were shorter, a quick answer would make the figure flicker. */
const shortestSpin = 500;

export function createSummary(scope: Scope) {
  const userCount$ = new ObservableValue<number | null>(null);
  const isLoading$ = new ObservableValue(false);

  async function load() {
    isLoading$.setValue(true);
    try {
      userCount$.setValue((await InternalApiRestClient()('GET admin/summary')).users);
    } catch {
      // The client has logged it, and the next round tries again.
    } finally {
      setTimeout(() => isLoading$.setValue(false), shortestSpin);
    }
  }

  void load();
  const timer = setInterval(load, refreshEvery);
  scope.add(() => clearInterval(timer));

  return { userCount$: userCount$.readOnly(), isLoading$: isLoading$.readOnly() };
}
