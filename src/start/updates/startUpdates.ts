import { afterStart } from '@/shell/timing/afterStart';
import { globals } from '@/shell/globals';
import { loader } from '@/shell/loader';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { RouterService } from '@/shell/services';

const loadWatcher = loader(() => import('./watchForNewVersions'));

/** Waits for the first screen, with whose files the caching of all others would compete. The phone shell updates itself. */
export function startUpdates(scope: Scope): void {
  if (globals.isMobileApp) return;
  const start = () => loadWatcher.quietly().then(module => module.watchForNewVersions(scope), console.error);
  const onRoute = () => afterStart(scope, start);
  scope.add(ObservableValue.when(RouterService().route$, route => route.name, onRoute));
}
