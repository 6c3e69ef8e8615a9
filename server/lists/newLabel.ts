import type { Category, Element } from '@/shared/records/element';
import { newUuid } from '@/shared/uuid';
import type { Change } from '../core/change';
import { newShortId } from '../core/secrets';
import { stamp } from '../core/stamp';

/** A label with an id that no other has. It is stored by putting it into its field's `predefinedCategories`. */
export function newLabel(
  c: Change,
  element: Pick<Element, 'id' | 'listId'>,
  values: Pick<Category, 'name' | 'colorHex' | 'sortOrder'> & Partial<Pick<Category, 'uuid' | 'resourceTags'>>,
): Category {
  const { name, colorHex, sortOrder, uuid = newUuid(), resourceTags = [] } = values;
  const id = c.db.column<number>('INSERT INTO labelIds DEFAULT VALUES RETURNING id')[0]!;
  const now = stamp(c);
  const place = { elementId: element.id, listId: element.listId };
  const times = { created_at: now, updated_at: now, deprecated_at: null };
  return { id, shortId: newShortId(), uuid, name, colorHex, sortOrder, resourceTags, ...place, ...times };
}
