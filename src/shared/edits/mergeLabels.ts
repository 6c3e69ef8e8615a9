import { pick } from 'es-toolkit';
import type { Category } from '../records/element';
import { mergeSettings } from './mergeSettings';
import { Versions } from './Versions';

type Label = Partial<Pick<Category, 'id' | 'uuid' | 'name' | 'colorHex' | 'deprecated_at'>>;

/**
 * A field's labels, or a person's tags, with what an edit has changed since `base`, in their new order. Only
 * `deprecated_at` deletes one, and nothing revives it: one that the edit leaves out stays.
 */
export function mergeLabels<Item extends Label>(held: readonly Item[], edited: readonly Item[], base: readonly Item[]) {
  const uuids = new Map(held.map(label => [label.id, label.uuid]));
  const uuidOf = (label: Item) => label.uuid ?? uuids.get(label.id);
  const named = new Set(edited.map(uuidOf));
  const versions = new Versions(
    held,
    edited,
    base.filter(label => named.has(uuidOf(label))),
    uuidOf,
  );

  return versions.mergedKeys().map((key): Item => {
    const [theirs, mine] = [versions.held.get(key), versions.edited.get(key)];
    if (!theirs || !mine || theirs.deprecated_at) return theirs ?? mine!;
    const changes = pick(mine, ['name', 'colorHex', 'deprecated_at']);
    return { ...theirs, ...mergeSettings(theirs as Label, changes, versions.base.get(key) as Label | undefined) };
  });
}
