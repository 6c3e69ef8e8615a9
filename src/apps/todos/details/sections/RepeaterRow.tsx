import { createEntryRecurrence, isOccurrenceDone } from '@/entries/recurrence/createEntryRecurrence';
import { deleteOccurrence, deleteRecurrenceRule } from '@/entries/recurrence/recurrenceChanges';
import { stringifyRecurreceRule } from '@/entries/recurrence/stringifyRecurreceRule';
import { t } from '@/localization/t';
import { recurrence } from '@/shared/constants/recurrence';
import { valueOf } from '@/shared/records/entry';
import { hasTodoTag } from '@/shared/todoTags';
import { useController } from '@/shell/useController';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import { Spinner } from '@/ui/icons/Spinner';
import { RemoveValueButton } from '@/ui/lists/RemoveValueButton';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { mayInList } from '@/ui/permissions/mayInList';
import type { TaskSectionProps } from './TaskSectionProps';

const muted = 'voxnik-todos-entry-details__value-is-unset';

/** How the task repeats, or, once it has a due date, the way to make it repeat. */
export function RepeaterRow({ list, listElements, listEntry$, canEdit }: TaskSectionProps) {
  const series = useController(createEntryRecurrence, { list, listEntry$, ruleType: recurrence.types.task });
  const listEntry = listEntry$.getValue();
  const { occurrence } = listEntry;
  const dueDate = listElements.find(element => hasTodoTag(element, 'dueDate'));
  const disabled = !occurrence && !!listEntry.deprecated_at;
  const toggle = useDialogToggle({ mode: 'modal', disabled, open: () => series.getRecurrenceDialog(dueDate) });
  const row = { ...toggle.props, icon: 'vx vx-repeat', disabled };

  if (!occurrence) {
    if (!dueDate || !valueOf(listEntry, dueDate, 'date') || !mayInList(list, 'createListEntries')) return null;
    return <VoxnikUiListRow {...row} class={muted} title={t('REPEATER')} />;
  }
  const [rule, error] = [series.rule$.getValue(), series.errorMessage$.getValue()];
  const isDone = isOccurrenceDone(occurrence);
  const deleteButton = rule && canEdit && (
    <RemoveValueButton
      label={t('BUTTONS.DELETE')}
      remove={() => (isDone ? deleteOccurrence(rule, occurrence.id!) : deleteRecurrenceRule(rule))}
    />
  );
  return (
    <VoxnikUiListRow
      {...row}
      class={isDone || !rule ? muted : undefined}
      superTitle={t('REPEATER')}
      title={rule ? stringifyRecurreceRule(rule) : (error ?? '\u00a0')}
      multiline
      right={rule || error ? deleteButton : <Spinner />}
      rightOnHover={!!rule}
    />
  );
}
