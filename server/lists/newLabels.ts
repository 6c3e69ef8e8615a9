import type { Category, Element } from '@/shared/records/element';
import { newUuid } from '@/shared/uuid';
import type { Change } from '../core/change';
import { newShortId } from '../core/secrets';
import { stamp } from '../core/stamp';

type LabelValues = Pick<Category, 'name' | 'colorHex' | 'sortOrder'> & Partial<Pick<Category, 'uuid' | 'resourceTags'>>;

/** The last of so many numbers in a row that no label has had. */
const reserveIds = (c: Change, count: number) =>
  c.db.column<number>(
    `INSERT INTO labelIds VALUES (ifnull((SELECT seq FROM sqlite_sequence WHERE name = 'labelIds'), 0) + ?) RETURNING id`,
    [count],
  )[0]!;

/** Labels with ids that no others have. They are stored by putting them into their field's `predefinedCategories`. */
export function newLabels(
  c: Change,
  element: Pick<Element, 'id' | 'listId'>,
  given: readonly LabelValues[],
): Category[] {
  if (!given.length) return [];
  const firstId = reserveIds(c, given.length) - given.length + 1;
  return given.map(({ name, colorHex, sortOrder, uuid = newUuid(), resourceTags = [] }, index) => {
    const now = stamp(c);
    const place = { elementId: element.id, listId: element.listId };
    const times = { created_at: now, updated_at: now, deprecated_at: null };
    const id = firstId + index;
    return { id, shortId: newShortId(), uuid, name, colorHex, sortOrder, resourceTags, ...place, ...times };
  });
}
