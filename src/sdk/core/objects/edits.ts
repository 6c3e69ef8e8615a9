import { isEqual, isPlainObject, mapValues, pick, pickBy } from 'es-toolkit';
import type { Settings } from '@/shared/edits/mergeSettings';
import type { EntryValues } from '@/shared/records/entry';
import type { ActionIdentifiers, ActionName, ActionObjectOf, ActionPayload } from '../protocol/actions';
import { build } from './builders';

/** The record as it was when the edit began. Only what differs from it is changed, whatever others have saved since. */
export interface Began<Record> {
  from: Record;
}

type ChangesOf<A extends ActionName> = Omit<ActionPayload<A>, 'mergeBase'>;

/** Changes of the settings under `Key` need `began`, the record as it was before the edit. */
interface Update<A extends ActionName, Key extends keyof ChangesOf<A>> {
  (changes: ChangesOf<A> & { [K in Key]?: never }): ActionObjectOf<A>;
  (changes: ChangesOf<A>, began: Began<ChangesOf<A> & Required<Pick<ChangesOf<A>, Key>>>): ActionObjectOf<A>;
}

const differing = (changes: Settings, from: Settings) =>
  pickBy(changes, (value, key) => !isEqual(value ?? null, from[key] ?? null));

/** The `update` of a record that has settings under `key`. */
export function updateBuilder<A extends ActionName, Key extends keyof ChangesOf<A> & string>(
  action: A,
  identifiers: ActionIdentifiers<A>,
  key: Key,
): Update<A, Key> {
  function whatChanged({ [key as string]: given, ...others }: Settings, from: Settings) {
    const before = (from[key] ?? {}) as Settings;
    const settings = mapValues(differing((given ?? {}) as Settings, before), value => value ?? null);
    const keys = Object.keys(settings);
    return {
      ...differing(others, from),
      ...(keys.length && { [key]: settings, mergeBase: { [key]: pick(before, keys) } }),
    };
  }
  return (changes: Settings, began?: Began<Settings>) => ({
    ...build(action, identifiers, (began ? whatChanged(changes, began.from) : changes) as ActionPayload<A>),
    recordName: began?.from.name as string | undefined,
  });
}

/**
 * Of an entry, the values that merge. The others travel even if unchanged: a date and its `hasTime` are one value. One of
 * the texts may be the title.
 */
export function entryBaseFor(values: EntryValues, from: EntryValues): EntryValues {
  const keys = Object.keys(values).filter(key => /^checklists$|_(files|persons|categories|references|tags)$/.test(key));
  const base = Object.fromEntries(keys.map(key => [key, from[key] ?? (key.endsWith('_tags') ? {} : [])]));
  const hasText = Object.keys(values).some(key => key.endsWith('_text'));
  return hasText ? { ...base, displayString: from.displayString } : base;
}

/** Of a person's settings only the maps merge. A single choice is stored even if it equals the default. */
export const userSettingsBaseFor = (changes: Settings, from: Settings): Settings =>
  pickBy(pick(from, Object.keys(changes)), isPlainObject);
