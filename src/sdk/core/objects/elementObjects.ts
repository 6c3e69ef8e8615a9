import { elementCategories } from '@/shared/constants/elementCategories';
import type { Element, ElementCategory } from '@/shared/records/element';
import type { NewElement } from '@/shared/requests/listRequests';
import { newUuid } from '@/shared/uuid';
import type { ByUuidInList, InList, ResourceIdentifiers } from '../protocol/resources';
import { build, builders } from './builders';
import { changedRecord, onlyRecord } from './changedRecord';
import { updateBuilder } from './edits';
import type { Reads } from './Reads';

interface ElementCopy {
  newElementParams: { name: string; uuid?: string };
  copyEntryValues?: boolean;
}

/** A list's fields, their types and the order of their labels. */
export function elementObjects({ loaders, makeSubscribe }: Reads) {
  const elementcategories = loaders('ELEMENTCATEGORIES', {}, 'load');
  const ecMap: Readonly<Record<number, ElementCategory>> = Object.fromEntries(
    elementCategories.map(type => [type.id, type]),
  );

  function elements({ listId }: InList) {
    const { load } = loaders('LIST_ELEMENTS', { listId }, 'load');
    return {
      load,
      /** Tells the change together with all fields as they are after it. */
      subscribe: makeSubscribe('LIST_ELEMENTS', { listId }, async ({ changes }) => {
        const all = await load();
        const elementsMap: Record<string, Element> = Object.fromEntries(all.map(element => [element.uuid, element]));
        return { ...changes, elements: all, elementsMap };
      }),
      create({ uuid = newUuid(), ...payload }: NewElement) {
        return build('CREATE_LIST_ELEMENT', { listId, uuid }, { ...payload, uuid });
      },
      ...builders({ listId }, { sort: 'SORT_LIST_ELEMENT' }),
    };
  }

  const element = ({ listId, uuid }: ByUuidInList) => ({
    ...loaders('LIST_ELEMENT', { listId, uuid }, 'load'),
    subscribe: makeSubscribe('LIST_ELEMENTS', { listId }, event => changedRecord(event.changes, uuid)),
    update: updateBuilder('UPDATE_LIST_ELEMENT', { listId, uuid }, 'elementData'),
    ...builders(
      { listId, uuid },
      {
        updateMindmap: 'UPDATE_MINDMAP',
        migrate: 'MIGRATE_LIST_ELEMENT',
        deprecate: 'DEPRECATE_LIST_ELEMENT',
      },
    ),
    copy(payload: ElementCopy) {
      const newElementParams = { ...payload.newElementParams, uuid: payload.newElementParams.uuid ?? newUuid() };
      return build(
        'COPY_LIST_ELEMENT',
        { listId, uuid: newElementParams.uuid },
        { ...payload, newElementParams, uuidOfElementToCopy: uuid },
      );
    },
    setAsPrimary: () => build('SET_LIST_ELEMENT_AS_PRIMARY', { listId }, { uuid }),
  });

  return {
    elementcategories: () => elementcategories,
    /** The field types by id, from the table that client and server share: it is there before any load. */
    getEcMap: () => ecMap,
    elements,
    element,
    categorySortOrder: ({ listId, elementId }: ResourceIdentifiers['CATEGORY_SORT_ORDER']) => ({
      ...loaders('CATEGORY_SORT_ORDER', { listId, elementId }, 'load'),
      subscribe: makeSubscribe('CATEGORY_SORT_ORDER', { listId, elementId }, event => onlyRecord(event.changes)),
      ...builders({ listId, elementId }, { sort: 'SORT_CATEGORIES', deleteCombination: 'DELETE_CATEGORY_COMBINATION' }),
    }),
  };
}
