import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element } from '@/shared/records/element';
import { type EntryValues, valueOf } from '@/shared/records/entry';

/** The names of the labels, people, files or entries that a field holds; undefined for a field with a single value. */
export function namesOfValue(entry: EntryValues, element: Element): string[] | undefined {
  switch (elementCategoryOf(element)?.name) {
    case 'Categories':
      return (valueOf(entry, element, 'categories_sort') ?? []).map(label => label.name);
    case 'Persons':
      return (valueOf(entry, element, 'persons_sort') ?? []).map(person => person.displayname);
    case 'Files':
      return (valueOf(entry, element, 'filesData') ?? []).map(file => file.fileName);
    case 'References':
    case 'Subentries':
    case 'Dependencies':
      return (valueOf(entry, element, 'references_sort') ?? []).flatMap(other => other.displayString ?? []);
    default:
      return undefined;
  }
}
