import type { ServerSetup } from '@/shared/records/ServerSetup';
import { localStore } from '@/shell/device/storage';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { ApiRestClient, VoxnikStore } from '@/shell/services';
import { afterStart } from '@/shell/timing/afterStart';

const KEY = 'voxnik-server-setup';

function isShaped(key: string, value: unknown): boolean {
  if (key === 'maxFileSize') return Number.isFinite(value);
  if (key.endsWith('Url')) return typeof value === 'string' && /^https?:\/\//.test(value);
  return [value].flat().every(each => typeof each === 'string');
}

/** Addresses become links, so whatever is no web address is dropped. */
const checked = (given: unknown): ServerSetup =>
  Object.fromEntries(Object.entries(given ?? {}).filter(([key, value]) => isShaped(key, value)));

const setup$ = new ObservableValue(checked(localStore.getJson(KEY)));

/** What the server is set up for: as last heard on this device until the server has answered, and at first nothing. */
export const serverSetup$ = setup$.readOnly();

let asking: Promise<ServerSetup> | undefined;

/** For a decision that cannot be taken back. Asks once per page; without an answer it gives what was last heard. */
export const loadServerSetup = (): Promise<ServerSetup> =>
  (asking ??= ApiRestClient()('GET setup').then(
    answer => {
      const setup = checked(answer);
      localStore.setJson(KEY, setup);
      setup$.setValue(setup);
      return setup;
    },
    () => {
      asking = undefined;
      return setup$.getValue();
    },
  ));

/** Asks after the first frame, and again when the connection is back, until there is an answer. */
export function followServerSetup(scope: Scope): void {
  afterStart(scope, () => {
    if (VoxnikStore().isOnline()) void loadServerSetup();
    scope.add(VoxnikStore().onConnectionChanged(({ onLine }) => onLine && loadServerSetup()));
  });
}
