import { elementCategoryOf } from '../constants/elementCategories';
import type { Element } from '../records/element';
import { valueKey, valueOf, type EntryValues } from '../records/entry';

interface TypedText {
  text: string;
  listElements: readonly Element[];
  /** The entry whose title is being edited. */
  listEntry?: EntryValues | null;
}

const asTag = (name: string) => name.replace(/\s/g, '').toLowerCase();

/**
 * The values that a typed line stands for: a word like "#urgent" that names a label sets it, the rest is the title.
 * It holds no times, so that editing a title leaves the creation time alone; the builders add them.
 */
export function getListEntryUpdateOrCreateParams({ text, listElements, listEntry }: TypedText): EntryValues {
  const primary = listElements.find(element => element.isPrimary);
  if (!primary) throw new Error('The list has no primary field.');
  const tagFields = listElements.filter(element => elementCategoryOf(element)?.name === 'Categories');
  const values: EntryValues = {};

  function setLabel(field: Element, tag: string): boolean {
    const { predefinedCategories = [], multiple } = field.elementData;
    const label = predefinedCategories.find(({ name, deprecated_at }) => !deprecated_at && asTag(name) === asTag(tag));
    if (!label) return false;
    const old = valueOf({ ...listEntry, ...values }, field, 'categories') ?? [];
    const ids = multiple ? [...new Set([...old, label.id])] : [label.id];
    if (ids.join() !== old.join()) values[valueKey(field, 'categories')] = ids;
    return true;
  }

  const title = text.replace(/(?:^|\s)#(\S+)/g, (word, tag: string) =>
    tagFields.filter(field => setLabel(field, tag)).length ? '' : word,
  );
  return { ...values, [valueKey(primary, 'text')]: title.trim() };
}
