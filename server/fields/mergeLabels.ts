import { categoryColors } from '@/shared/constants/categoryColors';
import type { Category, Element } from '@/shared/records/element';
import type { Change } from '../core/change';
import { Refusal } from '../core/Refusal';
import { anything, color, integer, nullable, text, uuid } from '../core/shapes';
import { stamp } from '../core/stamp';
import { checked } from '../http/readInput';
import { newLabel } from '../lists/newLabel';

const labelShape = {
  id: nullable(integer),
  uuid: nullable(uuid),
  name: nullable(text()),
  colorHex: nullable(color),
  deprecated_at: anything,
} as const;

/**
 * A field's labels after a save, in the order given. Only `deprecated_at` deletes one, and nothing revives it: a label
 * that the save does not know was added by somebody else meanwhile, and stays.
 */
export function mergeLabels(c: Change, element: Element, given: unknown[]): Category[] {
  const untouched = new Set(element.elementData.predefinedCategories);
  const merged = given.flatMap((each, sortOrder): Category[] => {
    const label = checked(each, labelShape);
    const known = [...untouched].find(other => other.id === label.id || other.uuid === label.uuid);
    if (!known) {
      const colorHex = label.colorHex ?? categoryColors[sortOrder % categoryColors.length]!.colorHex;
      const values = { uuid: label.uuid ?? undefined, name: label.name ?? '', colorHex, sortOrder };
      return label.deprecated_at ? [] : [newLabel(c, element, values)];
    }
    untouched.delete(known);
    const changes = { name: label.name ?? known.name, colorHex: label.colorHex ?? known.colorHex, sortOrder };
    const isSame = Object.entries(changes).every(([key, value]) => known[key as keyof Category] === value);
    if (known.deprecated_at || (isSame && !label.deprecated_at)) return [known];
    const now = stamp(c);
    return [{ ...known, ...changes, updated_at: now, deprecated_at: label.deprecated_at ? now : null }];
  });
  const labels = [...merged, ...[...untouched].map((label, index) => ({ ...label, sortOrder: given.length + index }))];
  if (new Set(labels.map(label => label.uuid)).size < labels.length)
    throw new Refusal('BAD_REQUEST', 'A label is named twice.');
  return labels;
}
