import { eventBus } from '@/shared/eventBus';
import { ObservableValue, type ReadOnlyObservableValue } from './ObservableValue';
import type { Scope } from './Scope';
import { VoxnikStore } from './services';

interface Source<T> {
  load(): Promise<T>;
  /** Calls back with what is to be shown from now on, or without a value if it has to be loaded again. */
  subscribe(onChange: (published?: T | null) => void): () => void;
}

export interface Followed<T> {
  /** Null until the first answer. */
  value$: ReadOnlyObservableValue<T | null>;
  /** Why the last load failed. */
  error$: ReadOnlyObservableValue<unknown>;
  load(): Promise<void>;
}

/**
 * A small reading that stays up to date. It is loaded again after each gap in the connection, since changes announced in
 * the meantime are lost. A failed load takes nothing away.
 */
export function followRead<T>(scope: Scope, source: Source<T>) {
  const value$ = new ObservableValue<T | null>(null);
  const error$ = new ObservableValue<unknown>(null);
  const begin = scope.newestOnly();

  async function load() {
    const isNewest = begin();
    error$.setValue(null);
    try {
      const value = await source.load();
      if (isNewest()) value$.setValue(value);
    } catch (error) {
      if (isNewest()) error$.setValue(error);
    }
  }

  function show(value: T) {
    begin();
    error$.setValue(null);
    value$.setValue(value);
  }

  scope.add(source.subscribe(published => (published == null ? void load() : show(published))));
  scope.add(eventBus.on('voxnik-pushes-missed', () => void load()));
  scope.add(VoxnikStore().onConnectionChanged(({ onLine }) => void (onLine && error$.getValue() && load())));
  void load();
  return { value$, error$: error$.readOnly(), load } satisfies Followed<T>;
}
