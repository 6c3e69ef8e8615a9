import type { Element } from '@/shared/records/element';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';

/** The fields of a list, live. It begins with those that were already loaded. */
export function followFields(scope: Scope, { listId, loaded }: { listId: number; loaded: readonly Element[] }) {
  const fields$ = new ObservableValue([...loaded]);
  scope.add(
    VoxnikStore()
      .elements({ listId })
      .subscribe(({ elements }) => fields$.setValue(elements)),
  );
  return fields$.readOnly();
}
