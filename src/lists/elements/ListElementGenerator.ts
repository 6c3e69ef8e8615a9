import { elementCategoryByName } from '@/shared/constants/elementCategories';
import type { Element, ElementCategory, ElementCategoryName } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import { newUuid } from '@/shared/uuid';
import { VoxnikStore } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { labelOfCategory } from './labelOfCategory';

const defaultsOf = ({ businessDataDefaults, elementDataDefaults }: ElementCategory) =>
  structuredClone({ businessData: businessDataDefaults, elementData: elementDataDefaults });

interface NewField {
  elementcategory: ElementCategory;
  listElements: readonly Element[];
  name?: string;
  description?: string;
  listId?: number;
  listElementUuid?: string;
}

/**
 * The name that was proposed last. When it comes back unchanged, nobody has typed a name, and choosing another type may
 * change it.
 */
let lastGeneratedName = '';

function generateName({ elementcategory, listElements }: NewField): string {
  const others = listElements.filter(field => field.elementcategory === elementcategory.id).length;
  return (lastGeneratedName = labelOfCategory(elementcategory) + (others ? ` ${others + 1}` : ''));
}

function createListElementFor(field: NewField) {
  const { elementcategory, name, description, listId, listElementUuid = newUuid() } = field;
  return {
    uuid: listElementUuid,
    name: name && name !== lastGeneratedName ? name : generateName(field),
    elementcategory: elementcategory.id,
    deprecated_at: null,
    isPrimary: false,
    visibleInPublicList: true,
    ...defaultsOf(elementcategory),
    ...(!!listId && { listId }),
    ...(!!description && { description }),
  };
}

async function getOrCreate(list: List, name: ElementCategoryName): Promise<Element> {
  const voxnik = VoxnikStore();
  const category = elementCategoryByName(name);
  const elements = voxnik.elements({ listId: list.id });
  const existing = (await elements.load()).find(element => element.elementcategory === category.id);
  if (existing) return existing;

  const question = { listId: list.id, workspaceId: list.workspaceId, permissions: ['createListElements'] } as const;
  await voxnik.currentUser().checkPermissions(question);
  return dispatchAndExplain(
    elements.create({
      name: labelOfCategory(category),
      elementcategory: category.id,
      ...defaultsOf(category),
      isPrimary: false,
    }),
  );
}

const running = new Map<string, Promise<Element>>();

const ofType =
  (name: ElementCategoryName) =>
  ({ list }: { list: List }): Promise<Element> => {
    const key = `${list.id} ${name}`;
    const element = running.get(key) ?? getOrCreate(list, name).finally(() => running.delete(key));
    running.set(key, element);
    return element;
  };

export const ListElementGenerator = {
  /** Not saved yet, and named like "Text 3" unless a name is given. */
  createListElementFor,
  setDefaultValuesOfListElementForEC: (element: Element, category: ElementCategory): Element =>
    Object.assign(element, defaultsOf(category)),
  /** These give a list's first field of a type, and make one where there is none. Callers that overlap share it. */
  getOrCreateFileElementForList: ofType('Files'),
  getOrCreatePersonElementForList: ofType('Persons'),
  getOrCreateDateElementForList: ofType('Date'),
  getOrCreateSubentriesElementForList: ofType('Subentries'),
};
