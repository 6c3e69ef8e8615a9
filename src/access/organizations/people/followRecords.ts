import { throttle } from 'es-toolkit';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';

interface Source<Item> {
  load(): Promise<readonly Item[]>;
  /** Calls back whenever the records may have changed. */
  subscribe(onChange: () => void): () => void;
}

export interface Followed<Item> {
  /** Null until the first answer. */
  items$: { getValue(): readonly Item[] | null };
  error$: { getValue(): unknown };
  load(): Promise<void>;
}

/** A source's records, live. A failed load takes none away. */
export function followRecords<Item>(scope: Scope, source: Source<Item>): Followed<Item> {
  const items$ = new ObservableValue<readonly Item[] | null>(null);
  const error$ = new ObservableValue<unknown>(null);
  const begin = scope.newestOnly();

  async function load() {
    const isNewest = begin();
    error$.setValue(null);
    try {
      const items = await source.load();
      if (isNewest()) items$.setValue(items);
    } catch (error) {
      if (isNewest()) error$.setValue(error);
    }
  }

  scope.add(source.subscribe(() => void load()));
  // Changes that the server announces while the connection is down are lost.
  scope.add(VoxnikStore().onConnectionChanged(({ onLine }) => void (onLine && load())));
  void load();
  return { items$, error$, load };
}

export const followGroups = (scope: Scope, organizationId: number) =>
  followRecords(scope, VoxnikStore().organizationGroups({ organizationId }));

export const followAccesses = (scope: Scope, organizationId: number) =>
  followRecords(scope, VoxnikStore().organizationAccesses({ organizationId }));

/**
 * All users of an organization. They are read again whenever the group of all users changes, but at most once a second,
 * since a directory may be adding hundreds.
 */
export const followUsers = (scope: Scope, organizationId: number) =>
  followRecords(scope, {
    load: () => VoxnikStore().getOrganizationUsers({ organizationId }),
    subscribe(onChange) {
      const reload = throttle(onChange, 1000);
      scope.add(reload.cancel);
      return VoxnikStore().organizationGroups({ organizationId }).subscribe(reload);
    },
  });

/** Whom the device knows, which includes all members of an organization whose groups have been read. */
export const followKnownUsers = (scope: Scope) => followRecords(scope, VoxnikStore().users());
