import { VoxnikErrorCodes } from '../constants/errorCodes';
import { valueOf, type EntryValues } from '../records/entry';
import { EntryRuleError } from './EntryRuleError';
import { fieldOfKey } from './listSchema';
import type { WriteContext } from './WriteContext';

/** Throws when the written values would make an entry wait for itself. */
export function checkDependencies({ schema, entries }: WriteContext, uuid: string, values: EntryValues): void {
  for (const key in values) {
    const field = fieldOfKey(schema, key);
    if (field?.type !== 'Dependencies' || field.name !== 'references') continue;
    const predecessors = new Set(valueOf(values, field.element, 'references'));
    for (const predecessor of predecessors) {
      if (predecessor === uuid)
        throw new EntryRuleError('DEPENDENCIES_CYCLE', VoxnikErrorCodes.DEPENDENCIES_CYCLE.description);
      for (const earlier of valueOf(entries.get(predecessor) ?? {}, field.element, 'references') ?? [])
        predecessors.add(earlier);
    }
  }
}
