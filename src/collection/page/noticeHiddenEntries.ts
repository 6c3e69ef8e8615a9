import type { Scope } from '@/shell/Scope';
import { loader } from '@/shell/loader';
import { CollectionService, VoxnikStore } from '@/shell/services';

const loadNotice = loader(() => import('./tellOfHiddenEntries'));

/** An entry that is made here and does not pass the list's filter would vanish without a word. */
export function noticeHiddenEntries(scope: Scope, listId: number): void {
  scope.add(
    VoxnikStore()
      .entries({ listId })
      .subscribe(({ added = [] }) => {
        // Only what was made on this device comes before it is saved.
        const made = added.filter(({ id }) => !id);
        if (made.length === 0 || !CollectionService().getFilter()?.getTotal()) return;
        loadNotice.quietly().then(({ tellOfHiddenEntries }) => tellOfHiddenEntries(made), console.warn);
      }),
  );
}
