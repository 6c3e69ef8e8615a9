import { elementCategoryOf } from '../constants/elementCategories';
import type { Element } from '../records/element';
import type { List } from '../records/list';
import { getTaskData, getTaskDataInAnyApp, type TaskData } from './getTaskData';

/** What the rules ask about a list's fields, looked up once. It holds until the list or one of its fields changes. */
export interface ListSchema {
  list: List;
  /** Without the deleted ones. */
  elements: readonly Element[];
  elementByUuid: ReadonlyMap<string, Element>;
  subentriesElements: readonly Element[];
  taskData: TaskData | null;
}

/** Without an app, as on the server, a list holds tasks if it does so in any app. */
export function listSchema(list: List, listElements: readonly Element[], appType?: string): ListSchema {
  const elements = listElements.filter(element => !element.deprecated_at);
  const tagged = { list, listElements: elements };
  return {
    list,
    elements,
    elementByUuid: new Map(elements.map(element => [element.uuid, element])),
    subentriesElements: elements.filter(element => elementCategoryOf(element)?.name === 'Subentries'),
    taskData: appType ? getTaskData({ ...tagged, appType }) : getTaskDataInAnyApp(tagged),
  };
}

function findField({ elementByUuid }: Pick<ListSchema, 'elementByUuid'>, key: string) {
  const cut = key.indexOf('_');
  const element = cut < 0 ? undefined : elementByUuid.get(key.slice(0, cut));
  if (!element) return undefined;
  const name = key.slice(cut + 1);
  const category = elementCategoryOf(element);
  const isStored = category?.businessDataDefinition[name]?.createColumnInDatabase === true;
  return { element, name, type: category?.name, isStored };
}

type FieldOfKey = Readonly<NonNullable<ReturnType<typeof findField>>>;

const foundFields = new WeakMap<ListSchema['elementByUuid'], Map<string, FieldOfKey>>();

/** The field and the value's name behind an entry key `<element uuid>_<name>`. Thousands of entries share few keys. */
export function fieldOfKey(schema: Pick<ListSchema, 'elementByUuid'>, key: string): FieldOfKey | undefined {
  const found = foundFields.get(schema.elementByUuid) ?? new Map<string, FieldOfKey>();
  const known = found.get(key);
  if (known) return known;
  const field = findField(schema, key);
  // Only the keys of real values, since a stranger can send any number of others.
  if (field?.isStored) foundFields.set(schema.elementByUuid, found.set(key, field));
  return field;
}
