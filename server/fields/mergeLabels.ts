import { sumBy } from 'es-toolkit';
import { categoryColors } from '@/shared/constants/categoryColors';
import type { Category, Element } from '@/shared/records/element';
import type { Change } from '../core/change';
import { Refusal } from '../core/Refusal';
import { anything, color, integer, nullable, text, uuid } from '../core/shapes';
import { stamp } from '../core/stamp';
import { checked } from '../http/readInput';
import { newLabels } from '../lists/newLabels';

const labelShape = {
  id: nullable(integer),
  uuid: nullable(uuid),
  name: nullable(text()),
  colorHex: nullable(color),
  deprecated_at: anything,
} as const;

/** The limit for all fields of a list together, since they are sent and read together. Deleted labels count, since they stay. */
const mostLabels = 5000;

const tooManyLabels = () => new Refusal('BAD_REQUEST', 'REFUSALS.TOO_MANY_LABELS', { count: mostLabels });

const labelsOf = ({ elementData }: Element) => elementData.predefinedCategories ?? [];

/**
 * A field's labels after a save, in the order given. Only `deprecated_at` deletes one, and nothing revives it: a label
 * that the save does not know was added by somebody else meanwhile, and stays.
 */
export function mergeLabels(
  c: Change,
  element: Element,
  given: readonly unknown[],
  fieldsOfList: readonly Element[],
): Category[] {
  const room = Math.max(0, mostLabels - sumBy(fieldsOfList, field => labelsOf(field).length));
  const untouched = new Set(labelsOf(element));
  const held = new Map<unknown, Category>();
  for (const label of untouched) held.set(label.id, label).set(label.uuid, label);
  if (given.length > untouched.size + mostLabels) throw tooManyLabels();

  const edits = given.map((each, sortOrder) => {
    const label = checked(each, labelShape);
    const known = [held.get(label.id), held.get(label.uuid)].find(other => other && untouched.delete(other));
    return { label, known, sortOrder };
  });
  const missing = edits.filter(({ label, known }) => !known && !label.deprecated_at);
  if (missing.length > room) throw tooManyLabels();
  const added = newLabels(
    c,
    element,
    missing.map(({ label, sortOrder }) => ({
      uuid: label.uuid ?? undefined,
      name: label.name ?? '',
      colorHex: label.colorHex ?? categoryColors[sortOrder % categoryColors.length]!.colorHex,
      sortOrder,
    })),
  ).values();

  const merged = edits.flatMap(({ label, known, sortOrder }): Category[] => {
    if (!known) return label.deprecated_at ? [] : [added.next().value!];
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
