import { isTextKey, t } from '@/localization/t';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import type { Element, ElementCategoryName } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import { VoxnikStore } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';

async function getOrCreate(list: List, name: ElementCategoryName): Promise<Element> {
  const voxnik = VoxnikStore();
  const category = elementCategoryByName(name);
  const elements = voxnik.elements({ listId: list.id });
  const existing = (await elements.load()).find(element => element.elementcategory === category.id);
  if (existing) return existing;

  const question = { listId: list.id, workspaceId: list.workspaceId, permissions: ['createListElements'] } as const;
  await voxnik.currentUser().checkPermissions(question);
  const label = `ELEMENTCATEGORIES.${name.toUpperCase()}`;
  return dispatchAndExplain(
    elements.create({
      name: isTextKey(label) ? t(label) : name,
      elementcategory: category.id,
      businessData: category.businessDataDefaults,
      elementData: category.elementDataDefaults,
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

/** Gives a list's first field of a type, and makes one where there is none. Callers that overlap share the new field. */
export const ListElementGenerator = {
  getOrCreateFileElementForList: ofType('Files'),
  getOrCreatePersonElementForList: ofType('Persons'),
  getOrCreateDateElementForList: ofType('Date'),
  getOrCreateSubentriesElementForList: ofType('Subentries'),
};
