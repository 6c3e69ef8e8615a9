import type { Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';

/** The entry of a cell, for as long as its editor is open. */
export function followEntry(scope: Scope, listEntry: Entry) {
  const listEntry$ = new ObservableValue(listEntry);
  scope.add(
    VoxnikStore()
      .entry(listEntry)
      .subscribe(changed => listEntry$.setValue(changed)),
  );
  return listEntry$.readOnly();
}
