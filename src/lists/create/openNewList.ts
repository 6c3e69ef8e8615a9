import { goToListState } from '@/platform/url/routeTargets';
import type { List } from '@/shared/records/list';

/** A list that the server is still filling stays closed. */
export async function openNewList(list: List | null | void): Promise<void> {
  if (list && !list.isBuilding) await goToListState({ listShortId: list.shortId, listName: list.name });
}
