import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import type { FilterTree } from '@/shared/records/view';
import { CollectionService, VoxnikStore } from '@/shell/services';
import { FilterDialogService } from '../filter/FilterDialogService';
import { ListFilter } from '../filter/ListFilter';

interface Opening {
  list: List;
  listElements: Element[];
  /** The id of the saved filter that is attached to the view. */
  filterId: number | null | undefined;
  /** What the link or screen that led here has passed along. */
  handedOver: { filterTree?: FilterTree } | undefined;
}

/**
 * The filter with which the list opens: that of the view, or else the one that was passed along, or else the one that
 * the person has last set on this list. Otherwise all entries show.
 */
export async function resolveInitialFilter({ list, listElements, filterId, handedOver }: Opening): Promise<ListFilter> {
  const current = CollectionService().getFilter();
  const usual = current?.listId === list.id ? current : FilterDialogService.createDefaultFilter({ list, listElements });
  if (filterId == null)
    return handedOver?.filterTree
      ? ListFilter.deserializeFromJSON({ listId: list.id, ...handedOver }, listElements)
      : usual;
  if (usual.id === filterId) return usual;
  try {
    const saved = await VoxnikStore().listFilters({ listId: list.id }).loadById({ id: filterId });
    return saved ? ListFilter.deserializeFromJSON(saved, listElements) : usual;
  } catch (error) {
    console.warn(error);
    return usual;
  }
}
