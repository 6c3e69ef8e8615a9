import { t } from '@/localization/t';
import type { Entry } from '@/shared/records/entry';
import { VoxnikConfirmService } from '@/shell/services';
import { createOccurrenceForSequence } from './recurrenceChanges';

/** Asks whether to create the entry for an occurrence that was only computed, and resolves with the created one. */
export async function confirmOccurrence({ listId, occurrence }: Entry): Promise<Entry> {
  await VoxnikConfirmService().confirm({
    title: t('RECURRENCE.VIRTUAL_OCCURRENCES.CREATE_ENTRY'),
    text: t('RECURRENCE.VIRTUAL_OCCURRENCES.CREATE_ENTRY_INFO'),
    okButtonText: t('BUTTONS.CREATE'),
    okButtonClass: 'voxnik-button-primary',
  });
  return createOccurrenceForSequence({ listId, id: occurrence!.ruleId }, occurrence!.sequence);
}
