import { entryIdOf } from '@/shared/entries/entryIdOf';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { ReminderService, VoxnikStore } from '@/shell/services';
import type { DateEditParams, DateEditResult } from './DateEditResult';
import { dateValuesOf } from './dateValuesOf';
import { reminderOn } from './reminderOn';
import { storedDateOf } from './storedDateOf';

export interface DateOfEntry {
  listEntry$: ReadOnlyObservableValue<Entry>;
  listElement: Element;
  /** Limits the rows that the dialog offers, and its earliest day. */
  dialogParams?: Pick<DateEditParams, 'showHasTime' | 'showEndDate' | 'showDuration' | 'showReminder' | 'minDate'>;
}

/** Saves one date of an entry, and with it the user's reminder on that date. Callers report failures. */
export function createDateControl(_: Scope, owner: { readonly current: DateOfEntry }) {
  const voxnik = VoxnikStore();
  const updatingReminder$ = new ObservableValue(false);
  const entry = () => owner.current.listEntry$.getValue();
  const reminder = () => reminderOn(entry(), owner.current.listElement);

  const store = (date: Omit<DateEditResult, 'reminder'>) =>
    voxnik.dispatch(voxnik.entry(entry()).update(dateValuesOf(owner.current.listElement, date), { from: entry() }));

  return {
    reminder,
    updatingReminder$: updatingReminder$.readOnly(),

    paramsOfDialog(): DateEditParams {
      const { listElement, dialogParams } = owner.current;
      const stored = storedDateOf(entry(), listElement);
      const hasTime = stored.date ? stored.hasTime : !!listElement.businessData.hasTime;
      return { ...dialogParams, ...stored, hasTime, title: listElement.name, reminder: reminder() };
    },

    /** The reminder is changed only if the dialog has offered it. It is kept when the date is cleared. */
    async save(result: DateEditResult): Promise<void> {
      const { listElement, dialogParams } = owner.current;
      await store(result);
      if (!result.date || dialogParams?.showReminder === false) return;
      const action = ReminderService().buildActionForReminderUpdate({
        oldReminder: reminder(),
        updatedReminder: result.reminder,
        listId: entry().listId,
        elementId: listElement.id,
        entryId: entryIdOf(entry()),
      });
      if (!action) return;
      updatingReminder$.setValue(true);
      await voxnik.dispatch(action).finally(() => updatingReminder$.setValue(false));
    },

    clear: () => store({ date: null, hasTime: false, endDate: null, duration: null }),
  };
}
