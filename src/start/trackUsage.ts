import { serverSetup$ } from '@/platform/serverSetup';
import { globals } from '@/shell/globals';
import { loader } from '@/shell/loader';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { afterStart } from '@/shell/timing/afterStart';

const loadReporting = loader(() => import('@/platform/usage/reportUsage'));

/** Nothing is fetched, kept or reported unless the server names a usage service. */
export function trackUsage(scope: Scope): void {
  if (globals.environment !== 'production') return;
  afterStart(scope, () =>
    scope.add(
      ObservableValue.when(
        serverSetup$,
        setup =>
          setup.analyticsScriptUrl ||
          setup.errorTrackerScriptUrl ||
          setup.tagManagerScriptUrl ||
          setup.pageCounterScriptUrl,
        () =>
          loadReporting
            .quietly()
            .then(({ reportUsage }) => reportUsage(scope))
            .catch(console.warn),
      ),
    ),
  );
}
