import { isEqual, pick } from 'es-toolkit';
import { isError } from '@/shared/constants/errorCodes';
import { elementChangesToStore } from '@/shared/edits/changesToStore';
import { mindmapToStore } from '@/shared/edits/mergeDrawnMaps';
import { fieldsAfterMove } from '@/shared/fields/fieldsAfterMove';
import type { Element } from '@/shared/records/element';
import type { ElementChanges } from '@/shared/requests/listRequests';
import { actionHandler } from '../../core/engine/ActionHandler';
import type { ByUuidInList, InList } from '../../core/protocol/resources';
import type { Data } from '../../core/resources/Data';
import { entryNames } from '../entries/entryNames';
import { failure } from '../failure';
import { foldEdits } from '../foldEdits';
import { takeOut, unlessGone } from '../outdatedSaves';
import { list, number, optional, record } from '../parameters';

const CHANGEABLE_KEYS = ['name', 'description', 'businessData', 'elementData', 'visibleInPublicList'] as const;
const CATEGORY_KEYS = [
  'id',
  'shortId',
  'uuid',
  'name',
  'colorHex',
  'sortOrder',
  'elementId',
  'listId',
  'created_at',
  'updated_at',
  'deprecated_at',
] as const;

const elementParams = ({ listId, uuid }: ByUuidInList) => ({ listAllId: listId, elementAllId: uuid });

const elementOf = (data: Data, { listId, uuid }: ByUuidInList) => data.elements(listId).get(uuid);

const isElementCached = (data: Data, { identifiers }: { identifiers: ByUuidInList }) =>
  elementOf(data, identifiers) !== undefined;

const areListElementsCached = (data: Data, { identifiers }: { identifiers: InList }) =>
  data.elements(identifiers.listId).isKnown;

const named = async ({ uuid }: ByUuidInList, answer: Promise<Element[] | null>) =>
  (await answer)?.find(element => element.uuid === uuid);

function bodyOf(payload: ElementChanges): ElementChanges {
  const changes = pick(payload, CHANGEABLE_KEYS);
  const predefinedCategories = changes.elementData?.predefinedCategories?.map(label => pick(label, CATEGORY_KEYS));
  return predefinedCategories ? { ...changes, elementData: { ...changes.elementData, predefinedCategories } } : changes;
}

/** Only the server gives a new label its id, and can say whether a formula is sound. */
const needsServer = ({ elementData }: ElementChanges) =>
  !!elementData?.formula || !!elementData?.predefinedCategories?.some(({ id }) => id == null);

