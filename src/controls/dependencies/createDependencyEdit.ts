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
  /** The entry that waits, and holds the tag. */
  sourceListEntry: Entry;
  targetListEntry: Entry;
  listElement: Element;
}

interface Form {
  type: DependencyTag['type'];
  text: string;
  lagType: 'lag' | 'lead';
  /** As it stands in the field. */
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

/** The settings of one dependency. Only what was changed is laid over its newest tag, and only that tag is sent. */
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
    /** A unit that only another program writes stays on offer. */
    units: UNITS.includes(began.unit) ? UNITS : [began.unit, ...UNITS],
    set: (changes: Partial<Form>) => form$.setValue({ ...form$.getValue(), ...changes }),
    /** A lag is a whole number; an empty field is none. */
    isValid: () => /^\s*\d{0,7}\s*$/.test(form$.getValue().number),

    async save(): Promise<void> {
      const before = tagOf(began);
      const changes = pickBy(tagOf(form$.getValue()), (value, key) => value !== before[key]);
      const tag = { ...(stored ?? getDefaultDependencyTag()), ...changes };
      if (isEqual(tag, stored)) return;
      // Merged against a base without tags, a map of one tag sets that one and leaves the others.
      const values = { [valueKey(listElement, 'tags')]: { [targetListEntry.uuid]: tag } };
      await voxnik.dispatch(source.update(values, { from: {} }));
    },
  };
}
