import type { Entry } from '@/shared/records/entry';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';

/** Also reads the entry once: it may have changed while the details' code was on its way. */
export function followEntry(scope: Scope, given: Entry): ReadOnlyObservableValue<Entry> {
  const entry$ = new ObservableValue(given);
  const source = VoxnikStore().entry(given);
  scope.add(source.subscribe(entry => entry$.setValue(entry)));
  source.load().then(loaded => entry$.getValue() === given && entry$.setValue(loaded), console.warn);
  return entry$.readOnly();
}
