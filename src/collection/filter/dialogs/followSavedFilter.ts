import { isEqual } from 'es-toolkit';
import { Scope } from '@/shell/Scope';
import { CollectionService, VoxnikStore } from '@/shell/services';
import { ListFilter } from '../ListFilter';
import { contentOf } from './createSavedFilters';

/**
 * To be called when the open list's filter was saved. The server may refuse that later, and if the person then gives the
 * save up, the stored filter applies again. Edits since then stay. Ends when another filter is chosen.
 */
export function followSavedFilter(saved: ListFilter): void {
  const openList = CollectionService();
  const scope = new Scope();
  let applied = saved;
  let content = contentOf(saved);

  scope.add(openList.onSelectedFilterChanged(filter => void (filter !== applied && scope.destroy())));
  scope.add(
    VoxnikStore()
      .listFilter({ listId: saved.listId, uuid: saved.uuid! })
      .subscribe(record => {
        const stored = ListFilter.deserializeFromJSON(record, openList.getElements());
        const isEdited = !isEqual(contentOf(applied), content);
        if (isEdited || openList.getFilter() !== applied || isEqual(contentOf(stored), content)) return;
        content = contentOf(stored);
        applied = stored;
        openList.setFilter(stored);
      }),
  );
}
