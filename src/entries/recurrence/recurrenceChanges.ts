import { t } from '@/localization/t';
import { describedError } from '@/shared/constants/errorCodes';
import type { RecurrencePattern, RecurrenceRule } from '@/shared/records/schedule';
import { ApiRestClient, VoxnikStore } from '@/shell/services';
import { DialogClosed } from '@/ui/dialogs/DialogClosed';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { requireConnection } from '@/ui/dialogs/requireConnection';

type Rule = Pick<RecurrenceRule, 'listId' | 'id'>;
type NewRule = Pick<RecurrenceRule, 'listId' | 'elementId' | 'entryId'> & { rule: RecurrencePattern };

const failing = (doing: 'CREATING' | 'DELETING') => (error: unknown) => {
  if (error instanceof DialogClosed) throw error;
  console.error(error);
  throw describedError('UNKNOWN_ERROR', t(`RECURRENCE.ERRORS.${doing}_RULE_FAILED`));
};

export const createRecurrenceRule = ({ listId, ...payload }: NewRule) =>
  dispatchAndExplain(VoxnikStore().recurrenceRules({ listId }).create(payload)).catch(failing('CREATING'));

/** Ends a series. Its entries stay, but do not repeat any more. */
export const deleteRecurrenceRule = (rule: Rule) =>
  dispatchAndExplain(VoxnikStore().recurrenceRule(rule).deprecate()).catch(failing('DELETING'));

/** Stores an occurrence that the server had only computed. */
export async function createOccurrenceForSequence({ listId, id }: Rule, sequence: number) {
  requireConnection();
  const params = { listAllId: listId, ruleId: id };
  return ApiRestClient()('POST lists/:listAllId/recurrence/rules/:ruleId/occurrences', { params, body: { sequence } });
}

/** Takes one entry out of its series, which goes on. */
export async function deleteOccurrence({ listId, id }: Rule, occurrenceId: number): Promise<void> {
  requireConnection();
  const params = { listAllId: listId, ruleId: id, occurrenceId };
  await ApiRestClient()('DELETE lists/:listAllId/recurrence/rules/:ruleId/occurrences/:occurrenceId', { params });
}
