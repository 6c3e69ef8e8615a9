import { isEqual } from 'es-toolkit';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { toInstant } from '@/shared/dates/zonedTime';
import { getPrimaryColumn } from '@/shared/entries/getPrimaryColumn';
import type { Element } from '@/shared/records/element';
import { valueKey, valueOf, type EntryValues, type ValueKey } from '@/shared/records/entry';

type Field = Pick<Element, 'uuid' | 'elementcategory'>;

const getKeys = (element: Field): string[] =>
  Object.keys(elementCategoryOf(element)?.businessDataDefinition ?? {}).map(name => `${element.uuid}_${name}`);

/** The keys that a control saves. All other keys of the field are computed from these. */
export function getKeysToStore(element: Field): string[] {
  const type = elementCategoryOf(element)?.name;
  if (type === 'Textfield') return [valueKey(element, 'text'), valueKey(element, 'textType')];
  return type === 'Date' ? getKeys(element) : [getPrimaryColumn({ listElement: element })];
}

/**
 * Whether the field's value differs between two versions of an entry. Only the field's own keys are compared, so the
 * versions may lack others.
 */
export function isControlDirty(element: Field, before: EntryValues, after: EntryValues): boolean {
  const differs = (key: ValueKey, read = (value: unknown) => value) =>
    !isEqual(read(valueOf(before, element, key)), read(valueOf(after, element, key)));
  const instant = (value: unknown) => toInstant(value);

  const type = elementCategoryOf(element);
  switch (type?.name) {
    case 'Formula':
      return true;
    case 'Textfield':
      return differs('text') || differs('textType');
    case 'Dependencies':
      return differs('references') || differs('milestone');
    case 'Date':
      return (
        differs('date', instant) || differs('endDate', instant) || differs('hasTime', Boolean) || differs('duration')
      );
    default: {
      const key = type?.isStatic ? type.name.toLowerCase() : getPrimaryColumn({ listElement: element });
      return !isEqual(before[key], after[key]);
    }
  }
}
