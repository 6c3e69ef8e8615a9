import type { Background } from '@/shared/records/list';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { InternalApiRestClient } from '@/shell/services';

/** The backgrounds that staff look after. A failed load keeps what was there. */
export function createCatalogue(scope: Scope) {
  const backgrounds$ = new ObservableValue<readonly Background[] | null>(null);
  const error$ = new ObservableValue<unknown>(undefined);
  const begin = scope.newestOnly();

  async function load() {
    const isNewest = begin();
    error$.setValue(undefined);
    try {
      const backgrounds = await InternalApiRestClient()('GET admin/backgrounds');
      if (isNewest()) backgrounds$.setValue(backgrounds);
    } catch (error) {
      console.error(error);
      if (isNewest()) error$.setValue(error);
    }
  }

  void load();
  return { backgrounds$: backgrounds$.readOnly(), error$: error$.readOnly(), load };
}
