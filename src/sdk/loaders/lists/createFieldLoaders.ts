import { rooms } from '@/shared/requests/socketMessages';
import type { HostContext } from '../../core/HostContext';
import type { Loaders } from '../../core/protocol/loads';
import type { InList } from '../../core/protocol/resources';
import { notFound, storeInBackground } from '../fallbacks';
import { loadSetOfList } from './loadSetOfList';

const ROOM_LEASE = 300_000;

type FieldLoaders = Pick<Loaders, 'LIST_ELEMENTS' | 'LIST_ELEMENT' | 'ELEMENTCATEGORIES' | 'CATEGORY_SORT_ORDER'>;

export function createFieldLoaders(host: HostContext): FieldLoaders {
  const { data, socket } = host;

  /**
   * Joins the room of the list's fields for five minutes. True if the host was in it already: then pushes have kept the
   * copy current.
   */
  function leaseRoom(listId: number): boolean {
    const list = data.lists.get(listId);
    if (!list) return false;
    const room = rooms.listElements(list.uuid);
    const wasActive = socket.isRoomActive(room);
    socket.requestRoomByName(room);
    host.environment.clock.after(ROOM_LEASE, () => socket.releaseRoomByName(room));
    return wasActive;
  }

  const loadElements = ({ listId }: InList) =>
    loadSetOfList(host, 'elements', listId, { isCopyCurrent: leaseRoom(listId) });

  return {
    LIST_ELEMENTS: { load: loadElements },
    LIST_ELEMENT: {
      load: async ({ listId, uuid }) =>
        (await loadElements({ listId })).find(field => field.uuid === uuid) ?? notFound(),
    },
    ELEMENTCATEGORIES: {
      async load() {
        await host.ensureCatalogue('elementcategories').catch(notFound);
        return data.elementcategories.all().map(category => ({
          ...category,
          translateId: `ELEMENTCATEGORIES.${category.name.toUpperCase()}`,
          explanationTranslateId: `ELEMENTCATEGORIES_EXPLANATIONS.${category.name.toUpperCase()}`,
        }));
      },
    },
    CATEGORY_SORT_ORDER: {
      async load({ listId, elementId }) {
        const { stored } = await host.listSet('categorySortOrders', listId).join();
        storeInBackground(stored);
        return data.categorySortOrders(listId).get(elementId) ?? notFound();
      },
    },
  };
}
