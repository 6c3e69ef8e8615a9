import { t } from '@/localization/t';
import { recurrence } from '@/shared/constants/recurrence';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { RecurrenceRule } from '@/shared/records/schedule';
import { loader } from '@/shell/loader';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';

const AddRecurrenceRuleModal = lazyDialog(
  loader(() => import('./AddRecurrenceRuleModal')),
  module => module.AddRecurrenceRuleModal,
);

/** Only this dialog needs the library that computes occurrences. */
const RecurrenceRuleModal = lazyDialog(
  loader(() => import('./RecurrenceRuleModal')),
  module => module.RecurrenceRuleModal,
);

interface Input {
  list: List;
  listEntry$: ReadOnlyObservableValue<Entry>;
  /** The type of a new rule. */
  ruleType?: RecurrenceRule['type'];
}

export const isOccurrenceDone = (occurrence: Entry['occurrence']) => occurrence?.state === recurrence.states.taskDone;

/**
 * The rule of an entry's series. A repeating entry that has neither a rule nor an error message is still loading its
 * rule.
 */
export function createEntryRecurrence(scope: Scope, { list, listEntry$, ruleType = recurrence.types.auto }: Input) {
  const voxnik = VoxnikStore();
  const rule$ = new ObservableValue<RecurrenceRule | null>(null);
  const errorMessage$ = new ObservableValue<string | null>(null);
  const ruleId$ = scope.ComputedObservableValue([listEntry$], entry => entry.occurrence?.ruleId);
  const begin = scope.newestOnly();

  async function load(id: number | undefined) {
    const isNewest = begin();
    rule$.setValue(null);
    errorMessage$.setValue(null);
    if (id === undefined) return;
    try {
      const rule = await voxnik.recurrenceRule({ listId: list.id, id }).load();
      if (isNewest()) rule$.setValue(rule);
    } catch {
      const reason = voxnik.isOnline() ? 'REPEATER_COULD_NOT_BE_LOADED' : 'REPEATERS_ARE_NOT_AVAILABLE_OFFLINE';
      if (isNewest()) errorMessage$.setValue(t(`RECURRENCE.${reason}`));
    }
  }
  scope.add(ruleId$.stream(id => void load(id)));
  scope.add(voxnik.onConnectionChanged(({ onLine }) => onLine && errorMessage$.getValue() && load(ruleId$.getValue())));

  return {
    rule$: rule$.readOnly(),
    errorMessage$: errorMessage$.readOnly(),

    /** The dialog that shows the rule, or adds one. Null while the rule of a repeating entry is not loaded. */
    getRecurrenceDialog(dateElement?: Element) {
      const [entry, rule] = [listEntry$.getValue(), rule$.getValue()];
      if (rule) return RecurrenceRuleModal({ list, entry, rule });
      return entry.occurrence ? null : AddRecurrenceRuleModal({ list, entry, ruleType, dateElement });
    },
  };
}

export type EntryRecurrence = ReturnType<typeof createEntryRecurrence>;
