import type { Element } from '@/shared/records/element';
import type { Context } from '../core/Context';

/** Of several former versions with the same type, only the last is kept. */
export function rememberFormerField(c: Context, { id, elementcategory, elementData }: Element): void {
  c.db.run('INSERT OR REPLACE INTO formerFields (elementId, elementcategory, elementData) VALUES (?, ?, ?)', [
    id,
    elementcategory,
    JSON.stringify(elementData),
  ]);
}

/** The field in each type that it has had before its present one. */
export const formerFieldsOf = (c: Context, field: Element): Element[] =>
  c.db
    .all<{ elementcategory: number; elementData: string }>(
      'SELECT elementcategory, elementData FROM formerFields WHERE elementId = ? AND elementcategory != ?',
      [field.id, field.elementcategory],
    )
    .map(({ elementcategory, elementData }) => ({ ...field, elementcategory, elementData: JSON.parse(elementData) }));
