import type { Scope } from '@/shell/Scope';
import { loader } from '@/shell/loader';
import { CollectionService, VoxnikStore } from '@/shell/services';
import { viewTypeOf } from '../viewTypes/viewTypeTable';

const loadNotice = loader(() => import('./tellOfHiddenEntries'));

/**
 * Tells the person when an entry that they have created does not pass the list's filter, and therefore does not appear.
 */
export function noticeHiddenEntries(scope: Scope, listId: number): void {
  scope.add(
    VoxnikStore()
      .entries({ listId })
      .subscribe(({ added = [] }) => {
        // Entries without an id were created on this device and are not saved yet.
        const made = added.filter(({ id }) => !id);
        const [filter, view] = [CollectionService().getFilter(), CollectionService().getView()];
        if (made.length === 0 || !filter?.getTotal() || (view && viewTypeOf(view.type).dimsFilteredOut)) return;
        loadNotice.quietly().then(({ tellOfHiddenEntries }) => tellOfHiddenEntries(made), console.warn);
      }),
  );
}
