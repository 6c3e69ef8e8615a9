import { isEqual, isPlainObject } from 'es-toolkit';

export type Settings = Record<string, unknown>;

interface MergeRule {
  /** How many levels merge by key. At 2, a map of positions merges, and one position is a single value. */
  levels?: number;
  /** For settings in which null says something other than their default. */
  keepsNull?: boolean;
}

/** A filter tree is a single value: merging two of them key by key would give a filter that nobody made. */
const isMap = (value: unknown): value is Settings => isPlainObject(value) && !('AND' in value || 'OR' in value);

/**
 * The held settings with those `changes` that differ from `base`. A key that `changes` leaves out stays, and null
 * removes it. A map among the changes is given whole and merges by its own keys; one that was removed meanwhile comes
 * back whole.
 */
export function mergeSettings<Held extends Settings>(
  held: Held,
  changes: Settings,
  base: Settings = {},
  { levels = 2, keepsNull = false }: MergeRule = {},
): Held {
  const merged: Settings = { ...held };
  const below = { levels: levels - 1, keepsNull };
  for (const [key, value] of Object.entries(changes)) {
    const [theirs, before] = [held[key], base[key]];
    if (isEqual(value, before)) continue;
    if (value === undefined || (value === null && !keepsNull)) delete merged[key];
    else if (levels === 1 || !isMap(value)) merged[key] = value;
    else if (isMap(theirs)) merged[key] = mergeMap(theirs, value, isMap(before) ? before : {}, below);
    else merged[key] = mergeMap({}, value, {}, below);
  }
  return merged as Held;
}

/** As `mergeSettings`, for a record that is given whole: a key of `base` that it lacks is removed. */
export function mergeMap<Held extends Settings>(
  held: Held,
  edited: Settings,
  base: Settings,
  rule: MergeRule = { levels: 1 },
): Held {
  const removals = Object.fromEntries(Object.keys(base).map(key => [key, undefined]));
  return mergeSettings(held, { ...removals, ...edited }, base, rule);
}