export const elementActions = {
  ...actionHandler('CREATE_LIST_ELEMENT', {
    resource: 'LIST_ELEMENT',
    save: ({ rest }, { identifiers, payload }) =>
      named(
        identifiers,
        rest('POST lists/:listAllId/elements', {
          params: { listAllId: identifiers.listId },
          body: [{ ...payload, ...identifiers }],
        }),
      ),
    getErrorMessage: () => failure('LIST_ELEMENTS.ERRORS.CREATING_ELEMENT_FAILED'),
  }),

  ...actionHandler('COPY_LIST_ELEMENT', {
    resource: 'LIST_ELEMENT',
    changesManyEntries: true,
    save: ({ rest }, { identifiers, payload: { uuidOfElementToCopy, ...body } }) =>
      named(
        identifiers,
        rest('POST lists/:listAllId/elements/:elementAllId/copy', {
          params: elementParams({ ...identifiers, uuid: uuidOfElementToCopy }),
          body,
        }),
      ),
    getErrorMessage: () => failure('LIST_ELEMENTS.ERRORS.COPYING_ELEMENT_FAILED'),
  }),

  ...actionHandler('UPDATE_LIST_ELEMENT', {
    resource: 'LIST_ELEMENT',
    onlySaveLastQueuedAction: foldEdits('elementData'),
    isOptimisticUpdatePossible: (data, action) => isElementCached(data, action) && !needsServer(action.payload),
    optimistic(draft, { identifiers, payload }) {
      const changes = elementChangesToStore(elementOf(draft, identifiers)!, payload);
      draft.elements(identifiers.listId).patch(identifiers.uuid, pick(changes, CHANGEABLE_KEYS) as Partial<Element>);
    },
    save: ({ rest }, { identifiers, payload }) =>
      named(
        identifiers,
        rest('PUT lists/:listAllId/elements/:elementAllId', {
          params: elementParams(identifiers),
          body: { ...bodyOf(payload), mergeBase: payload.mergeBase },
        }),
      ),
    getErrorMessage(data, { identifiers, payload }, error) {
      const name = elementOf(data, identifiers)?.name ?? payload.name;
      const description = payload.description ?? undefined;
      return isError(error, 'LIST_ELEMENT_DESCRIPTION_TOO_LONG')
        ? failure('STORE.ERROR_MESSAGES.LIST_ELEMENT_DESCRIPTION_TOO_LONG', { name, description })
        : failure('STORE.ERROR_MESSAGES.UPDATE_LIST_ELEMENT_FAILED', { name });
    },
  }),

  ...actionHandler('UPDATE_MINDMAP', {
    resource: 'LIST_ELEMENT',
    /** Both are sent if the later edit did not begin where the earlier one ended. */
    onlySaveLastQueuedAction(earlier, later) {
      if (!later.mergeBase) return later;
      if (!isEqual(later.mergeBase.mindmapData, earlier.mindmapData)) return undefined;
      return { ...later, mergeBase: earlier.mergeBase };
    },
    isOptimisticUpdatePossible: isElementCached,
    optimistic(draft, { identifiers, payload }) {
      const held = elementOf(draft, identifiers)?.elementData;
      const elementData = { ...held, mindmapData: mindmapToStore(held?.mindmapData, payload) };
      draft.elements(identifiers.listId).patch(identifiers.uuid, { elementData });
    },
    save: ({ restPreventSockets }, { identifiers, payload }) =>
      named(
        identifiers,
        restPreventSockets('PUT lists/:listAllId/mind-maps/:elementAllId', {
          params: elementParams(identifiers),
          body: payload,
        }),
      ),
    getErrorMessage: () => failure('STORE.ERROR_MESSAGES.UPDATE_MINDMAP_FAILED'),
  }),

  ...actionHandler('SET_LIST_ELEMENT_AS_PRIMARY', {
    resource: 'LIST_ELEMENTS',
    onlySaveLastQueuedAction: true,
    isOptimisticUpdatePossible: areListElementsCached,
    optimistic(draft, { identifiers, payload }) {
      const elements = draft.elements(identifiers.listId);
      const [old, chosen] = [elements.all().find(element => element.isPrimary), elements.get(payload.uuid)];
      if (!old || !chosen || chosen.isPrimary) return;
      elements.set({ ...old, isPrimary: false, sortOrder: chosen.sortOrder });
      elements.set({ ...chosen, isPrimary: true, sortOrder: old.sortOrder });
    },
    save: ({ restPreventSockets }, { identifiers, payload }) =>
      restPreventSockets('PUT lists/:listAllId/elements/:elementAllId/setAsPrimary', {
        params: elementParams({ ...identifiers, uuid: payload.uuid }),
      }),
    getErrorMessage: () => failure('LIST_ELEMENTS.ERRORS.SETTING_PRIMARY_FAILED'),
  }),

  ...actionHandler('SORT_LIST_ELEMENT', {
    resource: 'LIST_ELEMENTS',
    payloadValidation: { beforeAnchorId: number, toSortId: number },
    isOptimisticUpdatePossible: areListElementsCached,
    optimistic(draft, { identifiers, payload: { toSortId: moved, beforeAnchorId: anchor }, timestamp }) {
      const elements = draft.elements(identifiers.listId);
      const order = fieldsAfterMove(elements.all(), moved, anchor);
      order.forEach((element, sortOrder) => elements.set({ ...element, sortOrder, updated_at: timestamp }));
    },
    save: ({ restPreventSockets }, { identifiers, payload }) =>
      restPreventSockets('PUT lists/:listAllId/elements/sort', {
        params: { listAllId: identifiers.listId },
        body: payload,
      }),
    getErrorMessage: () => failure('LIST_ELEMENTS.ERRORS.REORDERING_ELEMENT_FAILED'),
  }),

  ...actionHandler('MIGRATE_LIST_ELEMENT', {
    resource: 'LIST_ELEMENT',
    changesManyEntries: true,
    payloadValidation: { newElementcategory: number, migrationParameters: optional(record) },
    async save({ rest }, { identifiers, payload }) {
      await rest('PUT lists/:listAllId/elements/:elementAllId/changeElementcategory', {
        params: elementParams(identifiers),
        body: payload,
      });
    },
    getErrorMessage: () => failure('LIST_ELEMENTS.ERRORS.CREATING_ELEMENT_FAILED'),
  }),

  ...actionHandler('DEPRECATE_LIST_ELEMENT', {
    resource: 'LIST_ELEMENT',
    isOptimisticUpdatePossible: isElementCached,
    optimistic: (draft, { identifiers: { listId, uuid } }) => draft.elements(listId).delete(uuid),
    save: ({ rest }, { identifiers }) =>
      unlessGone(rest('DELETE lists/:listAllId/elements/:elementAllId', { params: elementParams(identifiers) })),
    applyAnswer: (draft, element, { identifiers: { listId, uuid } }) => takeOut(draft.elements(listId), uuid, element),
    directResponse: () => undefined,
    getErrorMessage: () => failure('LIST_ELEMENTS.ERRORS.DELETING_ELEMENT_FAILED'),
  }),

  ...actionHandler('SORT_CATEGORIES', {
    resource: 'CATEGORY_SORT_ORDER',
    payloadValidation: { beforeAnchorId: { type: ['array', 'number'] }, toSortId: list },
    prepare: (data, { identifiers }) => data.categorySortOrders(identifiers.listId).revision,
    async save({ rest }, { identifiers: { listId, elementId }, payload }) {
      const sortedCategoryIds = await rest('PUT lists/:listAllId/elements/:elementAllId/kanbanSort', {
        params: { listAllId: listId, elementAllId: elementId },
        body: payload,
      });
      return { listId, elementId, sortedCategoryIds };
    },
    applyAnswer(draft, order, { prepared: revision }) {
      const orders = draft.categorySortOrders(order.listId);
      // If the revision has changed, a push has already brought this order or a later one. The answer has no time by
      // which to tell, and could undo the later one.
      if (orders.revision !== revision) return;
      orders.set({ ...orders.get(order.elementId), ...order });
      // Another host on the same store may have read a later one already. So the orders are read again.
      const copy = draft.listSynchronizations.get(order.listId);
      if (copy) draft.listSynchronizations.set({ ...copy, nextCategorySortOrderWatermark: undefined });
    },
    getErrorMessage: (data, { identifiers }) =>
      failure('LIST_ENTRIES.ERRORS.REORDER_FAILED', {
        entryName: entryNames(data, identifiers.listId).entryNamePlural,
      }),
  }),

  ...actionHandler('DELETE_CATEGORY_COMBINATION', {
    resource: 'CATEGORY_SORT_ORDER',
    changesManyEntries: true,
    payloadValidation: { combination: list },
    async save({ rest }, { identifiers: { listId, elementId }, payload: { combination } }) {
      await rest('DELETE lists/:listAllId/elements/:elementAllId/categories-sort-order-combination', {
        params: { listAllId: listId, elementAllId: elementId },
        query: { combination },
      });
    },
    getErrorMessage(data, { identifiers: { listId, elementId }, payload: { combination } }) {
      const labels = data
        .elements(listId)
        .all()
        .find(({ id }) => id === elementId)?.elementData.predefinedCategories;
      const names = combination.map(
        id => labels?.find(label => label.id === id)?.name ?? data.users.get(id)?.displayname,
      );
      return failure('KANBAN_VIEW.ERRORS.DELETE_KANBAN_LIST_ERROR', { name: names.filter(Boolean).join(', ') });
    },
  }),
};
