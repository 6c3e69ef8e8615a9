import type { Voxnik } from '@/sdk/core/facade/createVoxnik';
import { newestOnly } from '@/shared/newestOnly';
import type { OwnAccess } from '@/shared/records/access';
import { ObservableValue, type ReadOnlyObservableValue } from './ObservableValue';
import { VoxnikStore } from './services';

type Accesses$ = ReadOnlyObservableValue<OwnAccess[] | null>;

function follow(voxnik: Voxnik): Accesses$ {
  const accesses$ = new ObservableValue<OwnAccess[] | null>(null);
  const begin = newestOnly();
  let hasFailed = false;

  async function load() {
    const isNewest = begin();
    const loaded = await voxnik
      .accesses()
      .load()
      .catch(() => null);
    if (!isNewest()) return;
    hasFailed = !loaded;
    accesses$.setValue(loaded ?? []);
  }

  voxnik.accesses().subscribe(load);
  voxnik.accessToken().subscribe(load);
  voxnik.onConnectionChanged(({ onLine }) => onLine && hasFailed && load());
  void load();
  return accesses$.readOnly();
}

const followed = new WeakMap<Voxnik, Accesses$>();

/**
 * The user's roles, followed once for the whole page. Null before the first answer; none when they cannot be loaded.
 */
export function ownAccesses$(): Accesses$ {
  const voxnik = VoxnikStore();
  if (!followed.has(voxnik)) followed.set(voxnik, follow(voxnik));
  return followed.get(voxnik)!;
}
