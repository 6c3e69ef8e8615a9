import { isEqual, pickBy } from 'es-toolkit';
import { buildDurationString } from '@/localization/durationWords';
import { dependencyTypes } from '@/shared/constants/dependencyTypes';
import { splitDurationString } from '@/shared/dates/durations';
import { getDefaultDependencyTag } from '@/shared/dates/entryDates';
import type { Element } from '@/shared/records/element';
import { valueKey, valueOf, type DependencyTag, type Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';

export interface Dependency {
  /** The entry that waits. The dependency is stored in it. */
  sourceListEntry: Entry;
  targetListEntry: Entry;
  listElement: Element;
}

interface Form {
  type: DependencyTag['type'];
  text: string;
  lagType: 'lag' | 'lead';
  /** The typed text. */
  number: string;
  unit: string;
}

const UNITS = ['day', 'week', 'year'];

function formOf(tag: Partial<DependencyTag> = {}): Form {
  const [amount = 0, unit = 'day'] = splitDurationString(tag.lag);
  const type = tag.type && tag.type in dependencyTypes ? tag.type : 'sf';
  return { type, text: tag.text ?? '', lagType: amount < 0 ? 'lead' : 'lag', number: String(Math.abs(amount)), unit };
}

function tagOf({ type, text, lagType, number, unit }: Form): DependencyTag {
  const amount = Number(number) * (lagType === 'lead' ? -1 : 1);
  return { type, text, lag: amount === 0 ? getDefaultDependencyTag().lag : buildDurationString(amount, unit) };
}

/**
 * The settings of one dependency. They are stored in a tag. A save changes only the edited values in the newest version
 * of the tag, and sends no other tags.
 */
export function createDependencyEdit(scope: Scope, { sourceListEntry, targetListEntry, listElement }: Dependency) {
  const voxnik = VoxnikStore();
  const source = voxnik.entry(sourceListEntry);
  const storedIn = (entry: Entry) => valueOf(entry, listElement, 'tags')?.[targetListEntry.uuid];
  let stored = storedIn(sourceListEntry);
  scope.add(source.subscribe(entry => (stored = storedIn(entry))));
  const began = formOf(stored);
  const form$ = new ObservableValue(began);

  return {
    form$: form$.readOnly(),
    /** Another program may have stored a unit that is not offered here. It stays among the choices. */
    units: UNITS.includes(began.unit) ? UNITS : [began.unit, ...UNITS],
    set: (changes: Partial<Form>) => form$.setValue({ ...form$.getValue(), ...changes }),
    /** A whole number. An empty field means no lag. */
    isValid: () => /^\s*\d{0,7}\s*$/.test(form$.getValue().number),

    async save(): Promise<void> {
      const before = tagOf(began);
      const changes = pickBy(tagOf(form$.getValue()), (value, key) => value !== before[key]);
      const tag = { ...(stored ?? getDefaultDependencyTag()), ...changes };
      if (isEqual(tag, stored)) return;
      // The server merges tags with the version that the edit began from. With an empty base, this tag is set and all
      // others stay.
      const values = { [valueKey(listElement, 'tags')]: { [targetListEntry.uuid]: tag } };
      await voxnik.dispatch(source.update(values, { from: {} }));
    },
  };
}
